import { useApp } from '../app-context'
import css from './hint.module.css'
import { Icon } from './icon'

/** Where a section without content will be. Only those who work on the design see it; shoppers see nothing. */
export function Hint({ icon, text }: { icon: string; text: string }) {
  const { isDraft } = useApp()
  if (!isDraft) return null
  return (
    <p className={css.hint}>
      <Icon name={icon} size={22} />
      {text}
    </p>
  )
}
