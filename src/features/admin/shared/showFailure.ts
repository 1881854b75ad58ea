import { type Failure } from '@/core/api'
import { showDialog } from '@/ui'

/** Tells the administrator why an action failed: the service's reason, else `whatFailed`. */
export const showFailure = ({ text }: Pick<Failure, 'text'>, whatFailed: string) =>
  void showDialog({ title: 'Błąd', text: text ?? whatFailed })
