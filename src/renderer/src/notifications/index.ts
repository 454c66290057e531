export { NotificationBell } from './notification-bell'
export { NotificationsProvider } from './notifications-provider'
export { useOnNotification } from './use-on-notification'
