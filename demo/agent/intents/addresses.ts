import { parseUrl } from '#shared/parse-url'
import { recordOrEmpty } from '#shared/records'
import { capitalize } from './design'
import type { Intent, Reply } from './intent'

export const EMAIL_PATTERN = /([^\s"“”<>]+@[\p{L}\p{N}-]+(?:\.[\p{L}\p{N}-]+)+)/iu
export const TEST_LOGIN_REQUEST_PREFIX = 'Turn the test login on for'

const OPEN_STORE_SETTINGS = 'Open Store settings'
const MAILS_PATTERN = '(?:e-?)?mails?|messages'

/** Intents for the sender address of the shop's emails. */
export const addressIntents: Intent[] = [
  {
    examples: ['Which address do my e-mails come from?', 'What email do customers get their mails from?'],
    requiredPatterns: ['which|what|who|is', `(?:${MAILS_PATTERN}|address).*\\b(?:from|sen[dt]|sender)|sender`],
    beside: `\\S+@\\S+|still|address|customers|shoppers|${MAILS_PATTERN}`,
    async *fulfil({ callTool }) {
      const { ownServerConnected, from } = recordOrEmpty((yield* callTool('get_store_settings')).email)
      const server = ownServerConnected === true ? 'your own e-mail server' : 'Tessaly’s sender'
      const currentSender =
        ownServerConnected === undefined ? '' : `They go out through ${server}${from ? `, as ${from}` : ''}. `
      return {
        text: `${currentSender}The Store settings tab shows the address, and there you change it.`,
        options: [OPEN_STORE_SETTINGS],
      }
    },
  },
]

const URL_PATTERN = /\b(?:https:\/\/|www\.)[^\s"“”<>]*[^\s"“”<>.,!?)]/i

/** Returns a label for a link, derived from its URL: "Recipes" for `/pages/recipes`. */
function getLinkLabel(url: string): string {
  const page = new URL(url).pathname.match(/[a-z]{3,}/gi)?.at(-1)
  return page ? capitalize(page).slice(0, 30) : 'Our website'
}

/**
 * Asks what a URL is for, if no intent matches the message: "Our blog is https://reedandclay.example/blog". Undefined
 * for a message without a URL.
 */
export function askAboutLink(message: string): Reply | undefined {
  const [urlText] = URL_PATTERN.exec(message) ?? []
  const url = urlText?.replace(/^www\./i, 'https://www.')
  // Skips messages such as "make it like this page", which ask for a similar design and not for a button.
  if (!url || !parseUrl(url) || /\blike\b/i.test(message)) return undefined
  if (/\b(?:youtube\.com|youtu\.be|vimeo\.com)\//i.test(url)) {
    return { text: 'Shall the video play on your home page?', yes: `Play the video ${url}` }
  }
  const label = getLinkLabel(url)
  const buttonRequest = `A button “${label}” that opens ${url}`
  if (/\b(?:button|link)\b/i.test(message)) {
    return { text: `Shall a button “${label}” on your home page open it?`, yes: buttonRequest }
  }
  return {
    text: 'What is the link for? A button on your home page can open it.',
    options: [buttonRequest, `Add my store ${url}`],
  }
}

const CONTACT_PATTERN = /\b(?:reach|contact|write to|e-?mail|mail|ask) us\b|\bour e-?mail\b/i

/** Asks what an email address is for, if no intent matches. Never turns the test login on without a clear request. */
export function askAboutEmail(message: string): Reply | undefined {
  const [, email] = EMAIL_PATTERN.exec(message) ?? []
  if (email && CONTACT_PATTERN.test(message))
    return { text: 'Shall it stand on your home page?', yes: `Show our e-mail address ${email}` }
  return email === undefined
    ? undefined
    : {
        text: `What is ${email} for? I can show it on your home page. Which address your shop’s e-mails come from is set on the Store settings tab.`,
        options: [`Show our e-mail address ${email}`, OPEN_STORE_SETTINGS, `${TEST_LOGIN_REQUEST_PREFIX} ${email}`],
      }
}
