import { join } from 'node:path'
import { checkNode, installPackages, root } from './install.mjs'

// Starts the application with live reload for the window's page. After changes to the core, restart it.
checkNode()
installPackages()
const { createServer } = await import('vite')
const server = await createServer({ configFile: join(root, 'vite.config.ts'), server: { host: '127.0.0.1' } })
await server.listen()
process.env.TSL_DEV_SERVER = server.resolvedUrls?.local[0]
await import('./start.mjs')
