import { Fragment } from 'react'
import { useLocalizeQuotes } from '#i18n/punctuation'

/** Renders a path such as "Header › Show logo". Names in Arabic don't reorder the path. */
export function SettingPath({ children }: { children: string }) {
  const localizeQuotes = useLocalizeQuotes()
  return localizeQuotes(children)
    .split(' › ')
    .map((name, index) => (
      <Fragment key={index}>
        {index > 0 && ' › '}
        <bdi>{name}</bdi>
      </Fragment>
    ))
}
