import * as paths from '@mdi/js'
import type { Plugin } from 'vite'

const imported = /import\s*\{([^}]+)\}\s*from\s*['"]@mdi\/js['"];?/

/** Puts icons where they are used. Their package is one module, and all would come with whoever needs the first. */
export const iconPaths = (): Plugin => ({
  name: 'icon-paths',
  apply: 'build',
  transform: {
    filter: { code: '@mdi/js' },
    handler: (code) =>
      code.replace(imported, (_, names: string) =>
        names
          .split(',')
          .map((name) => name.trim())
          .filter(Boolean)
          .map((name) => `const ${name} = ${JSON.stringify(paths[name as keyof typeof paths])};`)
          .join(''),
      ),
  },
})
