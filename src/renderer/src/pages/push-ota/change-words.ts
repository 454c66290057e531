import { type Message, message, t } from '#i18n/translate'
import { asText } from '#shared/records'
import { prettyProperty, type ReleaseChange } from '#window/status'

export const CHANGE_WORDS = {
  added: { tag: message('ADD'), meaning: message('New'), onRevert: message('This will remove it again.') },
  removed: { tag: message('DEL'), meaning: message('Removed'), onRevert: message('This will bring it back.') },
  changed: {
    tag: message('MOD'),
    meaning: message('Changed'),
    onRevert: message('This will put it back to what customers have now.'),
  },
} satisfies Record<ReleaseChange['type'], { tag: Message; meaning: Message; onRevert: Message }>

/** Sections have names of their own; every other change is named after its path in the design. */
export function changeName({ property, revert }: ReleaseChange): string {
  const isSection = revert !== undefined && ('blockId' in revert || revert.scope === 'block-order')
  return isSection ? t(property) : prettyProperty(property)
}

/** React keys that stay the same while other changes come and go: a question about one change stays at that change. */
export function changeKeys(changes: readonly ReleaseChange[]): string[] {
  const names = changes.map(({ type, property, revert }) => `${type} ${property} ${asText(revert)}`)
  return names.map((name, index) => `${name} ${names.slice(0, index).filter((other) => other === name).length}`)
}
