import type { JsonRecord } from '#shared/records'
import { mergeNotifications, type NotificationRecord, readNotification, toastable } from './notification-rules'

export interface NotificationsState {
  /** Newest first. */
  list: readonly NotificationRecord[]
  /** The last unread count from the service, reduced when notifications are marked as read. */
  unread: number
  /** Notifications that are shown as toasts, newest first. */
  toasts: readonly NotificationRecord[]
  /** The ISO time of the newest known notification. Polling requests only later notifications. */
  newest: string
}

const MAX_TOASTS = 3

export function applyFirstNotificationPage(state: NotificationsState, response: JsonRecord): NotificationsState {
  const list = parseNotifications(response)
  const newest = list[0]?.createdAt
  return { ...state, list, newest: newest && isTime(newest) ? newest : state.newest }
}

/** Adds the notifications of a poll response. Those created since `startedAt` are also shown as toasts. */
export function applyNotificationPoll(
  state: NotificationsState,
  response: JsonRecord,
  startedAt: number,
): NotificationsState {
  const unread = typeof response.unreadCount === 'number' ? response.unreadCount : state.unread
  const incoming = parseNotifications(response)
  if (incoming.length === 0) return { ...state, unread }
  // The service may send a notification again, which must not show a second toast.
  const knownIds = new Set([...state.list, ...state.toasts].map(({ id }) => id))
  const newToasts = incoming.filter((record) => !knownIds.has(record.id) && toastable(record, startedAt))
  let { newest } = state
  for (const { createdAt } of incoming) newest = laterTime(newest, createdAt)
  return {
    list: mergeNotifications(state.list, incoming),
    unread,
    toasts: newToasts.length > 0 ? [...newToasts, ...state.toasts].slice(0, MAX_TOASTS) : state.toasts,
    newest,
  }
}

export function markNotificationRead(state: NotificationsState, id: string): NotificationsState {
  const list = state.list.map((record) => (record.id === id ? { ...record, isRead: true } : record))
  return { ...state, list, unread: Math.max(0, state.unread - 1) }
}

export function markAllNotificationsRead(state: NotificationsState): NotificationsState {
  return { ...state, list: state.list.map((record) => ({ ...record, isRead: true })), unread: 0 }
}

export function removeToast(state: NotificationsState, id: string | undefined): NotificationsState {
  const toasts = state.toasts.filter((toast) => toast.id !== id)
  return toasts.length === state.toasts.length ? state : { ...state, toasts }
}

function parseNotifications(response: JsonRecord): NotificationRecord[] {
  const entries = Array.isArray(response.notifications) ? response.notifications : []
  return entries.map(readNotification).filter((record) => record !== null)
}

/** Returns the later of two ISO times. An invalid `other` is ignored. */
function laterTime(soFar: string, other: string): string {
  return Date.parse(other) > Date.parse(soFar) ? other : soFar
}

function isTime(text: string): boolean {
  return !Number.isNaN(Date.parse(text))
}
