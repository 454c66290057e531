import { desktop } from '../../base/desktop'

const ANSWER_TIMEOUT_MS = 5_000

/** Only the store app can be steered; another page could have features of its own. */
const FEATURES = `(() => {
  const features = window.__tslFeatures
  if (typeof window.__tslGoTo !== 'function' || !Array.isArray(features)) return null
  return features.filter((word) => typeof word === 'string').slice(0, 50)
})()`

/** What the store app in the web preview says it draws; null when no preview can be asked, or it says nothing. */
export async function previewFeatures(): Promise<string[] | null> {
  const window = desktop()
    .windows()
    .find(({ closed }) => !closed)
  const asked = (window?.guests() ?? []).map((guest) =>
    guest.run(FEATURES, { timeoutMs: ANSWER_TIMEOUT_MS }).catch(() => null),
  )
  return (await Promise.all(asked)).find((answer) => Array.isArray(answer)) ?? null
}
