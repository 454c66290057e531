import { getWordStems } from '../intent-matching'
import { classifyRedesign } from '../words/redesign-requests'
import { capitalize, designOf, getHomeSections, loadSectionSettings } from './design'
import type { Fulfilment, Intent, IntentContext } from './intent'
import { toDisplayText } from './named-days'
import { findNamedSection, findSectionByName, isSameText, splitNewsItems } from './section-names'

/** Intents for the announcement bar at the top of the home page. */
export const announcementIntents: Intent[] = [
  {
    examples: ['Make an announcement', 'I need a new announcement'],
    requiredPatterns: ['(?:an|another|(?:a )?new) announcement'],
    answer: { text: 'What shall it say?', completes: 'Announce “…”' },
  },
  {
    examples: ['Announce "We are back on Monday"', 'Add an announcement: New candles are here'],
    requiredPatterns: [
      /\b(?:announce|an? (?:announcement|note|line|sign|box)\b[^"“:]*(?: that says|(?=:))):? ["“]?([^"”]{3,80}?)["”]?[.!]*$/i,
    ],
    fulfil: addAnnouncement,
  },
  {
    examples: [
      'Let the announcement say “Closed from 24 to 27 December”',
      'Let the announcement also say “Open on Sundays”',
      'Change the announcement to: Free delivery from 50 euros',
    ],
    requiredPatterns: [
      /\bannouncement (?:(also) )?says? ["“]([^"”]{3,80})["”]|\b(?:change|set) the announcement(?: text)? to:? (?!something\b)["“]?([^"”]{3,80}?)["”]?[.!]*$/i,
    ],
    fulfil(context) {
      const [also, quoted, written = ''] = context.captures
      return setAnnouncementText(context, toDisplayText(quoted || written), Boolean(also))
    },
  },
  {
    examples: ['Hide the icon of the announcement', 'Remove the icon of the “Free delivery” section'],
    requiredPatterns: [
      'hide|remove',
      'icon (?:of|on|in)',
      '(announcement|["“][^"”]{2,60}["”](?= section))(?: section)?',
    ],
    async *fulfil(context) {
      const { section, displayName } = yield* findNamedSection(context, context.captures[0] ?? '')
      if (section.type !== 'AnnouncementBar' || !(yield* loadSectionSettings(context, section.id)).icon)
        return { text: `${capitalize(displayName)} has no icon.` }
      yield* context.callTool('update_block', { blockId: section.id, data: { icon: '' } })
      return { text: `${capitalize(displayName)} has only its words now.`, updated: 'Announcement without icon' }
    },
  },
]

/**
 * Replaces the text of the announcement, or extends it if `isAddition` is set. If the bar contains several news items,
 * only the one about the same subject is replaced.
 */
async function* setAnnouncementText(context: IntentContext, text: string, isAddition = false): Fulfilment {
  const bar = findSectionByName(getHomeSections(yield* designOf(context)), 'announcement')
  const currentText = bar?.title ?? ''
  const replacedItem = splitNewsItems(currentText).find((piece) => hasSameSubject(piece, text))
  let newText = text
  if (replacedItem) newText = currentText.replace(replacedItem, () => text)
  else if (isAddition && currentText) newText = `${currentText} · ${text}`
  if (bar) yield* context.callTool('update_block', { blockId: bar.id, visible: true, data: { text: newText } })
  else yield* context.callTool('add_block', { type: 'AnnouncementBar', position: 0, data: { text } })
  const replacementNote =
    newText === text && currentText && !isSameText(currentText, text) ? `, in place of “${currentText}”` : ''
  return { text: `The announcement says “${newText}”${replacementNote}.`, updated: 'Announcement', writtenText: text }
}

async function* addAnnouncement(context: IntentContext): Fulfilment {
  const text = toDisplayText(context.captures[0] ?? '')
  const sections = getHomeSections(yield* designOf(context))
  const existing = sections.find(({ type, title }) => type === 'AnnouncementBar' && hasSameSubject(title, text))
  // The tools consider “Summer sale from Friday” a redesign, and add no section until the merchant says how much to
  // redesign. They do allow changes to an existing announcement.
  const canOnlyUpdate = classifyRedesign(context.ownWords) && findSectionByName(sections, 'announcement')
  if (existing || canOnlyUpdate) return yield* setAnnouncementText(context, text, true)
  yield* context.callTool('add_block', {
    type: 'AnnouncementBar',
    position: 0,
    data: { text, icon: 'megaphone-outline' },
  })
  return { text: 'Your news stands at the top of the home page.', updated: 'Announcement', writtenText: text }
}

/** Whether two news items are about the same subject: "free delivery from €80" replaces "free delivery from €60". */
const hasSameSubject = (one: string, other: string) =>
  getWordStems(one).filter((stem) => /^\p{L}/u.test(stem) && getWordStems(other).includes(stem)).length > 1
