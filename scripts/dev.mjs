import { join } from 'node:path'
import { checkNode, installPackages, root } from './install.mjs'

// The window's page reloads while you edit it. The core comes from the build, so restart after changing it.
checkNode()
installPackages()
const { createServer } = await import('vite')
const server = await createServer({ configFile: join(root, 'vite.config.ts'), server: { host: '127.0.0.1' } })
await server.listen()
process.env.TSL_DEV_SERVER = server.resolvedUrls?.local[0]
await import('./start.mjs')
