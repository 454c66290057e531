import { useContext } from 'react'
import { useOnChange } from '#window/reading'
import { NotificationsContext } from './notifications-provider'

/** Calls `onNews` for each new notification, such as a finished build or the decision of an app store. */
export function useOnNotification(onNews: () => Promise<unknown>): void {
  useOnChange(useContext(NotificationsContext)?.newsId ?? '', onNews)
}
