import { expect, test } from 'vitest'
import {
  bool,
  boolOnByDefault,
  type CustomRule,
  en,
  groupSwitch,
  int,
  num,
  obj,
  type Rule,
  tcol,
} from '#shared/looks/rules'
import { describeRule } from './option-nodes'

const customRule = (doc: string): CustomRule => ({ k: 'custom', doc })

for (const [rule, node] of [
  [customRule('one of 400, 500-bold'), { t: 'enum', values: ['400', '500-bold'] }],
  // Not just a list of choices, so the form has a JSON field. It doesn't show the text written for the assistant.
  [customRule('one of 400, 500 or bold'), { t: 'json' }],
  [customRule('one of them'), { t: 'json' }],
  [
    { ...customRule('[ids]'), hint: 'Some pages', example: ['cart'] },
    { t: 'json', hint: 'Some pages', example: '["cart"]' },
  ],
  [
    { ...customRule('first | all | [ids]'), control: en(['first', 'all']) },
    { t: 'enum', values: ['first', 'all'] },
  ],
  [boolOnByDefault('prices'), { t: 'bool', isOn: true, hint: 'Prices' }],
  [bool({ tool: 'default true', form: '' }), { t: 'bool' }],
  [bool({ tool: 'px at 3+ columns', form: 'In long rows' }), { t: 'bool', hint: 'In long rows' }],
  [groupSwitch(), { t: 'bool', isOn: 'with others' }],
  [{ ...bool(), def: 'true for sliders' }, { t: 'bool' }],
  [int(1, 3, ''), { t: 'num', min: 1, max: 3, int: true }],
  [
    obj<Rule>({ b: num(0, 1, 'more'), a: tcol(), c: bool(), d: en(['x']) }, 'all of it'),
    {
      t: 'group',
      hint: 'All of it',
      fields: {
        b: { t: 'num', min: 0, max: 1, hint: 'More' },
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
