import { act, cleanup, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { type FakeTessly, installFakeTessly } from '../fake-core/fake-tessly'
import { RemoteImg } from './remote-image'

let fake: FakeTessly
let resolvers: Map<string, (picture: string | null) => void>

beforeEach(() => {
  resolvers = new Map()
  fake = installFakeTessly({
    'images:preview': (url) => new Promise((resolve) => resolvers.set(url, resolve)),
  })
})
afterEach(cleanup)

const respond = (url: string, picture: string | null) => act(async () => resolvers.get(url)?.(picture))
const getSrc = () => screen.queryByRole('img', { name: 'Icon' })?.getAttribute('src')

test('caches a late response for the previous image, but doesn’t show it in place of the new image', async () => {
  const { rerender } = render(<RemoteImg url="https://pictures.example/old" alt="Icon" />)
  rerender(<RemoteImg url="https://pictures.example/new" alt="Icon" />)
  await respond('https://pictures.example/old', 'data:image/png;base64,b2xk')
  expect(getSrc()).toBeUndefined()
  await respond('https://pictures.example/new', 'data:image/png;base64,bmV3')
  expect(getSrc()).toBe('data:image/png;base64,bmV3')

  rerender(<RemoteImg url="https://pictures.example/old" alt="Icon" />)
  expect(getSrc()).toBe('data:image/png;base64,b2xk')
  expect(fake.callsOf('images:preview')).toHaveLength(2)
})

test('shows “Preview unavailable” for a response that isn’t an image, and loads the image again the next time it is shown', async () => {
  const url = 'https://pictures.example/page'
  const { unmount } = render(<RemoteImg url={url} alt="Icon" />)
  await respond(url, 'https://elsewhere.example/icon.png')
  expect(screen.getByText('Preview unavailable').title).toBe(url)
  unmount()
  await act(() => new Promise((resolve) => setTimeout(resolve)))
  render(<RemoteImg url={url} alt="Icon" />)
  expect(screen.getByRole('img', { name: 'Loading…' })).toBeTruthy()
  await respond(url, 'data:image/png;base64,aWNvbg==')
  expect(getSrc()).toBe('data:image/png;base64,aWNvbg==')
})
