/*
 * Feeds small invented bundles to the plugin's bundle hook and reads the rewritten code from the
 * same objects.
 */
import { expect, it } from 'vitest'
import { directImports } from './directImports'

/**
 * Vite's type also allows a plain function here, hence the cast to the object form.
 */
const { handler } = directImports().generateBundle as unknown as {
  handler: (options: unknown, bundle: unknown) => void
}

// `t as default,u` becomes `default:all.t,u:all.u`. The other file has code of its own, so its
// import and its preload stay.
it('asks at once for the file that holds a module, and takes the module out of it', () => {
  const files = {
    page: { type: 'chunk', fileName: 'assets/page-1.js', code: 'export{t as default,u}from"./pages-1.js";' },
    other: { type: 'chunk', fileName: 'assets/other-1.js', code: 'var a=1;export{a as default};' },
    start: {
      type: 'chunk',
      fileName: 'assets/start-1.js',
      code: 'deps=["assets/page-1.js","assets/other-1.js"];import(`./page-1.js`);import(`./other-1.js`)',
    },
  }
  handler({}, files)
  expect(files.start.code).toBe(
    'deps=["assets/pages-1.js","assets/other-1.js"];' +
      'import("./pages-1.js").then(all=>({__esModule:true,default:all.t,u:all.u}));import(`./other-1.js`)',
  )
})

// Here the page imports and exports in two statements, which the pattern for passed-on modules
// doesn't match, so no import gets counted.
it('stops the build when the bundler writes its files in a way that is not known here', () => {
  const files = {
    page: {
      type: 'chunk',
      fileName: 'assets/page-1.js',
      code: 'import{t}from"./pages-1.js";export{t as default};',
    },
    start: { type: 'chunk', fileName: 'assets/start-1.js', code: 'import(`./page-1.js`)' },
  }
  expect(() => handler({}, files)).toThrow('found no imports to rewrite')
})
