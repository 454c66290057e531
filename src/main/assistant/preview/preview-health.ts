import { recordOrEmpty } from '#shared/records'
import { createPageScript, runInPreview } from './preview-bridge'
import { collectPageHealth, type PageHealth } from './preview-health.in-page'

const PREVIEW_HEALTH_SCRIPT = createPageScript(collectPageHealth)

/** Returns the visible faults of the page in the preview; none if the page can't be checked. Never rejects. */
export async function previewHealth(storeId: string): Promise<string[]> {
  return summarize(await runInPreview(storeId, PREVIEW_HEALTH_SCRIPT).catch(() => null))
}

export function summarize(facts: unknown): string[] {
  const { errorScreen, overflowX = 0, brokenImages = [], backArrows = 0 }: Partial<PageHealth> = recordOrEmpty(facts)
  const findings: string[] = []
  if (errorScreen) {
    findings.push(
      `The preview shows an ERROR screen: "${errorScreen}". The change broke the app. Undo it (undo_last_changes) or fix it before anything else, and tell the merchant plainly if it is a problem in the app itself.`,
    )
  }
  if (overflowX > 8) {
    findings.push(
      `The page is ${Math.round(overflowX)} px wider than the phone: something runs off the right edge (a row, a banner, a wide block). Narrow it.`,
    )
  }
  if (brokenImages.length > 0) {
    findings.push(
      `${brokenImages.length} picture(s) did not load: ${brokenImages.join(' | ')}. Replace or remove them.`,
    )
  }
  if (backArrows > 1) {
    findings.push(
      `${backArrows} back arrows are visible near the top: a screen with two back buttons. Remove the extra one.`,
    )
  }
  return findings
}
