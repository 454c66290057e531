import { t } from '../i18n/translate'
import styles from './section-links.module.css'

interface SectionLinksProps<Id extends string> {
  title: string
  /** By the ids of their elements. `count`: how much of a search is found there. */
  sections: readonly { id: Id; label: string; count?: number }[]
  marked: Id
  onGo: (id: Id) => void
}

/** Stands beside a long page and leads to its sections. */
export function SectionLinks<Id extends string>({ title, sections, marked, onGo }: SectionLinksProps<Id>) {
  return (
    <nav aria-label={t('On this page')} className={styles.links}>
      <strong>{title}</strong>
      <p>{t('On this page')}</p>
      {sections.map(({ id, label, count }) => (
        <a
          key={id}
          href={`#${id}`}
          aria-current={(id === marked && count !== 0) || undefined}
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
