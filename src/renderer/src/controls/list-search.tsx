import { TextField } from './text-field'

interface ListSearchProps {
  /** Names the field, and stands in it while it is empty. */
  label: string
  /** The id of the list; its rows carry it with their number behind it. */
  listId: string
  /** The number of the active row. */
  active: number
  value: string
  onChange: (value: string) => void
  className?: string
}

/** The search field of a popup with a list. It keeps the focus and names the active row for assistive technology. */
export function ListSearch({ label, listId, active, value, onChange, className }: ListSearchProps) {
  return (
    <TextField
      autoFocus
      icon="search"
      className={className}
      placeholder={label}
      aria-label={label}
      role="combobox"
      aria-expanded="true"
      aria-controls={listId}
      aria-activedescendant={`${listId}-${active}`}
      spellCheck={false}
      value={value}
      onChange={(event) => onChange(event.target.value)}
    />
  )
}
