import { Fragment } from 'react'
import { useLocalQuotes } from '#i18n/punctuation'

/** A path such as "Header › Show logo": each name has its own text direction, and the path that of the page. */
export function PlaceName({ children }: { children: string }) {
  const inOwnQuotes = useLocalQuotes()
  return inOwnQuotes(children)
    .split(' › ')
    .map((name, at) => (
      <Fragment key={at}>
        {at > 0 && ' › '}
        <bdi>{name}</bdi>
      </Fragment>
    ))
}
