import { Fragment } from 'react'
import { useLocalQuotes } from '#i18n/punctuation'

/** Renders a path such as "Header › Show logo". An Arabic name in it doesn't reorder the other names. */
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
