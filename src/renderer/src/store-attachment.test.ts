import { expect, test } from 'vitest'
import { failure, success } from '#shared/result'
import { installFakeTessly } from './fake-core/fake-tessly'
import { uploadAttachment } from './store-attachment'

test('rejects a file over 25 MB without trying to save it', async () => {
  const fake = installFakeTessly({ 'attachments:save': () => success({} as never) })
  const video = new File(['film'], 'film.mp4')
  expect((await uploadAttachment(video)).ok).toBe(true)
  Object.defineProperty(video, 'size', { value: 1_100_000_000 })
  expect(await uploadAttachment(video)).toEqual(failure('film.mp4 is over 25 MB.'))
  expect(fake.callsOf('attachments:save')).toHaveLength(1)
})
