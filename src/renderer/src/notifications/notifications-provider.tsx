import { createContext, type ReactNode, useEffect, useEffectEvent, useMemo, useState } from 'react'
import { fetchOptionalRecord } from '#window/data'
import { sendWindowEvent } from '../window-events'
import { destinationOf, type NotificationRecord, type NotificationTargetTab } from './notification-rules'
import {
  applyFirstNotificationPage,
  applyNotificationPoll,
  markAllNotificationsRead,
  markNotificationRead,
  type NotificationsState,
  removeToast,
} from './notifications-state'
import { Toasts } from './toasts'

interface Notifications {
  list: readonly NotificationRecord[]
  unread: number
  markRead: (record: NotificationRecord) => void
  markAll: () => void
  /** Marks the notification as read, and opens the related tab. */
  pick: (record: NotificationRecord) => void
}

export const NotificationsContext = createContext<Notifications | null>(null)

const POLL_MS = 20_000
const TOAST_MS = 7_000

const OPEN_TAB: Record<NotificationTargetTab, () => void> = {
  updates: () => sendWindowEvent('tsl-open-updates'),
  deploy: () => sendWindowEvent('tsl-publish-build'),
  builds: () => sendWindowEvent('tsl-open-builds'),
}

/** Loads the merchant's notifications for all bells, and shows new ones as toasts. Mounted only once. */
export function NotificationsProvider({ children }: { children: ReactNode }) {
  const [startedAt] = useState(Date.now)
  const [state, setState] = useState<NotificationsState>(() => {
    return { list: [], unread: 0, toasts: [], newest: new Date(startedAt).toISOString() }
  })
  const { list, unread, toasts } = state

  useEffect(() => {
    void fetchOptionalRecord('/notifications?limit=20').then((response) => {
      if (response) setState((now) => applyFirstNotificationPage(now, response))
    })
    void fetchOptionalRecord('/notifications/unread-count').then((response) => {
      const count = response?.count
      if (typeof count === 'number') setState((now) => ({ ...now, unread: count }))
    })
  }, [])

  const poll = useEffectEvent(async () => {
    const response = await fetchOptionalRecord(`/notifications/poll?since=${encodeURIComponent(state.newest)}`)
    if (response) setState((now) => applyNotificationPoll(now, response, startedAt))
  })
  useEffect(() => {
    const timer = setInterval(() => void poll(), POLL_MS)
    return () => clearInterval(timer)
  }, [])

  // Removes the oldest toast after a while. Each change to the toasts restarts the timer.
  useEffect(() => {
    const oldest = toasts.at(-1)
    if (!oldest) return
    const timer = setTimeout(() => setState((now) => removeToast(now, oldest.id)), TOAST_MS)
    return () => clearTimeout(timer)
  }, [toasts])

  const notifications = useMemo<Notifications>(() => {
    function markRead({ id, isRead }: NotificationRecord) {
      // Check the list as well: a toast's copy is out of date if the notification was read in the menu.
      if (isRead || list.find((record) => record.id === id)?.isRead) return
      setState((now) => markNotificationRead(now, id))
      void window.tessly.api.patch(`/notifications/${id}/read`)
    }
    function markAll() {
      setState(markAllNotificationsRead)
      void window.tessly.api.patch('/notifications/read-all')
    }
    function pick(record: NotificationRecord) {
      markRead(record)
      setState((now) => removeToast(now, record.id))
      const tab = destinationOf(record)
      if (tab) OPEN_TAB[tab]()
    }
    return { list, unread, markRead, markAll, pick }
  }, [list, unread])

  return (
    <NotificationsContext value={notifications}>
      {children}
      <Toasts
        toasts={toasts}
        onOpen={notifications.pick}
        onDismiss={({ id }) => setState((now) => removeToast(now, id))}
      />
    </NotificationsContext>
  )
}
