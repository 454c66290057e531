import { getLimit, type Route } from '../router'
import type { Service } from '../service'

/**
 * API routes for the merchant's notifications. Those about finished builds, submissions and updates are only created by
 * `releases.catchUp`.
 */
export function notificationRoutes({ notifications, releases }: Service): Route[] {
  return [
    {
      method: 'GET',
      path: '/api/notifications',
      run: ({ account, query }) => {
        releases.catchUp()
        return { data: { notifications: notifications.of(account).slice(0, getLimit(query)) } }
      },
    },
    {
      method: 'GET',
      path: '/api/notifications/unread-count',
      run: ({ account }) => ({ data: { count: notifications.unread(account) } }),
    },
    {
      method: 'GET',
      path: '/api/notifications/poll',
      run: ({ account, query }) => {
        releases.catchUp()
        const since = Date.parse(query.get('since') ?? '') || 0
        const recent = notifications.of(account).filter(({ createdAt }) => Date.parse(createdAt) > since)
        return { data: { notifications: recent, unreadCount: notifications.unread(account) } }
      },
    },
    {
      method: 'PATCH',
      path: '/api/notifications/read-all',
      run: ({ account }) => notifications.markRead(account),
    },
    {
      method: 'PATCH',
      path: '/api/notifications/:notificationId/read',
      run: ({ account, params }) => notifications.markRead(account, params.notificationId),
    },
  ]
}
