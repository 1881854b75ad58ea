import Hourglass from 'lucide-react-native/icons/hourglass'

import { Banner, StatTile } from '@/ui'

type WaitingBoxProps = {
  title: string
  text: string
  label: string
  /** The user's own proposal. */
  value: string | null
}

/** Shown while the user's own proposal is unanswered. */
export const WaitingBox = ({ title, text, label, value }: WaitingBoxProps) => (
  <>
    <Banner tone="warning" icon={Hourglass} title={title}>
      {text}
    </Banner>
    {value !== null && <StatTile label={label} value={value} color="warning" isColored />}
  </>
)
