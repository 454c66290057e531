/**
 * The window's tabs with their English titles, in sidebar order. The assistant refers to a tab by its title. Saved
 * chats and usage statistics contain the key, which stays the same if the title changes.
 */
export const TAB_TITLES = {
  simulator: 'Design',
  backup: 'Backup',
  media: 'Media',
  appdetails: 'App details',
  storesettings: 'Store settings',
  builds: 'Build',
  testing: 'Testing',
  screenshots: 'Screenshots',
  deploy: 'Publish',
  updates: 'Push OTA',
  marketing: 'Push Notification',
  learn: 'Learn',
  settings: 'Settings',
} as const

export type TabId = keyof typeof TAB_TITLES

export const ALL_TABS = Object.keys(TAB_TITLES) as TabId[]

export type NavGroupId = 'design' | 'release' | 'help'

/** The sidebar's collapsible groups. */
export const NAV_GROUPS: readonly { id: NavGroupId; title: string; tabs: readonly TabId[] }[] = [
  { id: 'design', title: 'Design', tabs: ['simulator', 'backup', 'media'] },
  {
    id: 'release',
    title: 'Release',
    tabs: ['appdetails', 'storesettings', 'builds', 'testing', 'screenshots', 'deploy', 'updates', 'marketing'],
  },
  { id: 'help', title: 'Help', tabs: ['learn', 'settings'] },
]

export function isAssistantTab(value: unknown): value is TabId {
  return typeof value === 'string' && Object.hasOwn(TAB_TITLES, value)
}
