import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto'
import type { SecretBox } from './desktop'

const ACCOUNT = 'secrets'
const NONCE_BYTES = 12
const TAG_BYTES = 16

/** Creates a `SecretBox`. The system's keychain only stores the key, so the encrypted data can be stored in a file. */
export function createSecretBox(productName: string): SecretBox {
  let key: Promise<Buffer> | null = null

  /** Reads the key on first use, not earlier: the keychain may prompt the merchant for a password. */
  function getKey(): Promise<Buffer> {
    key ??= readKey(productName).catch((error) => {
      key = null
      throw new Error(`The system's keychain is not available: ${error.message}`)
    })
    return key
  }

  return {
    available: () =>
      getKey().then(
        () => true,
        () => false,
      ),
    async seal(text) {
      const nonce = randomBytes(NONCE_BYTES)
      const cipher = createCipheriv('aes-256-gcm', await getKey(), nonce)
      const ciphertext = Buffer.concat([cipher.update(text, 'utf8'), cipher.final()])
      return Buffer.concat([nonce, cipher.getAuthTag(), ciphertext])
    },
    async unseal(bytes) {
      const sealed = Buffer.from(bytes)
      const decipher = createDecipheriv('aes-256-gcm', await getKey(), sealed.subarray(0, NONCE_BYTES), {
        authTagLength: TAG_BYTES,
      })
      decipher.setAuthTag(sealed.subarray(NONCE_BYTES, NONCE_BYTES + TAG_BYTES))
      const text = decipher.update(sealed.subarray(NONCE_BYTES + TAG_BYTES), undefined, 'utf8')
      return text + decipher.final('utf8')
    },
  }
}

async function readKey(service: string): Promise<Buffer> {
  // Use the Secret Service on Linux. The alternative, the kernel's keyring, loses the key when the computer restarts.
  const { AsyncEntry } = await import('@napi-rs/keyring')
  const entry = new AsyncEntry(service, ACCOUNT, { linux: { store: 'secret-service' } })
  const savedKey = await entry.getPassword()
  if (savedKey) return Buffer.from(savedKey, 'base64')
  const newKey = randomBytes(32)
  await entry.setPassword(newKey.toString('base64'))
  return newKey
}
