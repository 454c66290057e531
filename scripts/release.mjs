import { createHash, createPrivateKey, sign } from 'node:crypto'
import { copyFileSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import { parseArgs } from 'node:util'

// Publishes a packaged archive: puts it into the update site's folder with a signed feed file for its channel.
// TSL_RELEASE_KEY_FILE names the private half of the key that the copies in use were packaged with.

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { site: { type: 'string' }, channel: { type: 'string', default: 'latest' }, notes: { type: 'string' } },
})
const [archive] = positionals
const named = /-(\d+\.\d+\.\d+(?:-[\w.]+)?)-(darwin|linux|win32)-(\w+)\.tar\.gz$/.exec(archive ?? '')
const keyFile = process.env.TSL_RELEASE_KEY_FILE
if (!named || !values.site || !keyFile) {
  console.error(
    'Usage: TSL_RELEASE_KEY_FILE=… npm run release -- <archive> --site <folder> [--channel beta] [--notes …]',
  )
  process.exit(1)
}

const [, version, platform, arch] = named
const bytes = readFileSync(archive)
const release = JSON.stringify({
  channel: values.channel,
  platform,
  arch,
  version,
  file: basename(archive),
  size: bytes.length,
  sha512: createHash('sha512').update(bytes).digest('hex'),
  notes: values.notes ?? null,
})
const signature = sign(null, Buffer.from(release), createPrivateKey(readFileSync(keyFile))).toString('base64')
mkdirSync(values.site, { recursive: true })
copyFileSync(archive, join(values.site, basename(archive)))
writeFileSync(join(values.site, `${values.channel}-${platform}-${arch}.json`), JSON.stringify({ release, signature }))
console.log(`${version} is out on ${values.channel} for ${platform} ${arch}.`)
