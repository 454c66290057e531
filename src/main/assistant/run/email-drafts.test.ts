import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest'
import { buildScriptedAgent } from '../../../../demo/agent/testing'
import { draftEmail, draftPrompt, parseDraft } from './email-drafts'

describe('parsing Claude’s email draft', () => {
  const draft = { subject: 'New mugs', body: 'Hello,\n\nthey are here.' }
  for (const [name, text, expected] of [
    [
      'accepts an email draft in a code block with text around it',
      `Here it is:\n\`\`\`json\n${JSON.stringify(draft)}\n\`\`\``,
      draft,
    ],
    [
      'truncates the subject of an email draft to 200 characters',
      JSON.stringify({ ...draft, subject: 's'.repeat(250) }),
      { ...draft, subject: 's'.repeat(200) },
    ],
    ['rejects an email draft with a blank subject', JSON.stringify({ ...draft, subject: '  ' }), null],
    ['rejects two email drafts in one response', `${JSON.stringify(draft)} ${JSON.stringify(draft)}`, null],
    ['rejects an email draft that isn’t JSON', 'Sorry, no.', null],
    ['rejects an email draft that is an array', '[]', null],
  ] as const) {
    test(name, () => expect(parseDraft(text)).toEqual(expected))
  }
})

test('the prompt for an email draft contains the merchant’s brief on one line, and any undelivered push notification', () => {
  expect(draftPrompt({ brief: ' New\n\nmugs ', storeName: 'Mina’s', language: 'German' })).toBe(
    'Shop: Mina’s\nWrite the email in German.\nThe merchant wants to say: New mugs',
  )
  expect(draftPrompt({ brief: ' ', pushTitle: 'Mugs', language: 'English' })).toBe(
    'Shop: the shop\nThe push that could not be delivered: "Mugs" — ""\nThe merchant gave no extra brief: base the email on the push above.',
  )
  expect(draftPrompt({ brief: 'b'.repeat(2000) })).toHaveLength(
    'Shop: the shop\nThe merchant wants to say: '.length + 800,
  )
})

describe('drafting with Claude', () => {
  let agent: Awaited<ReturnType<typeof buildScriptedAgent>>
  beforeAll(async () => {
    agent = await buildScriptedAgent()
    for (const [name, value] of Object.entries(agent.environment)) vi.stubEnv(name, value)
  })
  afterAll(() => {
    vi.unstubAllEnvs()
    agent.remove()
  })

  test('drafts an email in a single turn, without tools or Claude Code settings', async () => {
    agent.setScript({ turns: [[{ say: '{"subject":"New mugs",' }, { say: '"body":"They are here."}' }]] })
    expect(await draftEmail({ brief: 'New mugs' })).toEqual({
      ok: true,
      value: { subject: 'New mugs', body: 'They are here.' },
    })
    const [{ flags } = {}] = agent.received()
    expect(flags).toEqual(
      expect.arrayContaining([
        '--model=sonnet',
        '--tools=',
        '--setting-sources=',
        '--strict-mcp-config',
        '--no-session-persistence',
        '--max-turns=1',
        '--permission-mode=dontAsk',
      ]),
    )
  })

  test('drafting an email returns an error message if Claude fails or writes no usable email, or if the brief is empty', async () => {
    agent.setScript({ turns: [[{ say: 'I would rather not.' }]] })
    expect(await draftEmail({ brief: 'x' })).toMatchObject({ error: expect.stringContaining('usable email') })
    for (const step of [{ crash: 'out of memory' }, { end: 'error_during_execution' }]) {
      agent.setScript({ turns: [[{ say: 'Please run /login' }, step]] })
      expect(await draftEmail({ brief: 'x' })).toMatchObject({
        error: expect.stringContaining('Could not reach Claude'),
      })
    }
    agent.setScript({})
    expect(await draftEmail({ brief: ' ' })).toMatchObject({ error: expect.stringContaining('Write what') })
    expect(agent.received()).toEqual([])
  })
})
