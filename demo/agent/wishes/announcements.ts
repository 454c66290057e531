import { classifyRedesign } from '../../../src/main/assistant/gates/redesign-request'
import { stemsIn } from '../hearing'
import { capital, dataOf, designOf, homeSections } from './design'
import { asShown } from './named-days'
import { firstCalled, isSame, piecesOf, sectionNamed } from './section-names'
import type { Asked, Fulfilment, Wish } from './wish'

/** "An announcement bar at the top that says …", "a line saying we're closed on Sunday on the home page". */
const ANNOUNCED =
  /\b(?:announce|(?<!\b(?:the|that|this) )announcement(?: bar)?(?: [^"“:]{0,30}?(?:says|saying|(?=:)))?|(?:line|note|notice|sign|message|sentence|(?<!search )box)(?: [^"“:]{0,30}?)? (?:says|saying)|write (?:on|at the) top)(?: (?:that|for|about))?:? ["“]?(?!(?:on|at) (?:the )?(?:very )?top\b|(?:please|pls|again|now)\W*$)([^"”]{3,80}?)["”]?(?:\s(?:on|at) (?:the |my )?(?:home ?page|top|first page))?(?: please)?[.!]*$/i

/** The bar at the top of the home page with the shop's news, whether it stands or runs. */
export const announcementWishes: Wish[] = [
  {
    like: [
      'Let the announcement say “Closed from 24 to 27 December”',
      'Change the text of the announcement to "Closed"',
      'Let the announcement also say “Open on Sundays”',
      'Change the announcement to: Free delivery from 50 euros',
      'Change the free delivery bar to "Free delivery from 80 euros"',
    ],
    hears: [
      /\bannouncement\b(?: bar)? (?:(also|only) )?(?:says?|to|into) (?:(also|only) )?["“]([^"”]{3,80})["”]|\bchange (?:the |my )?(?:announcement|free (?:delivery|shipping))(?: bar| text)? to:? ["“]?([^"”]{3,80}?)["”]?[.!]*$/i,
    ],
    beside: 'text|words|of',
    async *fulfil(asked) {
      const [before, after, quoted, written = ''] = asked.said
      return yield* letSay(asked, asShown(quoted || written), (before || after || '').toLowerCase())
    },
  },
  {
    like: ['Make an announcement', 'I need a new announcement'],
    hears: ['(?:an|another|(?:a )?new|one more) announcement'],
    beside: 'write|post|have',
    answer: { text: 'What shall it say?', completes: 'Announce “…”' },
  },
  {
    like: ['Hide the icon of the announcement', 'Remove the icon of the “Free delivery” section'],
    hears: ['hide|remove', 'icon (?:of|on|in)', '(announcement|["“][^"”]{2,60}["”](?= section))(?: section)?'],
    async *fulfil(asked) {
      const { section, called } = yield* sectionNamed(asked, asked.said[0] ?? '')
      if (section.type !== 'AnnouncementBar' || !(yield* dataOf(asked, section.id)).icon)
        return { text: `${capital(called)} has no icon.` }
      yield* asked.use('update_block', { blockId: section.id, data: { icon: '' } })
      return { text: `${capital(called)} has only its words now.`, updated: 'Announcement without icon' }
    },
  },
  {
    like: [
      'Announce "We are back on Monday"',
      'Add an announcement: New candles are here',
      "Put a line saying we're closed on Sunday",
    ],
    hears: [ANNOUNCED],
    beside: 'add|put|show|write',
    fulfil: announce,
  },
]

const FREE = /\bfree (?:delivery|shipping)\b/i

/** Beside what stands there, or in its place. */
async function* letSay(asked: Asked, text: string, how: string): Fulfilment {
  const bar = firstCalled(homeSections(yield* designOf(asked)), 'announcement')
  const now = bar?.title ?? ''
  if (how === 'also' && now) {
    yield* asked.use('update_block', { blockId: bar?.id, visible: true, data: { text: `${now} · ${text}` } })
    return { text: `“${text}” stands beside “${now}”.`, updated: 'Announcement', wrote: text }
  }
  // "Change free delivery to free shipping" is about the word alone.
  const reworded = !how && FREE.exec(text)?.[0] === text ? now.replace(FREE, text) : now
  if (reworded !== now) {
    yield* asked.use('update_block', { blockId: bar?.id, visible: true, data: { text: reworded } })
    return { text: `It says “${reworded}” now.`, updated: 'Announcement', wrote: reworded }
  }
  // "Free delivery" promises more than "Free delivery from €60".
  if (!how && !isSame(now, text) && now.toLowerCase().startsWith(text.toLowerCase())) {
    return {
      text: `It says “${now}” now. Shall it only say “${text}”?`,
      yes: `Let the announcement say only “${text}”`,
    }
  }
  // One of several news in a row gives way alone.
  const older = piecesOf(now).length > 1 && !how ? piecesOf(now).find((piece) => isAboutSame(piece, text)) : undefined
  if (older) {
    yield* asked.use('update_block', {
      blockId: bar?.id,
      visible: true,
      data: { text: now.replace(older, () => text) },
    })
    return { text: `It says “${text}” now, in place of “${older}”.`, updated: 'Announcement', wrote: text }
  }
  if (bar) yield* asked.use('update_block', { blockId: bar.id, visible: true, data: { text } })
  else yield* asked.use('add_block', { type: 'AnnouncementBar', position: 0, data: { text } })
  const place = now && !isSame(now, text) ? `, in place of “${now}”` : ''
  return { text: `The announcement says “${text}”${place}.`, updated: 'Announcement', wrote: text }
}

async function* announce(asked: Asked): Fulfilment {
  const text = asShown(asked.said[0] ?? '')
  const sections = homeSections(yield* designOf(asked))
  const older = sections.find(({ type, title }) => type === 'AnnouncementBar' && isAboutSame(title, text))
  // The tools take “Summer sale from Friday” alone for a new look, and add nothing before they know how far it goes.
  const isLook = !older && classifyRedesign(asked.ownWords)
  if (isLook && firstCalled(sections, 'announcement')) return yield* letSay(asked, text, 'also')
  if (older) yield* asked.use('update_block', { blockId: older.id, visible: true, data: { text } })
  else {
    const data = { text, icon: 'megaphone-outline' }
    yield* asked.use('add_block', { type: 'AnnouncementBar', position: 0, data })
  }
  const place = older ? `, in place of “${older.title}”` : ''
  // The next wish says where it stands then.
  const isMovedOn = /” and move the announcement /.test(asked.words.replace(/"/g, '”'))
  return {
    text: isMovedOn ? '' : `Your news stands at the top of the home page${place}.`,
    updated: 'Announcement',
    wrote: text,
  }
}

/** "Free delivery from €80" takes the place of "Free delivery from €60". */
const isAboutSame = (one: string, other: string) =>
  stemsIn(one).filter((stem) => /^\p{L}/u.test(stem) && stemsIn(other).includes(stem)).length > 1
