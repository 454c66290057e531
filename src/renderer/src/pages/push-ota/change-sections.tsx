import { useState } from 'react'
import { t } from '#i18n/translate'
import { Badge, Icon } from '#window/controls'
import type { ReleaseChangeGroup } from '#window/status'
import { ChangeLine } from './change-line'
import styles from './change-sections.module.css'
import { getReleaseChangeKeys, numberDuplicates } from './change-words'

interface ChangeSectionsProps {
  sections: ReleaseChangeGroup[]
  /** Required for the "Revert" buttons, which are hidden without it. */
  appId?: string
  /** Call after a revert. */
  onReverted?: () => void
}

export function ChangeSections({ sections, ...lineProps }: ChangeSectionsProps) {
  // The service may send several sections without an id.
  const keys = numberDuplicates(sections.map(({ id }) => id))
  return sections.map((section, index) => (
    <Section key={keys[index]} section={section} startsOpen={index === 0 || sections.length <= 2} {...lineProps} />
  ))
}

interface SectionProps extends Omit<ChangeSectionsProps, 'sections'> {
  section: ReleaseChangeGroup
  startsOpen: boolean
}

function Section({ section: { id, label, changes }, startsOpen, appId, onReverted }: SectionProps) {
  const [isOpen, setOpen] = useState(startsOpen)
  const keys = getReleaseChangeKeys(changes)
  return (
    <section className={styles.section}>
      <h3>
        <button type="button" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
          <Icon name="chevron-down" size={14} />
          <span>{t(label)}</span>
          <Badge>{changes.length === 1 ? t('1 change') : t('{n} changes', { n: changes.length })}</Badge>
        </button>
      </h3>
      {/* Hidden, not unmounted, so that the confirmation for a change stays open. */}
      <ul hidden={!isOpen}>
        {changes.map((change, index) => (
          <ChangeLine
            key={keys[index]}
            id={`${id} ${keys[index]}`}
            change={change}
            appId={appId}
            onReverted={onReverted}
          />
        ))}
      </ul>
    </section>
  )
}
