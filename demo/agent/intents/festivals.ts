import type { JsonRecord } from '#shared/records'
import { normalizeSpelling } from '../../../src/main/assistant/gates/merchant-words'
import { getFestiveScene } from '../../store-app/festive/scene'
import { FESTIVAL_PATTERN } from '../words/redesign-words'

/**
 * Returns the drawings of a festive header. They are saved with the header, so that the Designer lists them and the
 * merchant can remove each one.
 */
export const getFestiveHeaderIcons = (preset: string) =>
  getFestiveScene({ preset }, null).preset.art.map((art) => ({ art }))

/** The layout of each festive header. All are different, as the tool rejects the layout that is already in use. */
export const COMPOSITIONS: Readonly<Record<string, string>> = {
  diwali: 'center-over-art',
  holi: 'text-right',
  christmas: 'center-stack',
  sparkle: 'split',
}

/** Returns the settings of a Christmas header without its snow. Undefined if there is no snow to remove. */
export function removeSnow(header: JsonRecord): JsonRecord | undefined {
  const { off, preset, particles } = header
  if (off || preset !== 'christmas' || particles === false) return undefined
  return {
    ...header,
    particles: false,
    icons: getFestiveHeaderIcons(preset).filter(({ art }) => !art.includes('snow')),
  }
}

/** Captures a festival that has a header of its own. */
export const FESTIVAL = '(diwali|holi|christmas)'

/** The names of festivals in the window's other languages. "عيد" is part of several names, so Eid comes after them. */
const FESTIVAL_TRANSLATIONS: readonly (readonly [name: string, words: string])[] = [
  ['Christmas', 'weihnacht|advent|no[eë]l|navid|natal|kerst|cr[ăa]ciun|ميلاد|كريسماس|क्रिसमस|クリスマス|圣诞'],
  [
    'New Year',
    'silvester|neujahr|nochevieja|año nuevo|nouvel an|ano novo|capodanno|nieuwjaar|anul(?:ui)? nou|yılbaşı|yeni yıl|رأس السنة|नया साल|नए साल|正月|新年|元旦|春节',
  ],
  ['Easter', 'pascua|pâques|oster|páscoa|pasqua|pasen|paas|pa[șş]t[ei]|paskalya|الفصح|ईस्टर|イースター|复活节'],
  [
    "Valentine's Day",
    'valent[ií]n|valentijn|namorados|îndrăgostiți|sevgililer|عيد الحب|वैलेंटाइन|バレンタイン|ホワイトデー|情人节',
  ],
  [
    "Mother's Day",
    'día de la madre|fête des mères|muttertag|dia das mães|festa della mamma|moederdag|ziua mamei|anneler günü|عيد الأم|मदर्स डे|母の日|母亲节',
  ],
  [
    "Father's Day",
    'día del padre|fête des pères|vatertag|dia dos pais|festa del papà|vaderdag|babalar günü|عيد الأب|फादर्स डे|父の日|父亲节',
  ],
  [
    'Black Friday',
    'viernes negro|vendredi noir|schwarzer freitag|venerdì nero|efsane cuma|الجمعة البيضاء|ब्लैक फ्राइडे|ブラックフライデー|黑五|黑色星期五',
  ],
  ['Carnival', 'karneval|fasching|carnaval|carnevale|カーニバル|狂欢节'],
  ['Diwali', 'दिवाली|दीवाली|ディワリ|ディーワーリー|ديوالي|排灯节'],
  ['Holi', 'होली|ホーリー|هولي|洒红节'],
  ['Navratri', 'नवरात्रि|दशहरा'],
  ['Raksha Bandhan', 'राखी|रक्षाबंधन'],
  ['Halloween', 'ハロウィン|هالوين|万圣节'],
  ['Thanksgiving', '感謝祭|感恩节'],
  ['Eid', 'ramaz|رمضان|عيد|(?:kurban|şeker) bayram|^bayram|ईद|रमजान|ラマダン|斋月|开斋节'],
  [
    'Sale',
    'rebajas|liquidaci|soldes|ausverkauf|schlussverkauf|promoção|liquidação|saldi|uitverkoop|reduceri|lichidare|indirim|تخفيضات|सेल|セール|大促|清仓|双十[一二]|双11',
  ],
]

/**
 * Returns the festival in a request: its English name if the table has one, otherwise the merchant's own word.
 * Undefined if there is none.
 */
export function findTranslatedFestival(request: string): string | undefined {
  const text = normalizeSpelling(request)
  const known = FESTIVAL_TRANSLATIONS.find(([, words]) => new RegExp(normalizeSpelling(words), 'iu').test(text))
  return known?.[0] ?? FESTIVAL_PATTERN.exec(text)?.[0]
}
