import { mergeConfig } from 'vite'
import client from '../../vite.config.ts'
import { staffPages } from './startPage.ts'

/** The production build with the staff's pages in it; the browser tests visit them there. */
export default mergeConfig(client, {
  plugins: [staffPages()],
  build: { outDir: 'node_modules/.cache/staff-pages', emptyOutDir: true },
})
