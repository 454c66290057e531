import { useApp, usePlace } from '../app-context'
import { listOf, recordAt, recordOf } from '../look/settings'

/** A named place inside a built-in page, where a design may put sections of its own. */
export function Slot({ name }: { name: string }) {
  const { sections, theme } = useApp()
  const { page } = usePlace()
  const blocks = [
    recordAt(theme, 'screens', page, 'slots'),
    recordAt(theme, 'design', 'screens', page, 'slots'),
  ].flatMap((slots) => (Array.isArray(slots[name]) ? listOf(slots[name]) : listOf(recordOf(slots[name]).blocks)))
  return sections(blocks)
}

/** The sections that a design gives to this page as a whole. */
export function PageBlocks() {
  const { sections, theme } = useApp()
  return sections(recordAt(theme, 'screens', usePlace().page).blocks)
}
