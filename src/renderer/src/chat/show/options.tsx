import { t } from '#i18n/translate'
import { TAB_TITLES } from '#shared/tabs'
import { Swatch, withSwatches } from './formatted-text'
import styles from './options.module.css'
import { openTabFromOption, swatchOf } from './reply-lines'

interface OptionsProps {
  options: readonly string[]
  /** Called with the text of the chosen option. */
  onPick: (text: string) => void
}

/** The assistant's suggested replies, as buttons. */
export function Options({ options, onPick }: OptionsProps) {
  if (options.length === 0) return null
  return (
    <ul className={styles.options}>
      {options.map((option, index) => (
        <li key={index}>
          <Option option={option} onPick={onPick} />
        </li>
      ))}
    </ul>
  )
}

function Option({ option, onPick }: { option: string; onPick: (text: string) => void }) {
  const swatch = swatchOf(option)
  if (swatch) {
    return (
      <button type="button" className={styles.option} onClick={() => onPick(`${swatch.name} (${swatch.color})`)}>
        <NamedSwatch {...swatch} />
      </button>
    )
  }
  const tab = openTabFromOption(option, t)
  return (
    <button type="button" className={styles.option} data-opens={tab ?? undefined} onClick={() => onPick(option)}>
      {tab ? (
        <>
          {t('Open {tab}', { tab: t(TAB_TITLES[tab]) })} <span className={styles.arrow}>→</span>
        </>
      ) : (
        <span dir="auto">{withSwatches(option)}</span>
      )}
    </button>
  )
}

export function NamedSwatch({ name, color }: { name: string; color: string }) {
  return (
    <>
      <Swatch color={color} />
      <span dir="auto">{name}</span>
    </>
  )
}
