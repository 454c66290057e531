import { ALL_TABS, TAB_TITLES, type TabId } from '#shared/tabs'
import type { Reply } from './intent'

/** The purpose of each tab of the window, as a sentence for replies. */
export const TAB_PURPOSES: Readonly<Record<TabId, string>> = {
  simulator: 'Here you design your app: you say what should be different, and the phone shows it.',
  backup: 'It shows every earlier design on a phone, and brings it back.',
  media: 'Your own pictures wait there: use them in the app, download them or delete them.',
  appdetails: 'The name, the icon and the launch screen of your app stand there.',
  storesettings:
    'It holds what belongs to this store: who works on it, its e-mails and order messages, and its maintenance screen.',
  builds: 'There your design becomes an app, for iPhones and for Android phones.',
  testing: 'Whom you invite there tries your app before all others.',
  screenshots: 'It makes the pictures that the App Store and Google Play show of your app.',
  deploy: 'From there your app goes to the App Store and Google Play, and there you see how far it is.',
  updates: 'It sends a new design to the phones that have your app.',
  marketing: 'It brings shoppers back, with pushes, e-mails, discounts and reminders of their carts.',
  learn: 'It tells step by step what your app can do, with sentences to try.',
  settings: 'Your account, the storage and how this program looks are found there.',
}

/** Other names that merchants use for the tabs. */
const TAB_SYNONYMS: Readonly<Partial<Record<TabId, string>>> = {
  marketing: 'push|notifications?|discounts?',
  updates: 'ota|updates?',
  backup: 'backups',
  builds: 'builds',
  testing: 'tests?|testers?',
  deploy: 'publishing',
  media: 'pictures|photos',
}

/** Returns the reply to a message that names a tab, such as "I can't find testing". Undefined if it names none. */
export function answerAboutTab(words: string): Reply | undefined {
  const isNamed = (names?: string) => names !== undefined && new RegExp(`\\b(?:${names})\\b`, 'i').test(words)
  // Checks longer titles first: "Store settings" is not the Settings tab.
  const byLength = ALL_TABS.toSorted((one, other) => TAB_TITLES[other].length - TAB_TITLES[one].length)
  const tab = byLength.find((one) => isNamed(TAB_TITLES[one])) ?? ALL_TABS.find((one) => isNamed(TAB_SYNONYMS[one]))
  return (
    tab && {
      text: `You find it under “${TAB_TITLES[tab]}” on the left. ${TAB_PURPOSES[tab]}`,
      options: [`Open ${TAB_TITLES[tab]}`],
    }
  )
}
