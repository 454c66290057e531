import { useContext } from 'react'
import { useOnChange } from '../reading'
import { NotificationsContext } from './notifications-provider'

/** Calls when the bell hears of something: a build is done, a platform has decided about one. */
export function useOnNews(onNews: () => Promise<unknown>): void {
  useOnChange(useContext(NotificationsContext)?.newsId ?? '', onNews)
}
