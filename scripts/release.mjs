import { createHash, createPrivateKey, sign } from 'node:crypto'
import { copyFileSync, existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import { parseArgs } from 'node:util'
import { loadSource } from './build.mjs'
import { checkNode, installPackages } from './install.mjs'

// Publishes a packaged archive: copies it to the update site's folder, and writes a signed feed file for its channel.
// TSL_RELEASE_KEY_FILE is the path of the private key that matches the public key in the installed copies.

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { site: { type: 'string' }, channel: { type: 'string', default: 'latest' }, notes: { type: 'string' } },
})
const [archive] = positionals
const nameMatch = /-(\d+\.\d+\.\d+(?:-[\w.]+)?)-(darwin|linux|win32)-(\w+)\.(?:tar\.gz|zip)$/.exec(archive ?? '')
const keyFile = process.env.TSL_RELEASE_KEY_FILE
if (!nameMatch || !values.site || !keyFile || !['latest', 'beta'].includes(values.channel)) {
  console.error(
    'Usage: TSL_RELEASE_KEY_FILE=… npm run release -- <archive> --site <folder> [--channel beta] [--notes …]',
  )
  process.exit(1)
}

checkNode()
installPackages()
const [, version, platform, arch] = nameMatch
const bytes = readFileSync(archive)
const release = {
  platform,
  arch,
  version,
  file: basename(archive),
  size: bytes.length,
  sha512: createHash('sha512').update(bytes).digest('hex'),
  notes: values.notes ?? null,
}
const key = createPrivateKey(readFileSync(keyFile))
mkdirSync(values.site, { recursive: true })
copyFileSync(archive, join(values.site, release.file))
publish(values.channel)
// Final releases are also published on the beta channel, unless a newer beta is available.
if (values.channel === 'latest' && (await isNewerThanBeta())) publish('beta')

function publish(channel) {
  const releaseJson = JSON.stringify({ channel, ...release })
  const signature = sign(null, Buffer.from(releaseJson), key).toString('base64')
  writeFileSync(getFeedPath(channel), JSON.stringify({ release: releaseJson, signature }))
  console.log(`Published ${version} on the ${channel} channel for ${platform} ${arch}.`)
}

async function isNewerThanBeta() {
  if (!existsSync(getFeedPath('beta'))) return true
  const { compareVersions } = await loadSource('src/shared/versions.ts')
  const beta = JSON.parse(JSON.parse(readFileSync(getFeedPath('beta'), 'utf8')).release)
  return compareVersions(version, beta.version) === 1
}

function getFeedPath(channel) {
  return join(values.site, `${channel}-${platform}-${arch}.json`)
}
