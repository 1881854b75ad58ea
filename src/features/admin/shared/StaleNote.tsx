import { Text } from '@/ui'

/** Over what was loaded earlier, once a later load has failed. */
export const StaleNote = ({ failure }: { failure: string | null | undefined }) =>
  failure ? (
    <Text variant="caption" color="danger" role="alert">
      {failure}
    </Text>
  ) : null
