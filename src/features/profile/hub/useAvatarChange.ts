import { useTask } from '@/core/hooks'
import { t } from '@/core/i18n'
import { isSameUser, useAuthStore } from '@/core/session'
import { uploadFile } from '@/data/uploads'
import { resolveMediaUrl } from '@/domain/mediaUrl'
import { haptic } from '@/platform/haptics'
import { photos } from '@/platform/photos'
import { showDialog } from '@/ui'

const SIDE = 500

/** Lets the user choose a new picture, and sends it. */
export const useAvatarChange = () =>
  useTask(async () => {
    haptic('medium')
    const problem = await changeAvatar().catch(() => t('profile.session.alerts.avatarProblem'))
    if (problem) void showDialog({ title: t('common.error'), text: problem })
  })

/** Returns an error message for the user, undefined on success. */
async function changeAvatar(): Promise<string | undefined> {
  const { user } = useAuthStore.getState()
  const [picked] = await photos.pick({ isSquare: true })
  if (!picked || !user || !isSameUser(user.id)) return
  const small = photos.toJpeg(picked.uri, { quality: 0.8, resizeTo: { width: SIDE, height: SIDE } })
  const uri = await small.finally(() => void photos.remove(picked.uri))
  const file = { uri, name: `avatar_${user.id}.jpg`, type: 'image/jpeg' }
  const answer = await uploadFile({ userId: user.id, file }, { path: '/api/mobile/v1/user/avatar' })
  void photos.remove(uri)
  // Another user may have signed in meanwhile.
  if (!isSameUser(user.id)) return
  if (!answer.ok && answer.status === 0) return t('profile.session.alerts.avatarProblem')
  if (!answer.ok && answer.status >= 300) {
    return answer.text ?? t('profile.session.alerts.avatarUploadFailed', { status: answer.status })
  }
  const address = answer.ok ? resolveMediaUrl(answer.value) : null
  if (!address) return t('profile.session.alerts.avatarNotSaved')
  const { updateAvatar, refreshUser } = useAuthStore.getState()
  await updateAvatar(address)
  await refreshUser()
  haptic('success')
}
