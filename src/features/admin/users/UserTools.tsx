import ArrowDown from 'lucide-react-native/icons/arrow-down'
import ArrowUp from 'lucide-react-native/icons/arrow-up'
import Search from 'lucide-react-native/icons/search'
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Button, Collapsible, CountBadge, IconButton, Text, TextField, withHaptic } from '@/ui'

import { ChipChoice } from '../shared/ChipChoice'
import { formatCount } from '../shared/formatCount'
import {
  activeFilters,
  everybody,
  filterGroups,
  filterNames,
  newestFirst,
  sortKeys,
  type UserQuery,
  type UsersShown,
} from './userFilter'

type UserToolsProps = {
  shown: UsersShown
  /** Number of matching users; undefined until they have loaded. */
  count?: number
  onChange: (shown: UsersShown) => void
}

/** Search, sorting and filters of the user list. */
export function UserTools({ shown, count, onChange }: UserToolsProps) {
  const { query, filter } = shown
  const [isOpen, setIsOpen] = useState(false)
  const active = activeFilters(filter).length
  const isDescending = query.sortDir === 'desc'
  const ask = (change: Partial<UserQuery>) => onChange({ ...shown, query: { ...query, ...change } })
  const turn = withHaptic('selection', () => ask({ sortDir: isDescending ? 'asc' : 'desc' }))
  const clear = withHaptic('selection', () => onChange({ query: newestFirst, filter: everybody }))
  const summary = [
    sortKeys.find(({ value }) => value === query.sortBy)!.title,
    active > 0 && `${active} filtr.`,
    count !== undefined && formatCount(count, 'wynik', 'wyniki', 'wyników'),
  ]
  return (
    <View>
      <View style={styles.row}>
        <TextField
          icon={Search}
          placeholder="Szukaj: email, imię, telefon…"
          value={query.search}
          onChangeText={search => ask({ search })}
          autoCapitalize="none"
          autoCorrect={false}
          clearButtonMode="while-editing"
          style={styles.search}
        />
        <IconButton
          icon={isDescending ? ArrowDown : ArrowUp}
          label={isDescending ? 'Kolejność: malejąco' : 'Kolejność: rosnąco'}
          kind="quiet"
          onPress={turn}
        />
      </View>
      <Collapsible
        icon={SlidersHorizontal}
        title="Sortowanie i filtry"
        subtitle={summary.filter(Boolean).join(' · ')}
        right={<CountBadge count={active} color="info" />}
        isOpen={isOpen}
        onToggle={() => setIsOpen(!isOpen)}
      >
        <View style={styles.panel}>
          <Text variant="overline">Sortowanie</Text>
          <ChipChoice options={sortKeys} value={query.sortBy} onChange={sortBy => ask({ sortBy })} />
          {filterNames.map(name => (
            <View key={name} style={styles.group}>
              <Text variant="overline">{filterGroups[name].title}</Text>
              <ChipChoice
                options={filterGroups[name].options}
                value={filter[name]}
                onChange={value => onChange({ ...shown, filter: { ...filter, [name]: value } })}
              />
            </View>
          ))}
          {(active > 0 || query.search.trim() !== '') && (
            <Button title="Wyczyść filtry" kind="soft" size="small" onPress={clear} />
          )}
        </View>
      </Collapsible>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  search: { flex: 1 },
  panel: { gap: 10, paddingBottom: 8 },
  group: { gap: 10 },
})
