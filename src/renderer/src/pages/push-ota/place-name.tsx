import { Fragment } from 'react'
import { useOwnQuotes } from '../../i18n/marks'

/** "Header › Show logo": each name runs as its own language does, and the way from one to the next as the page. */
export function PlaceName({ children }: { children: string }) {
  const inOwnQuotes = useOwnQuotes()
  return inOwnQuotes(children)
    .split(' › ')
    .map((name, at) => (
      <Fragment key={at}>
        {at > 0 && ' › '}
        <bdi>{name}</bdi>
      </Fragment>
    ))
}
