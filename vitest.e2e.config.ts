import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'
import { BaseSequencer, type TestSpecification } from 'vitest/node'

/** By default the largest files run first. This small file takes longest, so it would still run when all others have ended. */
class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const isLongest = ({ moduleId }: TestSpecification) => Number(moduleId.endsWith('accessibility.test.ts'))
    return (await super.sort(files)).sort((a, b) => isLongest(b) - isLongest(a))
  }
}

export default defineConfig({
  // Otherwise the test runner would pass its settings on to the builds that it starts.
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
