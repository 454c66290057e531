import { Icon, type IconName } from './icon'
import styles from './list-action.module.css'

export interface ListActionProps {
  /** Names it to the list's `aria-activedescendant`. */
  id: string
  icon: IconName
  label: string
  /** The arrow keys or the pointer stand on it. */
  isActive: boolean
  onActive: () => void
  onPick: () => void
}

/** What can be done below a list of choices, reached as if it were the last of them. */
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
