import { expect, test } from 'vitest'
import { checkDeadBlockKeys, checkDeadDesignKeys } from './retired-keys'

test('rejects a setting only for the block types that don’t use it', () => {
  expect(() => checkDeadBlockKeys('HandpickedProducts', { title: 'x', cardStyle: '' })).toThrow(
    'The app does not use "cardStyle" on a HandpickedProducts yet, so nothing would change on the phone: cards follow the app-wide card design (set_cards layout). Tell the merchant plainly if that is what they asked for.',
  )
  checkDeadBlockKeys('HandpickedProducts', { title: 'x', constructor: 1 })
  checkDeadBlockKeys('HandpickedProducts', ['cardStyle'])
  checkDeadBlockKeys('ProductGrid', { cardStyle: 'bold' })
  checkDeadBlockKeys('constructor', { name: 'x' })
})

test('a * in the path of an unsupported setting matches exactly one key', () => {
  const dead = { 'pages.*.padding': 'pages have no padding of their own' }
  expect(() => checkDeadDesignKeys('pages.home', { padding: 4 }, dead)).toThrow(
    'The app does not use design.pages.home.padding yet',
  )
  checkDeadDesignKeys('pages', { home: { padding: 4 } }, dead)
  checkDeadDesignKeys('pages.home.top', { padding: 4 }, dead)
  checkDeadDesignKeys('cards', { layout: 'x' })
})
