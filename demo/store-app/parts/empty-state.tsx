import { useScreenLook } from '../app-context'
import { firstText, mediaOf, numberOf, recordOr } from '../look/saved-values'
import { Button } from './button'
import css from './empty-state.module.css'
import { Icon } from './icon'

interface EmptyStateProps {
  icon: string
  title: string
  body: string
  action?: { label: string; onClick: () => void }
}

/** Placeholder for a page without content, such as an empty cart. Designs can change its texts, picture and button. */
export function EmptyState({ icon, title, body, action }: EmptyStateProps) {
  const look = recordOr(useScreenLook().empty)
  const picture = mediaOf(look.image)
  const button = recordOr(look.button)
  const size = numberOf(look.imageSize)
  return (
    <div className={css.empty}>
      {picture ? (
        <img src={picture} alt="" style={{ width: size ?? 160, height: size ?? 160 }} />
      ) : (
        <span className={css.icon}>
          <Icon name={icon} size={size ? size / 2 : 34} />
        </span>
      )}
      <h2 className="type-heading">{firstText(look.title, title)}</h2>
      <p>{firstText(look.body, body)}</p>
      {action && button.show !== false && (
        <Button onClick={action.onClick}>{firstText(button.label, action.label)}</Button>
      )}
    </div>
  )
}
