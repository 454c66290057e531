import { afterAll, expect, test } from 'vitest'
import type { TabId } from '#shared/tabs'
import { FERN_AND_LOOM, HARBOUR_ROAST } from '../../service/stores'
import { startSignedInService } from '../../service/testing'
import { createDemoAssistant } from '../demo-assistant'
import { createTestMemory, runAssistantTurn } from '../testing'

let clock = Date.now()
const service = await startSignedInService({ now: () => clock })
const { connectAgent } = await import('../../../src/main/assistant/tools/test-agent')
const attachments = await import('../../../src/main/files/attachments')
const { recordReplyText, recordUserMessage } = await import('../../../src/main/assistant/gates/consent')
afterAll(() => service.end())

/** Holds a conversation. Each message is sent on its tab, `after` seconds after the one before. */
async function talk(storeId: string, lines: [TabId, string, RegExp, { after?: number; file?: string }?][]) {
  const assistant = createDemoAssistant(createTestMemory())
  for (const [tab, words, expected, { after = 0, file } = {}] of lines) {
    clock += after * 1000
    recordUserMessage(storeId, words, true)
    const tools = await connectAgent({ activeStoreId: storeId, gateKey: storeId, tab })
    const files = file
      ? [(await attachments.save({ name: file, data: Buffer.from('-----BEGIN PRIVATE KEY-----\nMIG') })).id]
      : []
    const { reply } = await runAssistantTurn({ words, tab, files, hasStore: true }, assistant, tools)
    recordReplyText(storeId, reply)
    expect(reply, words).toMatch(expected)
  }
}

test('the assistant builds the app, submits it and sends an update only after the merchant confirms each step', async () => {
  await talk(FERN_AND_LOOM, [
    [
      'builds',
      'Build my app',
      /Options: Yes, start the Android build \| .* \| Yes, start the Android \+ iPhone build$/,
    ],
    ['simulator', 'Build the Android app', /You have 14 left this month\. It starts on the Build tab:/],
    ['builds', 'Why did my last build fail?', /^Your iPhone version 1\.4\.0 \(11\) failed: The app icon/],
    ['builds', 'Build the Android app', /Options: Yes, start the Android build \| No, leave it/],
    ['builds', 'yes', /^Your Android app is being built\./],
    // The same button, pressed again.
    ['builds', 'Yes, start the Android build', /^Android version 1\.4\.1 \(13\) is still being built\.$/m],
    ['builds', 'is it done?', /^Android: version 1\.4\.1 \(13\) is being built\./],
    [
      'builds',
      'Build the iPhone app',
      /^Android version 1\.4\.1 \(13\) is still being built\. Your iPhone app can follow/,
    ],
    [
      'deploy',
      'Is my app ready for Google Play?',
      /^Android: version 1\.4\.1 \(13\) can go to Google Play\. Meanwhile version 1\.4\.0 \(12\) is live\./,
      { after: 120 },
    ],
    [
      'deploy',
      'Send the build to Google Play',
      /version 1\.4\.1 \(13\) to the internal test on Google Play\. Shall I\?/,
    ],
    ['deploy', 'yes', /^It is on its way to Google Play\./],
    [
      'deploy',
      'Is my app ready for the store?',
      /^Android: version 1\.4\.1 \(13\) is on its way .* iPhone: version 1\.4\.0 \(12\) is live/,
    ],
    ['updates', 'Send the update', /^New for your customers: .* Shall I send it now\?/],
    ['updates', 'yes', /^Your update is on its way\. /],
    ['updates', 'Yes, send the update to my customers', /^An update is already on its way\./],
    ['updates', 'What will my next update change?', /^Your customers have everything/, { after: 60 }],
  ])
})

test('submits the build that the merchant’s request names, even while a newer one is being built', async () => {
  const submit =
    'I want to submit my Android build v1.4.1 (14) to Google Play. Check what the store still needs from me (credentials, app record, listing) and tell me the next step. Do not send it until I confirm.'
  await talk(FERN_AND_LOOM, [
    ['builds', 'Build the Android app', /Yes, start the Android build/],
    ['builds', 'yes', /^Your Android app is being built\./],
    ['builds', 'Build the Android app', /Yes, start the Android build/, { after: 120 }],
    ['builds', 'yes', /^Your Android app is being built\./],
    ['deploy', submit, /^I would send version 1\.4\.1 \(14\) to the internal test/],
    ['deploy', 'yes', /^It is on its way to Google Play\./],
    ['deploy', submit, /^Google Play has version 1\.4\.1 \(14\) already\./],
  ])
  clock += 120_000
})

test('sets up iPhone signing despite Apple’s certificate limit, and reports a key that Apple rejects', async () => {
  const issuer = 'The Issuer ID is 57246542-96fe-1a63-e053-0824d011072a'
  await talk(FERN_AND_LOOM, [
    ['builds', 'Set up iPhone signing', /^Your signing is good until .* Shall I make a new one\?/],
    ['builds', 'yes', /^Apple is making it/],
    [
      'builds',
      'Is iPhone signing ready?',
      /^Apple allows 3 certificates\. You have 3: .* keep it.* Which one may go.*\n\nOptions: Yes, remove the certificate of Nordlys/,
      { after: 30 },
    ],
    ['simulator', 'Is iPhone signing ready?', /One has to go first\. .*\n\nOptions: Open Build$/],
    ['builds', 'Is iPhone signing ready?', /Which one may go/],
    ['builds', 'yes, jonas berg', /^It is removed, and Apple is making a new one/],
    ['builds', 'Is iPhone signing ready?', /^Your signing is good until/, { after: 30 }],
    ['builds', 'Help me add my App Store Connect key.', /\n\nAttach: Your App Store Connect key/],
    ['builds', issuer, /Shall I save this Apple key\?/, { file: 'AuthKey_ABCDE12345.p8' }],
    ['builds', 'yes', /^Apple accepts your key/],
    ['builds', issuer, /Shall I save this Apple key\?/, { file: 'AuthKey_REVOKED001.p8' }],
    ['builds', 'yes', /^That did not work\. Apple refused this key: it was revoked\./],
  ])
  await talk(HARBOUR_ROAST, [['builds', 'Set up iPhone signing', /^Your app is not set up for the iPhone yet\./]])
})

test.each([
  ['Build my app', 'yes, the android one', /^Your Android app is being built/],
  ['Build my app for both phones', 'no', /./],
  ['Build the Android app', 'yes, thank you', /^Your Android app is being built/],
])('asks only once for confirmation of “%s”, and understands the answer “%s”', async (intent, answer, expected) => {
  await talk(FERN_AND_LOOM, [
    ['builds', intent, /Options: Yes, start the Android (?:\+ iPhone )?build/],
    ['builds', answer, expected],
  ])
  clock += 120_000
})

test('the assistant answers questions about publishing according to the current state of the app', async () => {
  const createFailureRequest = (reason: string, phone = 'iPhone') =>
    `Sending my ${phone} build to the store failed.\n\nWhat went wrong: ${reason}\n\nPlease check it (get_publish_status)`
  const createGuideRequest = (topic: string, facts: string) =>
    `Guide me through "${topic}" step by step: what it means for my store and exactly what I should do next.\n\n(${facts})`

  service.failNext('review', 'An empty page after the cart.')
  await talk(FERN_AND_LOOM, [
    ['deploy', 'Why was my app rejected?', /^No store has refused your app\./],
    ['builds', 'Build the iPhone app', /Shall I start it\?/],
    ['builds', 'yes', /^Your iPhone app is being built\./],
    ['deploy', 'Is my app live yet?', /iPhone: version \S+ \(13\) is on its way to the App Store\./, { after: 110 }],
    ['deploy', 'Is my app live yet?', /iPhone: version \S+ \(13\) was sent to the App Store/, { after: 60 }],
    ['deploy', 'Why was my app rejected?', /^Apple refused version \S+ \(13\): An empty page after/, { after: 400 }],
    [
      'deploy',
      createGuideRequest(
        'Why my Google Play submission failed and what to do',
        'Submission 1 is FAILED. Error: Google Play has no app x yet.',
      ),
      /^This is the reason: Google Play has no app x yet\. Only you can create it/,
    ],
    ['builds', 'Apple says an agreement needs accepting. What do I do?', /^Apple waits for nothing/],
    [
      'deploy',
      createFailureRequest('Apple has no app x yet. Create it once.'),
      /New App[\s\S]* send the build again\.$/,
    ],
    ['deploy', createFailureRequest('The store did not answer.'), /worth another try\.$/],
    ['updates', 'What needs a new build?', /^Nothing/],
  ])
  await fetch(`${service.url}/demo/next/agreement`, { method: 'POST' })
  await talk(FERN_AND_LOOM, [
    ['builds', 'Apple says an agreement needs accepting. What do I do?', /Business and accept it/],
    ['deploy', 'How do I publish on the App Store with my iPhone app?', /Business and accept it/],
  ])
  await talk(HARBOUR_ROAST, [
    ['deploy', 'How do I publish to Google Play?', /^Google Play is not connected yet\./],
    ['builds', 'My Expo account is not connected to my app. What do I do?', /^It is connected/],
    [
      'deploy',
      createGuideRequest('Google Play (Android)', 'Store setup: Google Play not connected'),
      /^Google Play is not connected/,
    ],
    ['deploy', createFailureRequest('Connect Google Play first.', 'Android'), /^Google Play is not connected/],
  ])
})
