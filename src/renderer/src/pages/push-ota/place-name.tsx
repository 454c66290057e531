import { Fragment } from 'react'
import { useLocalQuotes } from '#i18n/punctuation'

/** Renders a path such as "Header › Show logo". Names in Arabic don't reorder the path. */
export function PlaceName({ children }: { children: string }) {
  const inOwnQuotes = useLocalQuotes()
  return inOwnQuotes(children)
    .split(' › ')
    .map((name, index) => (
      <Fragment key={index}>
        {index > 0 && ' › '}
        <bdi>{name}</bdi>
      </Fragment>
    ))
}
