import { message, type TranslatableMessage, t, tr } from '#i18n/translate'
import type { TabId } from '#shared/tabs'

/** Suggestions in the reply to a meaningless message, keyed by the open tab. */
const NOISE_OPTIONS = {
  simulator: [
    message('Make the home banner bigger'),
    message('Design my app from my website'),
    message('Make my app look premium'),
  ],
  backup: [message('Save a backup now'), message('What changed in my last backup?')],
  media: [message('Remove the background from my product photos'), message('Save a picture to my Media library')],
  appdetails: [message('Make me an app icon from my logo'), message('Make a splash screen for my app')],
  storesettings: [message('Is my store email set up?')],
  builds: [message('Is my app ready to build?'), message('Why did my last build fail?')],
  testing: [message('How do I add a TestFlight tester?'), message('Is my build ready to test?')],
  screenshots: [message('Make store screenshots for my app')],
  deploy: [message('Is my app ready for the App Store?'), message('Send my latest build to the stores')],
  updates: [message('What will my next update change?'), message('Send my design changes to customers')],
  marketing: [message('How do push notifications work?')],
  learn: [message('How do I publish my app?'), message('What does Tessaly do?')],
  settings: [message('How much storage am I using?')],
} satisfies Record<TabId, readonly TranslatableMessage[]>

/** Whether a message is meaningless, such as "???" or "aaaa". The window replies to these without the assistant. */
export function isNoiseMessage(text: string): boolean {
  const trimmed = text.trim()
  if (trimmed === '') return false
  if (!/[\p{L}\p{N}]/u.test(trimmed)) return true
  return /^(.)\1{2,}$/.test(trimmed.replace(/\s/g, '').toLowerCase())
}

export function getReplyToNoise(tab: TabId): string {
  const options = NOISE_OPTIONS[tab].map(tr).join(' | ')
  return `${t("I didn't catch that. Tell me what you'd like to change in your app.")}\n\nOptions: ${options}`
}
