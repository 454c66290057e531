import { randomUUID } from 'node:crypto'
import type { Account } from './accounts'
import type { StateFolder } from './state-folder'
import type { Stores } from './stores'

interface Notification {
  id: string
  storeId: string
  type: string
  title: string
  message: string
  createdAt: string
  isRead: boolean
  appId?: string
  buildId?: string
  otaUpdateId?: string
}

export type Notifications = ReturnType<typeof openNotifications>

/** Opens the notifications about the merchants' stores, newest first. */
export function openNotifications(folder: StateFolder, stores: Stores) {
  const all = folder.saved<Notification[]>('notifications', () => [])

  const of = (account: Account) => {
    const ids = new Set(stores.of(account).map((store) => store.id))
    return all.value.filter(({ storeId }) => ids.has(storeId))
  }

  return {
    of,
    unread: (account: Account) => of(account).filter(({ isRead }) => !isRead).length,

    add(storeId: string, notification: Omit<Notification, 'id' | 'storeId' | 'isRead'>): void {
      all.value = [{ id: randomUUID(), storeId, isRead: false, ...notification }, ...all.value]
        .toSorted((one, other) => other.createdAt.localeCompare(one.createdAt))
        .slice(0, 300)
      all.save()
    },

    /** Marks a notification as read, or all of them when there is no `id`. */
    markRead(account: Account, id?: string): void {
      for (const notification of of(account)) if (!id || notification.id === id) notification.isRead = true
      all.save()
    },
  }
}
