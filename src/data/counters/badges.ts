import { create } from 'zustand'

import { onUserChange } from '@/core/session'

type UnreadBadgeState = {
  unreadDealCount: number
  unreadContactCount: number
  /** Both counts are known. */
  isCounted: boolean
  setUnreadDealCount: (count: unknown) => void
  setUnreadContactCount: (count: unknown) => void
}

/** Unread items in the messages tab; the app icon shows their sum. */
export const useUnreadBadgeStore = create<UnreadBadgeState>()((set, get) => ({
  unreadDealCount: 0,
  unreadContactCount: 0,
  isCounted: false,
  setUnreadDealCount: count => {
    const unreadDealCount = toCount(count)
    if (unreadDealCount !== get().unreadDealCount) set({ unreadDealCount })
  },
  setUnreadContactCount: count => {
    const unreadContactCount = toCount(count)
    if (unreadContactCount !== get().unreadContactCount) set({ unreadContactCount })
  },
}))

export const useUnreadCount = (): number =>
  useUnreadBadgeStore(({ unreadDealCount, unreadContactCount }) => unreadDealCount + unreadContactCount)

type ProfileTabBadgeState = {
  profilePendingCount: number
  setProfilePendingCount: (count: unknown) => void
}

/** Items that wait for an administrator. */
export const useProfileTabBadgeStore = create<ProfileTabBadgeState>()((set, get) => ({
  profilePendingCount: 0,
  setProfilePendingCount: count => {
    const profilePendingCount = toCount(count)
    if (profilePendingCount !== get().profilePendingCount) set({ profilePendingCount })
  },
}))

function toCount(value: unknown) {
  const number = Math.round(Number(value))
  return Number.isFinite(number) ? Math.max(0, number) : 0
}

onUserChange(() => {
  const { setUnreadDealCount, setUnreadContactCount } = useUnreadBadgeStore.getState()
  setUnreadDealCount(0)
  setUnreadContactCount(0)
  useUnreadBadgeStore.setState({ isCounted: false })
  useProfileTabBadgeStore.getState().setProfilePendingCount(0)
})
