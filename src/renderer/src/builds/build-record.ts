import { type JsonRecord, nonEmptyStringOrNull, toComparableText } from '#shared/records'

/** A build from the service, with its status and platform in upper case. */
export interface BuildRecord {
  id: string
  platform: string
  status: string
  /** `production-apk` is an Android file for manual installation. */
  profile: string | null
  /** The three times are in ISO format. */
  startedAt: string | null
  createdAt: string | null
  completedAt: string | null
  errorMessage: string | null
  /** The build's id at Expo; null until Expo has received the project. */
  easBuildId: string | null
  versionName: string
  versionCode: string
  artifactUrl: string | null
}

export function parseBuild(record: JsonRecord): BuildRecord {
  const createdAt = nonEmptyStringOrNull(record.createdAt)
  return {
    id: toComparableText(record.id),
    platform: toComparableText(record.platform).toUpperCase(),
    status: toComparableText(record.status).toUpperCase(),
    profile: nonEmptyStringOrNull(record.profile),
    startedAt: nonEmptyStringOrNull(record.triggeredAt) ?? createdAt,
    createdAt,
    completedAt: nonEmptyStringOrNull(record.completedAt),
    errorMessage: nonEmptyStringOrNull(record.errorMessage),
    easBuildId: nonEmptyStringOrNull(record.easBuildId),
    versionName: toComparableText(record.versionName),
    versionCode: toComparableText(record.versionCode),
    artifactUrl: nonEmptyStringOrNull(record.artifactUrl),
  }
}

/** Formats a build's version and number, such as "v1.4.0 (37)". Missing parts are left out. */
export function formatVersionLabel({
  versionName,
  versionCode,
}: Pick<BuildRecord, 'versionName' | 'versionCode'>): string {
  return [versionName && `v${versionName}`, versionCode && `(${versionCode})`].filter(Boolean).join(' ')
}
