import { clamp } from '#shared/designer/values'

/** Options from the URL of the preview page, such as `store_id`. */
export interface PreviewOptions {
  storeId: string
  design: DesignSource
  /** How often to check for a newer design, in milliseconds; 0 means never. */
  pollMs: number
  /** The polling interval while nobody touches the app and the design doesn't change. */
  pollIdleMs: number
  /** The heights of the phone's status bar and home indicator, in CSS pixels. */
  insets: { top: number; bottom: number }
}

/** The design to show: the draft, the published design or a backup. */
export type DesignSource = { kind: 'draft' } | { kind: 'live' } | { kind: 'snapshot'; id: string }

const MIN_POLL_MS = 250
const MAX_INSET = 120

export function parsePreviewOptions(search: string): PreviewOptions {
  const query = new URLSearchParams(search)
  const pollMs = parsePollMs(query.get('livePollMs'))
  const [top, bottom] = (query.get('tslInsets') ?? '').split(',').map(parseInset)
  return {
    storeId: query.get('store_id') ?? '',
    design: parseSource(query.get('version'), query.get('snapshot')),
    pollMs,
    pollIdleMs: pollMs === 0 ? 0 : Math.max(pollMs, parsePollMs(query.get('livePollIdleMs'))),
    insets: { top: top ?? 0, bottom: bottom ?? 0 },
  }
}

function parseSource(version: string | null, snapshot: string | null): DesignSource {
  if (snapshot) return { kind: 'snapshot', id: snapshot }
  return version === 'live' ? { kind: 'live' } : { kind: 'draft' }
}

function parsePollMs(text: string | null): number {
  const ms = Number(text ?? 0)
  return Number.isFinite(ms) && ms > 0 ? Math.max(ms, MIN_POLL_MS) : 0
}

function parseInset(text: string): number {
  const pixels = Number(text)
  return Number.isFinite(pixels) ? clamp(pixels, 0, MAX_INSET) : 0
}
