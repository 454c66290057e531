import { useContext } from 'react'
import { useOnChange } from '../reading'
import { NotificationsContext } from './notifications-provider'

/** Calls when the bell hears of something, such as a build that is done or what a platform decided about one. */
export function useOnNews(onNews: () => Promise<unknown>): void {
  useOnChange(useContext(NotificationsContext)?.list[0]?.id ?? '', onNews)
}
