import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'
import { BaseSequencer, type TestSpecification } from 'vitest/node'

/** The runner begins with the largest files. This small one takes longest, and would run on alone at the end. */
class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const isLongest = ({ moduleId }: TestSpecification) => Number(moduleId.endsWith('accessibility.test.ts'))
    return (await super.sort(files)).sort((a, b) => isLongest(b) - isLongest(a))
  }
}

export default defineConfig({
  // The runner would hand the settings on to the builds that it starts.
  envDir: false,
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  test: {
    include: ['tests/e2e/**/*.test.ts'],
    globalSetup: ['tests/e2e/server.ts'],
    testTimeout: 120_000,
    hookTimeout: 60_000,
    // The runner's one second is too short for a page on a busy machine.
    expect: { poll: { timeout: 15_000 } },
    maxWorkers: 4,
    sequence: { sequencer: LongestFirst },
    retry: 0,
  },
})
