import { useEffect, useRef } from 'react'
import { t } from '#i18n/translate'
import styles from './section-links.module.css'

interface SectionLinksProps<Id extends string> {
  title: string
  /** `id` is the id of the section's element, `count` its number of search results. */
  sections: readonly { id: Id; label: string; count?: number }[]
  currentId: Id
  onGo: (id: Id) => void
}

/** Links to the sections of a long page, next to the page or above it. */
export function SectionLinks<Id extends string>({ title, sections, currentId, onGo }: SectionLinksProps<Id>) {
  const nav = useRef<HTMLElement>(null)
  // Scroll the row of links to the current link. `scrollIntoView` would interrupt the page, which is still scrolling to
  // the section.
  // biome-ignore lint/correctness/useExhaustiveDependencies: for each mark
  useEffect(() => {
    const link = nav.current?.querySelector('[aria-current]')
    if (nav.current && link) nav.current.scrollLeft += getCenter(link) - getCenter(nav.current)
  }, [currentId])

  return (
    <nav ref={nav} aria-label={t('On this page')} className={styles.links}>
      <strong>{title}</strong>
      <p>{t('On this page')}</p>
      {sections.map(({ id, label, count }) => (
        <a
          key={id}
          href={`#${id}`}
          aria-current={(id === currentId && count !== 0) || undefined}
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

function getCenter(element: Element): number {
  const { left, width } = element.getBoundingClientRect()
  return left + width / 2
}
