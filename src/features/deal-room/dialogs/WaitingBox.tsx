import Hourglass from 'lucide-react-native/icons/hourglass'

import { Banner, StatTile } from '@/ui'

type WaitingBoxProps = {
  title: string
  text: string
  label: string
  /** What the user has proposed. */
  value: string | null
}

/** The user's own proposal has no answer yet. */
export const WaitingBox = ({ title, text, label, value }: WaitingBoxProps) => (
  <>
    <Banner tone="warning" icon={Hourglass} title={title}>
      {text}
    </Banner>
    {value !== null && <StatTile label={label} value={value} color="warning" isColored />}
  </>
)
