import { Button, GateCard, type GateCardProps, ThemeProvider } from '@/ui'

type Way = { title: string; onPress: () => void }

type GateProps = Omit<GateCardProps, 'children'> & { ways: readonly [Way, Way] }

/** Dark on every page. The first way is the primary button. */
export const Gate = ({ ways: [first, second], ...card }: GateProps) => (
  <ThemeProvider mode="dark">
    <GateCard {...card}>
      <WayButton {...first} />
      <WayButton {...second} isSecond />
    </GateCard>
  </ThemeProvider>
)

const WayButton = ({ title, onPress, isSecond }: Way & { isSecond?: boolean }) => (
  <Button title={title.toUpperCase()} label={title} kind={isSecond ? 'quiet' : 'primary'} onPress={onPress} />
)
