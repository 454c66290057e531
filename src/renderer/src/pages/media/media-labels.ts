import { message, type TranslatableMessage, tr } from '#i18n/translate'
import type { MediaKind, MediaSource } from '#shared/media'

const KINDS = {
  banner: message('Banner'),
  poster: message('Poster'),
  background: message('Background'),
  logo: message('Logo'),
  other: message('Picture'),
} satisfies Record<MediaKind, TranslatableMessage>

const SOURCES = { ai: message('Made by AI'), upload: message('Uploaded') } satisfies Record<
  MediaSource,
  TranslatableMessage
>

export const mediaKindLabel = (kind: MediaKind): string => tr(KINDS[kind])
export const mediaSourceLabel = (source: MediaSource): string => tr(SOURCES[source])
