export { NotificationBell } from './notification-bell'
export { NotificationsProvider } from './notifications-provider'
export { useOnNews } from './use-on-news'
