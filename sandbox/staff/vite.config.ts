import { mergeConfig } from 'vite'
import client from '../../vite.config.ts'
import { staffPages } from './startPage.ts'

/** The production build with the staff's pages in it; the browser tests visit them there. */
export default mergeConfig(client, {
  // The origins that may frame the client. A build for the sandbox has no other settings.
  define: {
    'import.meta.env.VITE_BACK_OFFICE_ORIGIN': JSON.stringify(process.env.BACK_OFFICE_ORIGIN ?? ''),
    'import.meta.env.VITE_LOYALTY_ORIGIN': JSON.stringify(process.env.LOYALTY_ORIGIN ?? ''),
  },
  plugins: [staffPages()],
  build: { outDir: 'node_modules/.cache/staff-pages', emptyOutDir: true },
})
