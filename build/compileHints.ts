import type { Plugin } from 'vite'

/**
 * Adds a first line to each file that asks the browser to compile its functions during the download. Otherwise a slow phone
 * spends a quarter of the time after a tap on compiling them one by one.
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
