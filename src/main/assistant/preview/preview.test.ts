import { beforeEach, expect, test } from 'vitest'
import type { AppWindow, DesktopShell, GuestView } from '../../../shell/desktop'
import { setDesktop } from '../../base/desktop'
import { getSensitiveTextPatterns } from './payment-patterns'
import { isDraftPreview, previewBridge, runInPreview } from './preview-bridge'
import { previewHealth, summarize } from './preview-health'

const reloaded: string[] = []

function guest(url: string, response: unknown, isVisible = true): GuestView {
  const run = async () => {
    if (response instanceof Error) throw response
    return response
  }
  const getBounds = async () => (isVisible ? { width: 390, height: 844 } : null)
  return { url, run, getBounds, reload: async () => void reloaded.push(url) } as unknown as GuestView
}

function showWindows(...windows: GuestView[][]): void {
  const open = windows.map((guests) => ({ closed: false, guests: () => guests }) as unknown as AppWindow)
  setDesktop({ windows: () => open } as unknown as DesktopShell)
}

const draft = 'https://preview.example/?store_id=s1&livePollMs=2000'

beforeEach(() => {
  reloaded.length = 0
})

test('runs scripts only in the preview of the store’s draft, whichever window shows that preview', async () => {
  showWindows([guest(`${draft}&version=live`, 'live')], [guest(`${draft}&snapshot=7`, 'old'), guest(draft, 'draft')])
  expect(await runInPreview('s1', '')).toBe('draft')
  expect(await runInPreview('s2', '')).toBeNull()
  expect(await previewBridge.reload('s2')).toBe(false)
  expect(await previewBridge.reload('s1')).toBe(true)
  expect(reloaded).toEqual([draft])
  expect(isDraftPreview('no address', 's1')).toBe(false)
})

test('prefers a visible draft preview to a hidden one', async () => {
  showWindows([guest(draft, 'hidden', false), guest(draft, 'compared')])
  expect(await runInPreview('s1', '')).toBe('compared')
  showWindows([guest(draft, 'hidden', false)])
  expect(await runInPreview('s1', '')).toBe('hidden')
})

test('returns an error for a script that throws in the preview, and treats an invalid preview state as unknown', async () => {
  showWindows([guest(draft, new Error('no such thing'))])
  expect(await runInPreview('s1', '')).toEqual({ ok: false, error: 'no such thing' })
  expect(await previewBridge.read('s1')).toBe('unsupported')
  expect(await previewHealth('s1')).toEqual([])
  showWindows([guest(draft, 7)])
  expect(await previewBridge.nudge('s1')).toBeNull()
})

test('the preview health check reports error screens, broken images, horizontal overflow and duplicate back arrows', () => {
  expect(summarize({ errorScreen: null, overflowX: 8, brokenImages: [], backArrows: 1 })).toEqual([])
  const findings = summarize({
    errorScreen: 'x is not defined',
    overflowX: 9,
    brokenImages: ['a', 'b'],
    backArrows: 2,
  })
  expect(findings).toHaveLength(4)
  expect(findings[2]).toBe('2 picture(s) did not load: a | b. Replace or remove them.')
})

test.each([
  ['購入（税込）', '購入(税込)'],
  ['＋ 1-Click', '+ 1-Click'],
  ['Bring it  home ', 'Bring it home'],
])('recognises a payment button renamed to “%s”, which the page script reads as “%s”', (label, text) => {
  const { pays } = getSensitiveTextPatterns({ design: { copy: { 'product.buyNow': label } } })
  // The page script normalises patterns and texts before it compares them.
  expect(text).toMatch(new RegExp(pays.join('|').normalize('NFKD'), 'u'))
})
