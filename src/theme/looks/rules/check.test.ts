import { expect, test } from 'vitest'
import { bool, colorList, en, https, int, num, obj, type Rule, tcol, text } from '#shared/looks/rules'
import { failIf, validateValue } from './check'

const RULE = obj<Rule>({
  size: num(0, 32),
  columns: int(1, 3),
  shown: bool(),
  style: en(['filled', 'soft']),
  color: tcol(),
  palette: colorList(2, 3),
  title: text(6),
  link: https(),
  inner: obj<Rule>({ size: num(0.5, 2) }),
})

function validate(value: unknown, isPatch = true) {
  const problems: string[] = []
  return { stored: validateValue(RULE, value, 'look', { problems, isPatch }), problems }
}

test.each([
  [
    { size: 32, columns: 2.6, shown: false },
    { size: 32, columns: 3, shown: false },
  ],
  [
    { color: ' #FFF ', title: ' Sale ' },
    { color: '#FFF', title: 'Sale' },
  ],
  [{ color: { dark: ' transparent ' } }, { color: { dark: 'transparent' } }],
  [{ palette: ['#000 ', '#fff'] }, { palette: ['#000', '#fff'] }],
  [
    { link: 'HTTPS://shop.test/a.png', style: 'soft' },
    { link: 'HTTPS://shop.test/a.png', style: 'soft' },
  ],
  [
    { inner: { size: null }, color: null },
    { inner: { size: null }, color: null },
  ],
])('normalises valid settings: %j', (value, stored) => {
  expect(validate(value)).toEqual({ stored, problems: [] })
})

const KEYS = Object.keys(RULE.keys).join(', ')
const COLOR = 'a colour (#rrggbb, rgba() or transparent) or { light, dark } of two colours'

test.each<[unknown, string[]]>([
  [{ size: 32.5 }, ['look.size must be a number 0 to 32.']],
  [{ size: '12' }, ['look.size must be a number 0 to 32.']],
  // The range is checked before the number is rounded.
  [{ columns: 3.4 }, ['look.columns must be a number 1 to 3 (whole).']],
  [{ shown: 'yes' }, ['look.shown must be true or false.']],
  [{ style: 'Soft' }, ['look.style must be one of filled, soft.']],
  [{ color: 'red' }, [`look.color must be ${COLOR}.`]],
  [{ color: {} }, ['look.color needs light and/or dark.']],
  [
    { color: { light: '#fff', dark: 'red' } },
    ['look.color.dark is not a colour (use #rrggbb, rgba() or transparent).'],
  ],
  [{ color: { light: '#fff', mid: '#999' } }, ['look.color.mid: a theme colour pair has only light and dark.']],
  [{ palette: '#000' }, ['look.palette must be a list of 2 to 3 colours.']],
  [{ palette: ['#000', 'red'] }, ['look.palette must be a list of 2 to 3 colours.']],
  [{ title: '   ' }, ['look.title must be text up to 6 characters.']],
  [{ link: 'http://shop.test' }, ['look.link must be an https link (up to 2000 characters).']],
  [{ inner: [] }, ['look.inner must be an object of size.']],
  [{ inner: { weight: 1 } }, ['look.inner.weight is not a setting the app draws here. Settings: size.']],
  [{ CheckoutButton: 1 }, ['look.CheckoutButton: checkout and payment are locked; these looks never change them.']],
  [{ constructor: {} }, [`look.constructor is not a setting the app draws here. Settings: ${KEYS}.`]],
  [{ size: -1, columns: 0 }, ['look.size must be a number 0 to 32.', 'look.columns must be a number 1 to 3 (whole).']],
])('reports invalid settings: %j', (value, problems) => {
  expect(validate(value).problems).toEqual(problems)
})

test('reports null in saved data as a problem, unlike null in a patch', () => {
  expect(validate({ inner: { size: null } }, false).problems).toEqual(['look.inner.size is null.'])
})

test('an error message lists up to twelve problems and counts the rest', () => {
  expect(() => failIf([])).not.toThrow()
  const problems = Array.from({ length: 14 }, (_, index) => `P${index}.`)
  expect(() => failIf(problems)).toThrow(/^Nothing saved\. P0\. .* P11\. \(\+2 more\)$/)
})
