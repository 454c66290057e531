import { useContext } from 'react'
import { useOnChange } from '#window/data'
import { NotificationsContext } from './notifications-provider'

/** Calls `onNews` when new notifications arrive, such as for a finished build or an app store's decision. */
export function useOnNotification(onNews: () => Promise<unknown>): void {
  useOnChange(useContext(NotificationsContext)?.latestArrivalId ?? '', onNews)
}
