import { Text } from '@/ui'

/** Error above older data, after a reload has failed. */
export const StaleNote = ({ failure }: { failure: string | null | undefined }) =>
  failure ? (
    <Text variant="caption" color="danger" role="alert">
      {failure}
    </Text>
  ) : null
