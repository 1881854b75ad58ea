import { useI18n } from '@/core/i18n'
import { CommissionFields } from '@/listing-ui/price'

import { Section } from '../../Section'
import { useFormField } from '../editor'

export function EditorCommission() {
  const { t } = useI18n()
  const [commission, setCommission] = useFormField('commission')
  const [price] = useFormField('price')
  const [currency] = useFormField('priceCurrency')
  return (
    <Section title={t('offer.edit.commission.sectionTitle')} footer={t('offer.edit.commission.footer')}>
      <CommissionFields page="editor" value={commission} onChange={setCommission} price={price} currency={currency} />
    </Section>
  )
}
