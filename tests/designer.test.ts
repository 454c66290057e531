import { afterAll, beforeAll, expect, test } from 'vitest'
import type { DesignDocument } from '#shared/theme'
import { FERN_AND_LOOM } from '../demo/service/stores'
import { type Application, startApplication } from './support/application'
import { eventually } from './support/eventually'

let app: Application

beforeAll(async () => {
  app = await startApplication()
  await app.signIn()
})
afterAll(() => app.end())

async function getSections() {
  const { blocks } = (await app.run(
    `tessly.design.get('${FERN_AND_LOOM}').then(({ value }) => value)`,
  )) as DesignDocument
  return blocks
}

/** Types a text with pauses between the words, in which the Designer saves the text so far. */
const typeSlowly = (text: string) =>
  app.run(`(async () => {
    for (const letter of ${JSON.stringify(text)}) {
      document.execCommand('insertText', false, letter)
      await new Promise((resolve) => setTimeout(resolve, letter === ' ' ? 650 : 40))
    }
  })()`)

test('renames, hides and moves a section tapped in the preview, and keeps the changes after a restart', async () => {
  await app.click('Designer')
  await app.sees('Your home screen, top to bottom')
  const initialSections = await getSections()
  const index = initialSections.findIndex(({ type }) => type === 'ProductCarousel')
  const { id } = initialSections[index] as { id: string }
  const selector = `[data-testid="tsl-block-${id}"]`
  await eventually(async () =>
    expect(await app.runInPhone(`document.querySelector('${selector}') !== null`)).toBe(true),
  )
  // A tap on a product would also open it.
  await app.tapInPhone(`${selector} h2`)

  const title = 'Fresh from the small workshops of our friends'
  await app.type('Title', ' ')
  await typeSlowly(title)
  await eventually(async () =>
    expect(await app.runInPhone(`document.querySelector('${selector}').innerText`)).toContain(title),
  )
  await app.click('Hide this section')
  await app.click('Back to sections')
  // “Back to sections” focuses the section's row. The handle for moving it is one Tab stop earlier.
  await app.run("document.activeElement.closest('li').querySelector('button').focus()")
  await app.press('ArrowUp')
  await eventually(async () => expect((await getSections())[index - 1]).toMatchObject({ id, visible: false }))

  await app.press('Tab')
  await app.press('Enter')
  await app.type('Title', 'Typed last')
  await app.restart()
  await app.click('Continue')
  await app.sees('Your home screen, top to bottom')
  expect((await getSections())[index - 1]).toMatchObject({ id, visible: false, data: { title: 'Typed last' } })
})

test('the preview scrolls to the section being edited and highlights it', async () => {
  const { id } = (await getSections()).find(({ type }) => type === 'Testimonials') as { id: string }
  const getTopScript = `Math.round(document.querySelector('[data-testid="tsl-block-${id}"]').getBoundingClientRect().top)`
  await eventually(async () => expect(await app.runInPhone(getTopScript)).toBeGreaterThan(844))
  await app.click('Kind words')
  // Observe the page, because the light is shown so briefly that a busy computer could miss it when polling.
  await app.run(`new MutationObserver(async () => {
    const highlight = document.querySelector('[data-phase=working] > div')
    if (!highlight) return
    const top = Math.round(parseFloat(highlight.style.top))
    const sectionTop = await tesslyGuests.run(document.querySelector('iframe').name, ${JSON.stringify(getTopScript)})
    window.wasLit ||= top === sectionTop && sectionTop < 844
  }).observe(document.body, { subtree: true, childList: true, attributes: true })`)
  await app.type('Title', 'Kinder words')
  await eventually(async () => expect(await app.run('window.wasLit')).toBe(true))
})
