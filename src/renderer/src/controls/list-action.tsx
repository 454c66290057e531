import { Icon, type IconName } from './icon'
import styles from './list-action.module.css'

export interface ListActionProps {
  /** Referenced by the `aria-activedescendant` of the search field. */
  id: string
  icon: IconName
  label: string
  /** Whether the action is highlighted with the arrow keys or the pointer. */
  isActive: boolean
  onActive: () => void
  onPick: () => void
}

/** An action below a list of options. The arrow keys treat it as the last option. */
export function ListAction({ id, icon, label, isActive, onActive, onPick }: ListActionProps) {
  return (
    <button
      type="button"
      id={id}
      className={styles.action}
      data-active={isActive || undefined}
      onMouseMove={onActive}
      onClick={onPick}
    >
      <Icon name={icon} />
      {label}
    </button>
  )
}
