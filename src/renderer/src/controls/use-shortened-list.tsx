import { useState } from 'react'
import { t } from '#i18n/translate'
import { Button } from './button'

/**
 * Shortens a list to `maxItems` items. Returns these items and a “Show all” button, which is null if none are hidden.
 */
export function useShortenedList<Item>(items: readonly Item[], maxItems: number) {
  const [showsAll, setShowsAll] = useState(false)
  const moreButton = items.length > maxItems && (
    <Button variant="link" onClick={() => setShowsAll(!showsAll)}>
      {showsAll ? t('Show fewer') : t('Show all {n}', { n: items.length })}
    </Button>
  )
  return { visibleItems: showsAll ? items : items.slice(0, maxItems), moreButton: moreButton || null }
}
