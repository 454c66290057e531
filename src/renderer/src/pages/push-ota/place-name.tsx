import { Fragment } from 'react'

/** "Header › Show logo": each name runs as its own language does, and the way from one to the next as the page. */
export function PlaceName({ children }: { children: string }) {
  return children.split(' › ').map((name, at) => (
    <Fragment key={at}>
      {at > 0 && ' › '}
      <bdi>{name}</bdi>
    </Fragment>
  ))
}
