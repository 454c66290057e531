import { DesignError } from '#shared/design-error'
import { getOwn, isRecord } from '#shared/records'

/** Explains to the assistant what to use in place of an ignored setting. */
type Replacement = string

/** Block settings that saved designs may contain but the store app ignores, keyed by block type. */
const DEAD_BLOCK_KEYS: Readonly<Record<string, Readonly<Record<string, Replacement>>>> = {
  HandpickedProducts: { cardStyle: 'cards follow the app-wide card design (set_cards layout)' },
}

/** Ignored settings, keyed by their path in `design`. `*` matches any single name, as in `pages.*.padding`. */
const DEAD_DESIGN_KEYS: Readonly<Record<string, Replacement>> = {}

/** Throws for a block setting that the store app ignores, since changing it would have no effect. */
export function checkDeadBlockKeys(type: string, data: unknown): void {
  const replacements = getOwn(DEAD_BLOCK_KEYS, type)
  if (!replacements || !isRecord(data)) return
  for (const key of Object.keys(data)) {
    const replacement = getOwn(replacements, key)
    if (replacement) throw new DesignError(deadMessage(`"${key}" on a ${type}`, replacement))
  }
}

/** Throws for a design setting that the store app ignores. `root` is the path of `patch`, such as `pages.home`. */
export function checkDeadDesignKeys(root: string, patch: unknown, deadKeys = DEAD_DESIGN_KEYS): void {
  if (!isRecord(patch)) return
  for (const key of Object.keys(patch)) {
    const path = `${root}.${key}`
    const match = Object.entries(deadKeys).find(([pattern]) => matches(pattern, path))
    if (match) throw new DesignError(deadMessage(`design.${path}`, match[1]))
  }
}

function deadMessage(setting: string, replacement: Replacement): string {
  return `The app does not use ${setting} yet, so nothing would change on the phone: ${replacement}. Tell the merchant plainly if that is what they asked for.`
}

function matches(pattern: string, path: string): boolean {
  const patternNames = pattern.split('.')
  const names = path.split('.')
  if (names.length !== patternNames.length) return false
  return names.every((name, index) => patternNames[index] === name || (patternNames[index] === '*' && name !== ''))
}
