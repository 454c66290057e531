export { NotificationBell } from './notification-bell'
export { NotificationsContext, NotificationsProvider } from './notifications-provider'
export { useOnNews } from './use-on-news'
