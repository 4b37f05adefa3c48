import type { Plugin } from 'vite'

/**
 * Browsers compile a file's functions while it is still on its way, where its first line asks for that: a slow phone
 * would spend a quarter of the time after a tap on compiling them one by one.
 */
export const compileHints = (): Plugin => ({
  name: 'compile-hints',
  apply: 'build',
  enforce: 'post',
  generateBundle: {
    order: 'post',
    handler(_options, files) {
      for (const file of Object.values(files)) {
        if (file.type === 'chunk') file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
      }
    },
  },
})
