import { expect, test } from 'vitest'
import { bool, type CustomRule, en, int, num, obj, type Rule, tcol } from '#shared/looks/rules'
import { describeGroup, describeRule } from './option-nodes'

const customRule = (doc: string): CustomRule => ({ k: 'custom', doc })

for (const [rule, node] of [
  [customRule('one of 400, 500-bold'), { t: 'enum', values: ['400', '500-bold'] }],
  // Not just a list of choices, so the form has a JSON field.
  [customRule('one of 400, 500 or bold'), { t: 'json', doc: 'one of 400, 500 or bold' }],
  [customRule('one of them'), { t: 'json', doc: 'one of them' }],
  [
    { ...bool(), doc: 'true, false or { color }' },
    { t: 'json', doc: 'true, false or { color }' },
  ],
  [int(1, 3, ''), { t: 'num', min: 1, max: 3, int: true }],
  [
    obj<Rule>({ b: num(0, 1, 'more'), a: tcol(), c: bool(), d: en(['x']) }, 'all of it'),
    {
      t: 'group',
      hint: 'all of it',
      fields: {
        b: { t: 'num', min: 0, max: 1, hint: 'more' },
        a: { t: 'color', themed: true },
        c: { t: 'bool' },
        d: { t: 'enum', values: ['x'] },
      },
    },
  ],
] as const) {
  test(`builds a form field of the type “${node.t}” for the rule ${JSON.stringify(rule).slice(0, 60)}`, () => {
    expect(describeRule(rule)).toStrictEqual(node)
  })
}

test('rejects a form that is not a group of settings', () => {
  expect(() => describeGroup(en(['x']))).toThrow('A feature schema must be an object rule.')
})
