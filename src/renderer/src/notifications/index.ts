export { NotificationBell } from './notification-bell'
export { NotificationsContext, NotificationsProvider } from './notifications-provider'
