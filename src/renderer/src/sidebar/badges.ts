import { joinNames, t, tr } from '#i18n/translate'
import type { TabId } from '#shared/tabs'
import { type AppHealth, healthCounts, type ReleaseStatus } from '#window/status'

/** Badge tones, most urgent first. */
const TONES = ['block', 'warn', 'build', 'ota'] as const

export interface TabBadge {
  n: number
  tone: (typeof TONES)[number]
  /** The tooltip, in one or two lines. */
  title: string
}

/** Returns a tab's badge, which counts the pending changes and problems there; null if there are none. */
export function getTabBadge(tab: TabId, release: ReleaseStatus | null, health: AppHealth | null): TabBadge | null {
  const counts = healthCounts(health)
  if (tab === 'updates') return updatesBadge(release?.ota.count ?? 0)
  if (tab === 'builds') return buildsBadge(release, health, counts.build)
  if (tab !== 'deploy' || counts.publish === 0) return null
  return { n: counts.publish, tone: 'warn', title: problemsLine(health, false) }
}

/** Returns the most urgent tone, for the single dot of a collapsed group. */
export const getMostUrgentTone = (badges: readonly TabBadge[]) =>
  TONES.find((tone) => badges.some((badge) => badge.tone === tone))

function updatesBadge(n: number): TabBadge | null {
  if (n === 0) return null
  const title =
    n === 1
      ? t('1 design change ready to send to your customers’ phones. No store review.')
      : t('{n} design changes ready to send to your customers’ phones. No store review.', { n })
  return { n, tone: 'ota', title }
}

function buildsBadge(release: ReleaseStatus | null, health: AppHealth | null, problems: number): TabBadge | null {
  const changes = release?.build.count ?? 0
  if (changes + problems === 0) return null
  const names = release?.build.items.map(({ label }) => label) ?? []
  const lines = [
    problems > 0 && problemsLine(health, true),
    names.length > 0 && t('Needs a new build: {list}', { list: joinNames(names) }),
  ]
  return { n: changes + problems, tone: problems > 0 ? 'block' : 'build', title: lines.filter(Boolean).join('\n') }
}

function problemsLine(health: AppHealth | null, blocksBuilds: boolean): string {
  const problems = health?.problems.filter(({ severity }) => (severity === 'blocks-builds') === blocksBuilds) ?? []
  return t('Needs attention: {list}', { list: joinNames(problems.map(({ title }) => tr(title))) })
}
