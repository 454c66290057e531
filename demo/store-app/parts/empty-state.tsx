import { useScreenLook } from '../app-context'
import { findFirstText, parseMediaUrl, parseNumber, recordOrEmpty } from '../look/saved-values'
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
  const look = recordOrEmpty(useScreenLook().empty)
  const picture = parseMediaUrl(look.image)
  const button = recordOrEmpty(look.button)
  const size = parseNumber(look.imageSize)
  return (
    <div className={css.empty}>
      {picture ? (
        <img src={picture} alt="" style={{ width: size ?? 160, height: size ?? 160 }} />
      ) : (
        <span className={css.icon}>
          <Icon name={icon} size={size ? size / 2 : 34} />
        </span>
      )}
      <h2 className="type-heading">{findFirstText(look.title, title)}</h2>
      <p>{findFirstText(look.body, body)}</p>
      {action && button.show !== false && (
        <Button onClick={action.onClick}>{findFirstText(button.label, action.label)}</Button>
      )}
    </div>
  )
}
