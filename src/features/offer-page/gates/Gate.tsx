import { Button, GateCard, type GateCardProps, ThemeProvider } from '@/ui'

type Action = { title: string; onPress: () => void }

type GateProps = Omit<GateCardProps, 'children'> & { actions: readonly [Action, Action] }

/** A card in place of content that the user can't see yet. The first action is the primary button. */
export const Gate = ({ actions: [first, second], ...card }: GateProps) => (
  <ThemeProvider mode="dark">
    <GateCard {...card}>
      <ActionButton {...first} />
      <ActionButton {...second} isSecond />
    </GateCard>
  </ThemeProvider>
)

const ActionButton = ({ title, onPress, isSecond }: Action & { isSecond?: boolean }) => (
  <Button title={title.toUpperCase()} label={title} kind={isSecond ? 'quiet' : 'primary'} onPress={onPress} />
)
