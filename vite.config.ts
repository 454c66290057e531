import { fileURLToPath } from 'node:url'
import react from '@vitejs/plugin-react'
import { defineConfig, type Plugin } from 'vite'

/** The page is first painted when its script has run: by then the stored theme and language are in place. */
const paintAfterScript: Plugin = {
  name: 'paint-after-script',
  transformIndexHtml: {
    order: 'post',
    handler: (html) => html.replace('<script type="module" crossorigin', '$& blocking="render"'),
  },
}

export default defineConfig({
  root: fileURLToPath(new URL('src/renderer', import.meta.url)),
  plugins: [react(), paintAfterScript],
  build: { outDir: '../../out/renderer', emptyOutDir: true, target: 'chrome120', assetsInlineLimit: 0 },
})
