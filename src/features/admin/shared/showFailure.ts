import { type Failure } from '@/core/api'
import { showDialog } from '@/ui'

/** After something that the administrator wanted done: the service's own reason, or what came to nothing. */
export const showFailure = ({ text }: Pick<Failure, 'text'>, whatFailed: string) =>
  void showDialog({ title: 'Błąd', text: text ?? whatFailed })
