import { message, type TranslatableMessage, t, tr } from '#i18n/translate'
import type { SubmittedAppVersion } from '#window/status'
import { type BuildRecord, formatVersionLabel } from '../../builds/build-record'

/** The Google Play tracks that a build can be submitted to, in display order. */
export const TRACKS = [
  { id: 'internal', label: message('Internal testing') },
  { id: 'alpha', label: message('Closed testing') },
  { id: 'production', label: message('Production') },
] as const satisfies { id: string; label: TranslatableMessage }[]

/** Returns the translated name of a track, or the id of a track that the merchant created in the Play Console. */
export function trackLabel(id: string): string {
  const track = TRACKS.find((candidate) => candidate.id === id)
  return track ? tr(track.label) : id
}

/** Formats the version of a build, such as "v1.4.0 (37)". */
export function versionOf(build: Pick<BuildRecord, 'versionName' | 'versionCode'>): string {
  if (!build.versionName) return t('Unknown version')
  return formatVersionLabel(build.versionCode === '0' ? { ...build, versionCode: '' } : build)
}

export function storeVersionText({ version, build }: SubmittedAppVersion): string {
  return version ? formatVersionLabel({ versionName: version, versionCode: build }) : t('Version not known')
}
