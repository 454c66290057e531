import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { setTypography } from './typography'

const FONTS = 'Poppins, Lato, Barlow, Fira Sans, PT Sans, Bebas Neue, Pacifico, Lobster, Abril Fatface, Anton'

test.each<[JsonRecord, string]>([
  [{}, 'patch must be an object of typography settings.'],
  [{ scale: 1.45, fontFamily: 'Arial' }, 'typography.scale must be between 0.8 and 1.4.'],
  [{ fontFamily: 'Arial', roles: 1 }, `Font "Arial" is not available. Fonts: ${FONTS}.`],
  [{ roles: { footer: { family: 'Arial' } } }, `Font "Arial" is not available. Fonts: ${FONTS}.`],
  [{ roles: [] }, 'typography.roles must be an object of heading, price, label, button, body.'],
  [
    { roles: { constructor: null } },
    'typography.roles.constructor is not a role. Roles: heading, price, label, button, body.',
  ],
  [
    { roles: { price: 'Lato' } },
    'typography.roles.price must be an object { family, size, weight, color, letterSpacing, textTransform, animation }.',
  ],
  [{ roles: { price: { color: 'red' } } }, 'typography.roles.price.color is not a colour.'],
  [{ roles: { price: { letterSpacing: 8.5 } } }, 'typography.roles.price.letterSpacing must be between -1 and 8.'],
  [
    { roles: { label: { textTransform: 'upper' } } },
    'typography.roles.label.textTransform must be none, uppercase, lowercase or capitalize.',
  ],
  [
    { roles: { body: { animation: 'fade' } } },
    'Body text never animates (it is read, not watched): animate heading, price, label or button.',
  ],
  [
    { roles: { button: { animation: 'spin' } } },
    'typography.roles.button.animation must be fade, slide-up, typewriter, shimmer or pulse.',
  ],
])('rejects the typography settings %j', (patch, error) => {
  expect(() => setTypography({}, patch)).toThrow(error)
})

test('merges a patch into the saved typography settings, and null resets the style of a text role such as headings', () => {
  const saved = { fontFamily: 'Lato', roles: { heading: { size: 20 }, body: { weight: '400' } } }
  const patch = { fontFamily: '', scale: 1.4, roles: { heading: null, body: { animation: null, letterSpacing: -1 } } }
  const { theme, summary } = setTypography({ design: { typography: saved } }, patch)
  expect(theme.design?.typography).toEqual({
    fontFamily: '',
    scale: 1.4,
    roles: { heading: null, body: { weight: '400', animation: null, letterSpacing: -1 } },
  })
  expect(summary).toBe('Updated the fonts')
})

test('a new app font leaves the fonts of headings and prices alone', () => {
  const typography = { fontFamily: 'Lato', roles: { heading: { family: 'Lato' }, price: { family: 'Anton' } } }
  const { theme, summary } = setTypography({ design: { typography } }, { fontFamily: 'Poppins' })
  expect(theme.design?.typography).toEqual({ ...typography, fontFamily: 'Poppins' })
  expect(summary).toBe('Updated the fonts')
})
