import { message, type TranslatableMessage } from '#i18n/translate'
import { toComparableText } from '#shared/records'
import type { ReleaseChange } from '#window/status'
import { prettyProperty } from './change-values'

export const CHANGE_TYPE_TEXTS = {
  added: { tag: message('ADD'), revertEffect: message('This will remove it again.') },
  removed: { tag: message('DEL'), revertEffect: message('This will bring it back.') },
  changed: {
    tag: message('MOD'),
    revertEffect: message('This will put it back to what customers have now.'),
  },
} satisfies Record<ReleaseChange['type'], { tag: TranslatableMessage; revertEffect: TranslatableMessage }>

/** Returns the name of a changed section, or a readable path for any other change, such as "Header › Show logo". */
export function getChangeName({ property, revert }: ReleaseChange): string {
  const isSection = revert !== undefined && ('blockId' in revert || revert.scope === 'block-order')
  return isSection ? property : prettyProperty(property)
}

/** Returns stable React keys, so that an open confirmation stays with its change when the list is reloaded. */
export function getReleaseChangeKeys(changes: readonly ReleaseChange[]): string[] {
  return numberDuplicates(
    changes.map(({ type, property, revert }) => `${type} ${property} ${toComparableText(revert)}`),
  )
}

/** Adds a number to each name, so that equal names can be used as React keys. */
export function numberDuplicates(names: readonly string[]): string[] {
  return names.map((name, index) => `${name} ${names.slice(0, index).filter((other) => other === name).length}`)
}
