import type { Plugin } from 'vite'

export const staffCookie = 'sandbox-staff'

/** The client's own start page, which starts the client together with the staff's pages. */
export const addStaffPages = (html: string): string =>
  html.replace('src="/src/main.ts"', 'src="/sandbox/staff/main.ts"')

/** Adds the staff's pages to a build for the browser tests. The hosted build never includes them. */
export const staffPages = (): Plugin => ({
  name: 'sandbox-staff-pages',
  transformIndexHtml: { order: 'pre', handler: addStaffPages },
})
