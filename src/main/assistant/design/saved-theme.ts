import { DesignError } from '../../../shared/design-error'
import { isRecord } from '../../../shared/records'
import type { StoreTheme } from '../../../shared/theme'
import { callForJson, tessly } from '../../service/client'
import { storePath } from '../../stores/access'

export async function loadTheme(storeId: string): Promise<StoreTheme> {
  const answer = await callForJson('GET', `${storePath(storeId)}/theme`)
  const theme = isRecord(answer) ? (answer.theme ?? {}) : undefined
  // Whatever is not a design must not pass for an empty one: the next change would save it over the real one.
  if (!isRecord(theme)) throw new DesignError("The store's design could not be read. Try again in a moment.")
  return theme
}

export async function saveTheme(storeId: string, theme: StoreTheme): Promise<void> {
  await tessly.put(`${storePath(storeId)}/theme`, { theme })
}
