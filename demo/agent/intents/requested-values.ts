import { EMAIL_PATTERN } from './addresses'
import { MOMENT_CAPTURE } from './end-dates'
import { DAY_RANGE_PATTERN } from './opening-hours'
import { PHONE_NUMBER_PATTERN } from './shop-facts'

const HOURS_PATTERN = new RegExp(
  [
    String.raw`(?<=hours.*: ?)(.{4,80}?)(?=[\s.!]*$)`,
    String.raw`(?<=\b(?:hours|times)(?:,| are| now| from| to)* )(\d{1,2}\b[^.!?]*\d[^.!?]*?)(?=[\s.!]*$)`,
    String.raw`\b(open (?:(?:late|now|only) )*(?:at|from|between|till?|until) \d[^.!?,;]*?)(?=[\s.!]*$|[,;] )`,
    String.raw`\b(${DAY_RANGE_PATTERN}[^.!?]*\d[^.!?]*?)(?=[\s.!?]*$)`,
  ].join('|'),
  'i',
)

/** Patterns for the values that the assistant asks for, by the beginning of the request that the value completes. */
const VALUE_PATTERNS: readonly (readonly [request: RegExp, value: RegExp])[] = [
  [
    /^We are … on /,
    /(?<!\S)@([\w.-]{1,39}\w)|\b(?:instagram|facebook|fb|tiktok|pinterest)\.com\/@?([\w.-]{1,39}\w)|\b(?:it'?s|it is|we are|we're|called|named?|name is|changed to|account is|handle is|under|(?:instagram|insta|ig|facebook|tiktok|pinterest)(?: is|:)) ["“]?@?(?!on\b|the\b|our\b|my\b|also\b|too\b|an?\b)([\w.-]{2,39}\w)["”]?(?=[\s.!]*$| (?:on|there)\b)/i,
  ],
  [/^(?:Phone|WhatsApp): /, PHONE_NUMBER_PATTERN],
  [/^(?:Add our email|Turn the test login on for) /, EMAIL_PATTERN],
  [/^Remove the review by /, /\b(?:from|by|of) (?!the\b|our\b|my\b)(\p{L}[\p{L}'-]+)\W*$/iu],
  [/^Play the video /, /(https:\/\/\S+\w)/i],
  [/^Opening hours: /, HOURS_PATTERN],
  [/^Rename: /, /\b(?:change|swap|rename) ((?:the )?\p{L}+ (?:to|into|for) \p{L}+)(?= in the | at the |[\s.!]*$)/iu],
  [/^Set up a …%/, /\b(\d{1,2}) ?(?:%|per ?cent\b)/i],
  [/^A button “/, /(https:\/\/\S+\w)/i],
  [/^Count down to /, new RegExp(`\\b${MOMENT_CAPTURE}`, 'i')],
  [
    /^Address: /,
    /\b(?:we(?:'re| are)(?: located| based)?|(?:shop|store|studio|it)(?:'s| is)|find us|visit us|come|moved?|located) (?:at|in|on|to) ([^"”?@]*\d[^"”?@,]*(?:, ?[\p{Lu}][\p{L} -]+)?)|\baddress,? (?:is )?([^"”?@,:]*\d[^"”?@]*)$|\baddress\b[^\d]*(?:\bit'?s |: )(?!now\b)([^"”?@]*\d[^"”?@]*)$/iu,
  ],
]

/**
 * Completes a request with a value that the message already contains, as in "add our Instagram, it's @reedandclay".
 * Undefined if there is none.
 */
export function completeWithValue(request: string, message: string): string | undefined {
  const [, pattern] = VALUE_PATTERNS.find(([start]) => start.test(request)) ?? []
  const [, ...groups] = pattern?.exec(message) ?? []
  const value = groups.find((group) => group)
  return value && request.replace('…', () => value.trim())
}
