import { message, type TranslatableMessage, t, tr } from '#i18n/translate'
import type { MediaKind, MediaSource } from '#shared/media'
import { getOwn } from '#shared/records'

const KIND_LABELS: Readonly<Record<string, TranslatableMessage>> = {
  banner: message('Banner'),
  poster: message('Poster'),
  background: message('Background'),
  logo: message('Logo'),
}

export const mediaKindLabel = (kind: MediaKind): string => tr(getOwn(KIND_LABELS, kind) ?? message('Picture'))
export const mediaSourceLabel = (source: MediaSource): string => (source === 'ai' ? t('Made by AI') : t('Uploaded'))
