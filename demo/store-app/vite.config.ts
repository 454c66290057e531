import { fileURLToPath } from 'node:url'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'

export default defineConfig({
  root: fileURLToPath(new URL('.', import.meta.url)),
  // URLs are relative, since the app is served under a configurable path.
  base: './',
  plugins: [react()],
  build: {
    outDir: '../../out/store-app',
    emptyOutDir: true,
    target: 'chrome120',
    assetsInlineLimit: 0,
    // Allows large files without a warning, since the app is loaded from the same computer.
    chunkSizeWarningLimit: 1_000,
  },
})
