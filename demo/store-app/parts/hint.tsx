import { useApp } from '../app-context'
import css from './hint.module.css'
import { Icon } from './icon'

/** A hint in place of a section without content. Visible only while the design is being edited, never to shoppers. */
export function EmptySectionHint({ icon, text }: { icon: string; text: string }) {
  const { isDraft } = useApp()
  if (!isDraft) return null
  return (
    <p className={css.hint}>
      <Icon name={icon} size={22} />
      {text}
    </p>
  )
}
