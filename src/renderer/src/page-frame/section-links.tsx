import { useEffect, useRef } from 'react'
import { t } from '../i18n/translate'
import styles from './section-links.module.css'

interface SectionLinksProps<Id extends string> {
  title: string
  /** By the ids of their elements. `count`: how much of a search is found there. */
  sections: readonly { id: Id; label: string; count?: number }[]
  marked: Id
  /** Above the page, whatever room there is beside it. */
  isLine?: boolean
  onGo: (id: Id) => void
}

/** Stands beside or above a long page and leads to its sections. */
export function SectionLinks<Id extends string>({ title, sections, marked, isLine, onGo }: SectionLinksProps<Id>) {
  const nav = useRef<HTMLElement>(null)
  // A line may be longer than there is room. Only it moves: the page itself is on its way to the section.
  // biome-ignore lint/correctness/useExhaustiveDependencies: for each mark
  useEffect(() => {
    const link = nav.current?.querySelector('[aria-current]')
    if (nav.current && link) nav.current.scrollLeft += middleOf(link) - middleOf(nav.current)
  }, [marked])

  return (
    <nav ref={nav} aria-label={t('On this page')} className={styles.links} data-line={isLine || undefined}>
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

function middleOf(element: Element): number {
  const { left, width } = element.getBoundingClientRect()
  return left + width / 2
}
