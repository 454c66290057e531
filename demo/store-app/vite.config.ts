import { fileURLToPath } from 'node:url'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'

export default defineConfig({
  root: fileURLToPath(new URL('.', import.meta.url)),
  // The app lies below an address that is a setting, so it finds its files from its own page.
  base: './',
  plugins: [react()],
  build: {
    outDir: '../../out/store-app',
    emptyOutDir: true,
    target: 'chrome120',
    assetsInlineLimit: 0,
    // It comes from this computer, in one piece.
    chunkSizeWarningLimit: 1_000,
  },
})
