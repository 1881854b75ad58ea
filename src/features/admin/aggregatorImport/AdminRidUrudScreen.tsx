import CloudUpload from 'lucide-react-native/icons/cloud-upload'
import RefreshCw from 'lucide-react-native/icons/refresh-cw'
import { useMemo, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { FixedLocale } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { userQueryCache } from '@/core/query'
import { readDecimal } from '@/core/read'
import { tidyNumber } from '@/domain/numberReaders'
import {
  Button,
  Chip,
  IconButton,
  type ListHandle,
  ListPage,
  showDialog,
  Spinner,
  StickyFooter,
  TitledPage,
  useColumnEdge,
  withHaptic,
} from '@/ui'

import { consoleFailureText } from '../shared/consoleFailureText'
import { formatCount } from '../shared/formatCount'
import { FeedHead } from './FeedHead'
import { type FeedListing } from './feedRecords'
import { FeedRow } from './FeedRow'
import { importListings, useImportRun } from './importRun'
import { ImportSheet } from './ImportSheet'
import { FEED_KEY, useFeed } from './useFeed'
import { decidePlans, useSelection } from './useSelection'

/** Imports listings from an outside panel, in Polish like the rest of the console. */
export const AdminRidUrudScreen = ({ navigation }: RootScreenProps<'AdminRidUrud'>) => (
  <FixedLocale value="pl">
    <FeedImport onBack={navigation.goBack} />
  </FixedLocale>
)

const USUAL_COMMISSION = 2
/** Keeps the summary of the page visible above its first row. */
const ROOM_ABOVE_ROWS = 130

function FeedImport({ onBack }: { onBack: () => void }) {
  const feed = useFeed()
  const selection = useSelection()
  const isRunning = useImportRun(run => run.isRunning)
  const [owner, setOwner] = useState('55')
  const [commission, setCommission] = useState(String(USUAL_COMMISSION))
  const [footHeight, setFootHeight] = useState(0)
  const list = useRef<ListHandle<FeedListing>>(null)
  const { shown, login } = feed
  const { chosen, plans } = selection
  const listings = useMemo(() => shown?.listings.filter(({ isImported }) => !isImported), [shown])
  const isChosen = (portalUrl: string) => chosen.some(listing => listing.portalUrl === portalUrl)

  const startImport = async () => {
    const targetUserId = readDecimal(owner)
    if (!(targetUserId > 0)) {
      return void showDialog({ title: 'Konfiguracja', text: 'Podaj poprawne ID użytkownika docelowego.' })
    }
    // The page may have been refetched since the listings were chosen.
    const imported = shown?.listings.filter(({ isImported, portalUrl }) => isImported && isChosen(portalUrl)) ?? []
    if (imported.length) {
      const text = `${formatCount(imported.length, 'ogłoszenie jest', 'ogłoszenia są', 'ogłoszeń jest')} już w bazie. Odznacz je przed importem.`
      await showDialog({ title: 'Duplikaty w wyborze', text })
      // The administrator can't deselect them, because they are no longer in the list.
      return selection.drop(imported)
    }
    const percent = readDecimal(tidyNumber(commission) || '0')
    const isSettled = await importListings(chosen, {
      ...feed.filter,
      targetUserId,
      agentCommissionPercent: Number.isFinite(percent) ? percent : USUAL_COMMISSION,
      floorPlanOverrides: decidePlans(selection),
    })
    if (isSettled) selection.clear()
    void userQueryCache(FEED_KEY).invalidate()
  }

  const showPage = (page: number) => {
    feed.showPage(page)
    void list.current?.scrollToIndex({ index: 0, animated: true, viewOffset: -ROOM_ABOVE_ROWS })
  }
  const refresh = async () => {
    const { data, error } = await feed.renewLogin()
    if (data?.isLoggedIn && !error) await feed.renew()
  }
  const failure = feed.error && consoleFailureText(feed.error, 'Nie udało się pobrać listy')
  return (
    <TitledPage
      title="Amer KEI"
      onBack={withHaptic('selection', onBack)}
      right={
        login.isBusy ? (
          <View style={styles.busy}>
            <Spinner label="Logowanie…" />
          </View>
        ) : (
          <IconButton icon={RefreshCw} label="Odśwież sesję" onPress={() => void feed.renewLogin()} />
        )
      }
    >
      <ListPage
        // `undefined` means loading, but without a login nothing loads.
        rows={listings ?? (login.isLoggedIn ? undefined : [])}
        keyOf={listing => listing.portalUrl}
        renderItem={({ item }) => (
          <FeedRow
            listing={item}
            isChosen={isChosen(item.portalUrl)}
            plan={plans[item.portalUrl]}
            onToggle={selection.toggle}
            onPlan={selection.setPlan}
          />
        )}
        extraData={selection}
        header={
          <FeedHead
            feed={feed}
            selection={selection}
            failure={failure}
            owner={owner}
            onOwner={setOwner}
            commission={commission}
            onCommission={setCommission}
          />
        }
        empty={<></>}
        handle={list}
        hasFields
        failure={failure}
        onRefresh={refresh}
        ListFooterComponent={
          shown && (
            <View style={styles.pager}>
              {Array.from({ length: shown.page + (shown.hasNext ? 1 : 0) }, (_, index) => index + 1).map(page => (
                <Chip
                  key={page}
                  title={String(page)}
                  color="success"
                  isSelected={page === shown.page}
                  onPress={() => showPage(page)}
                />
              ))}
            </View>
          )
        }
        contentContainerStyle={{ paddingHorizontal: useColumnEdge(16), paddingTop: 4, paddingBottom: footHeight + 16 }}
      />
      <StickyFooter onHeight={setFootHeight}>
        <Button
          title={`Importuj (${chosen.length})`}
          icon={CloudUpload}
          color="success"
          isBusy={isRunning}
          disabled={chosen.length === 0 || !login.isLoggedIn}
          onPress={() => void startImport()}
        />
      </StickyFooter>
      <ImportSheet />
    </TitledPage>
  )
}

const styles = StyleSheet.create({
  busy: { width: 44, alignItems: 'center' },
  pager: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8, paddingTop: 8 },
})
