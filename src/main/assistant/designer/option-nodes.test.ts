import { expect, test } from 'vitest'
import { bool, en, int, num, obj, onUnlessOff, onWithOthers, type Rule, tcol } from '#shared/looks/rules'
import { describeRule } from './option-nodes'

const told = (doc: string): Rule => ({ k: 'custom', doc })

for (const [rule, node] of [
  [told('one of 400, 500-bold'), { t: 'enum', values: ['400', '500-bold'] }],
  // More than these words is allowed, or the words are no choice.
  [told('one of 400, 500 or bold'), { t: 'json', doc: 'one of 400, 500 or bold' }],
  [told('one of them'), { t: 'json', doc: 'one of them' }],
  [told('first | all | [ids]'), { t: 'json', doc: 'first | all | [ids]' }],
  [onUnlessOff('prices'), { t: 'bool', isOn: true, hint: 'prices' }],
  [onWithOthers(), { t: 'bool', isOn: 'with others' }],
  [{ ...bool(), def: 'true for sliders' }, { t: 'bool' }],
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
  test(`a form for ${JSON.stringify(rule).slice(0, 60)}`, () => {
    expect(describeRule(rule)).toStrictEqual(node)
  })
}
