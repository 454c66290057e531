import type { ShotFile, ShotRun } from '#shared/screenshots'
import { openPlatformStatus } from '../release'

/** The set that the merchant chose for their App Store page, by store. */
const chosen = new Map<string, string>()
let isJustChosen = false

/** Opens the Publish page, which offers to send the set to Apple. */
export function offerForAppStore({ storeId, id }: ShotRun): void {
  chosen.set(storeId, id)
  isJustChosen = true
  openPlatformStatus('IOS')
}

/** True once after each choice: the merchant has come for the set. */
export function takeChoice(): boolean {
  const wasChosen = isJustChosen
  isJustChosen = false
  return wasChosen
}

/** The set for the App Store: the one that was chosen, else the newest. */
export function appStoreSet(runs: readonly ShotRun[]): ShotRun | undefined {
  return runs.find(({ storeId, id }) => chosen.get(storeId) === id) ?? runs[0]
}

/** Its pictures under the names that they get at Apple, where those of every set come together. */
export function appStorePictures({ id, files }: ShotRun): { file: ShotFile; name: string }[] {
  return files
    .filter(({ device, style }) => device === 'ios' && style === 'marketing')
    .sort((one, other) => one.index - other.index)
    .map((file) => ({ file, name: file.file.replace(/^ios-marketing-(.*)\.jpg$/, `$1-${id}.jpg`) }))
}
