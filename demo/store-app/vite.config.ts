import { fileURLToPath } from 'node:url'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'

export default defineConfig({
  root: fileURLToPath(new URL('.', import.meta.url)),
  // The app is served under a path that can be configured, so its URLs are relative.
  base: './',
  plugins: [react()],
  build: {
    outDir: '../../out/store-app',
    emptyOutDir: true,
    target: 'chrome120',
    assetsInlineLimit: 0,
    // The app is loaded from this computer, so its size doesn't matter.
    chunkSizeWarningLimit: 1_000,
  },
})
