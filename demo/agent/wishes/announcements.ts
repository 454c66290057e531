import { classifyRedesign } from '../../../src/main/assistant/gates/redesign-request'
import { stemsIn } from '../wish-matching'
import { capital, dataOf, designOf, homeSections } from './design'
import { asShown } from './named-days'
import { firstCalled, isSameText, sectionNamed, splitNews } from './section-names'
import type { Fulfilment, Wish, WishContext } from './wish'

/** Intents for the announcement bar at the top of the home page. */
export const announcementWishes: Wish[] = [
  {
    like: ['Make an announcement', 'I need a new announcement'],
    hears: ['(?:an|another|(?:a )?new) announcement'],
    answer: { text: 'What shall it say?', completes: 'Announce “…”' },
  },
  {
    like: ['Announce "We are back on Monday"', 'Add an announcement: New candles are here'],
    hears: [
      /\b(?:announce|an? (?:announcement|note|line|sign|box)\b[^"“:]*(?: that says|(?=:))):? ["“]?([^"”]{3,80}?)["”]?[.!]*$/i,
    ],
    fulfil: announce,
  },
  {
    like: [
      'Let the announcement say “Closed from 24 to 27 December”',
      'Let the announcement also say “Open on Sundays”',
      'Change the announcement to: Free delivery from 50 euros',
    ],
    hears: [
      /\bannouncement (?:(also) )?says? ["“]([^"”]{3,80})["”]|\b(?:change|set) the announcement(?: text)? to:? (?!something\b)["“]?([^"”]{3,80}?)["”]?[.!]*$/i,
    ],
    fulfil(context) {
      const [isMore, quoted, written = ''] = context.said
      return letSay(context, asShown(quoted || written), Boolean(isMore))
    },
  },
  {
    like: ['Hide the icon of the announcement', 'Remove the icon of the “Free delivery” section'],
    hears: ['hide|remove', 'icon (?:of|on|in)', '(announcement|["“][^"”]{2,60}["”](?= section))(?: section)?'],
    async *fulfil(context) {
      const { section, called: displayName } = yield* sectionNamed(context, context.said[0] ?? '')
      if (section.type !== 'AnnouncementBar' || !(yield* dataOf(context, section.id)).icon)
        return { text: `${capital(displayName)} has no icon.` }
      yield* context.use('update_block', { blockId: section.id, data: { icon: '' } })
      return { text: `${capital(displayName)} has only its words now.`, updated: 'Announcement without icon' }
    },
  },
]

/**
 * Replaces the text of the announcement, or extends it if `isMore` is set. If the bar contains several news items, only
 * the one about the same subject is replaced.
 */
async function* letSay(context: WishContext, text: string, isMore = false): Fulfilment {
  const bar = firstCalled(homeSections(yield* designOf(context)), 'announcement')
  const now = bar?.title ?? ''
  const older = splitNews(now).find((piece) => hasSameSubject(piece, text))
  const next = older ? now.replace(older, () => text) : isMore && now ? `${now} · ${text}` : text
  if (bar) yield* context.use('update_block', { blockId: bar.id, visible: true, data: { text: next } })
  else yield* context.use('add_block', { type: 'AnnouncementBar', position: 0, data: { text } })
  const place = next === text && now && !isSameText(now, text) ? `, in place of “${now}”` : ''
  return { text: `The announcement says “${next}”${place}.`, updated: 'Announcement', wrote: text }
}

async function* announce(context: WishContext): Fulfilment {
  const text = asShown(context.said[0] ?? '')
  const sections = homeSections(yield* designOf(context))
  const older = sections.find(({ type, title }) => type === 'AnnouncementBar' && hasSameSubject(title, text))
  // The tools consider “Summer sale from Friday” a redesign, and add no section until the merchant says how much to
  // redesign. They do allow changes to an existing announcement.
  const isLook = classifyRedesign(context.ownWords) && firstCalled(sections, 'announcement')
  if (older || isLook) return yield* letSay(context, text, true)
  yield* context.use('add_block', { type: 'AnnouncementBar', position: 0, data: { text, icon: 'megaphone-outline' } })
  return { text: 'Your news stands at the top of the home page.', updated: 'Announcement', wrote: text }
}

/** Whether two news items are about the same subject: "free delivery from €80" replaces "free delivery from €60". */
const hasSameSubject = (one: string, other: string) =>
  stemsIn(one).filter((stem) => /^\p{L}/u.test(stem) && stemsIn(other).includes(stem)).length > 1
