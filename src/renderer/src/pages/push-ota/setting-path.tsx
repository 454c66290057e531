import { Fragment } from 'react'

/** Renders a path such as "Header › Show logo". Names in Arabic don't reorder the path. */
export function SettingPath({ children }: { children: string }) {
  return children.split(' › ').map((name, index) => (
    <Fragment key={index}>
      {index > 0 && ' › '}
      <bdi>{name}</bdi>
    </Fragment>
  ))
}
