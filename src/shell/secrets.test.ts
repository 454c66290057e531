import { expect, test } from 'vitest'
import { createSecretBox } from './secrets'

test('decrypts a secret after a restart, but rejects modified data', async () => {
  const sealed = await createSecretBox('Tessaly-AI trial').seal('a päss word')
  expect(Buffer.from(sealed).toString('latin1')).not.toContain('word')
  const reopened = createSecretBox('Tessaly-AI trial')
  expect(await reopened.available()).toBe(true)
  expect(await reopened.unseal(sealed)).toBe('a päss word')
  sealed.set([(sealed.at(-1) ?? 0) ^ 1], sealed.length - 1)
  await expect(reopened.unseal(sealed)).rejects.toThrow()
})
