export { NotificationBell } from './notification-bell'
export { NotificationsProvider } from './notifications-provider'
