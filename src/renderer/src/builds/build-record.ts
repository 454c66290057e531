import { asText, filledText, type JsonRecord } from '#shared/records'

/** A build as the service lists it, with status and platform in upper case. */
export interface BuildRecord {
  id: string
  platform: string
  status: string
  /** `production-apk` is an Android file to install by hand, which Google Play does not accept. */
  profile: string | null
  /** ISO times. */
  startedAt: string | null
  createdAt: string | null
  completedAt: string | null
  errorMessage: string | null
  /** Known once Expo has the build. */
  easBuildId: string | null
  versionName: string
  versionCode: string
  artifactUrl: string | null
}

export function parseBuild(record: JsonRecord): BuildRecord {
  const createdAt = filledText(record.createdAt)
  return {
    id: asText(record.id),
    platform: asText(record.platform).toUpperCase(),
    status: asText(record.status).toUpperCase(),
    profile: filledText(record.profile),
    startedAt: filledText(record.triggeredAt) ?? createdAt,
    createdAt,
    completedAt: filledText(record.completedAt),
    errorMessage: filledText(record.errorMessage),
    easBuildId: filledText(record.easBuildId),
    versionName: asText(record.versionName),
    versionCode: asText(record.versionCode),
    artifactUrl: filledText(record.artifactUrl),
  }
}

/** A build's version and number, as far as they are set, such as "v1.4.0 (37)". */
export function versionText({ versionName, versionCode }: Pick<BuildRecord, 'versionName' | 'versionCode'>): string {
  return [versionName && `v${versionName}`, versionCode && `(${versionCode})`].filter(Boolean).join(' ')
}
