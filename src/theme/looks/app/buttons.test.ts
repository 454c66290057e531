import { describe, expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { setButtons } from './buttons'

const colors = { background: '#ffffff', primary: '#2563eb', text: '#111111' }
const themeWith = (design: JsonRecord = {}) => ({ theme: { colors }, design })

describe('setButtons', () => {
  const saved = themeWith({ buttons: { primary: { style: 'soft' } }, cards: { columns: 2 } })

  test('merges a patch into the saved button settings, and null or clear resets them', () => {
    const { theme, target, summary } = setButtons(saved, { patch: { primary: { radius: 8, fontWeight: 700 } } })
    expect(theme.design?.buttons).toEqual({ primary: { style: 'soft', radius: 8, fontWeight: '700' } })
    expect(target).toEqual({ screen: 'profile', area: 'screen', label: 'Buttons' })
    expect(summary).toMatch(/^Updated the main buttons \(primary\): Save, .* checkout is never changed$/)
    expect(setButtons(theme, { patch: { primary: null } }).theme.design).toEqual({ cards: { columns: 2 } })
    // `clear` ignores the patch, even if it is invalid.
    expect(setButtons(theme, { patch: { primary: { radius: 99 } }, clear: true })).toMatchObject({
      theme: { design: { cards: { columns: 2 } } },
      summary: "Reset the main buttons to the app's own look",
    })
  })

  test('the summary says if the primary and secondary buttons look the same', () => {
    const patch = { primary: { radius: 8 }, secondary: { radius: 8 } }
    expect(setButtons(themeWith(), { patch }).summary).toMatch(/changed\. primary and secondary look the same: .*\.$/)
  })

  test('rejects a button with an unreadable label', () => {
    expect(() => setButtons(saved, { patch: { secondary: { textColor: '#2563eb' } } })).toThrow(
      'Nothing saved. secondary: the label (on the theme primary) #2563eb on #2563eb is 1 to 1 (needs 4.5).',
    )
  })
})
