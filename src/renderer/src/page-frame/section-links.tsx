import { t } from '#i18n/translate'
import styles from './section-links.module.css'

interface SectionLinksProps<Id extends string> {
  title: string
  /** `id` is the id of the section's element, `count` its number of search results. */
  sections: readonly { id: Id; label: string; count?: number }[]
  currentId: Id
  onGo: (id: Id) => void
}

/** The panel beside a long page, with links to its sections. */
export function SectionLinks<Id extends string>({ title, sections, currentId, onGo }: SectionLinksProps<Id>) {
  return (
    <nav aria-label={t('On this page')} className={styles.links}>
      <strong>{title}</strong>
      <p>{t('On this page')}</p>
      {sections.map(({ id, label, count }) => (
        <a
          key={id}
          href={`#${id}`}
          aria-current={id === currentId || undefined}
          aria-disabled={count === 0 || undefined}
          onClick={(event) => {
            event.preventDefault()
            onGo(id)
          }}
        >
          {label}
          {count !== undefined && <span>{count}</span>}
        </a>
      ))}
    </nav>
  )
}
