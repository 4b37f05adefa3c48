// All checks, in the order in which they fail fastest.
import { spawn } from 'node:child_process'
import { mkdirSync, readFileSync, rmSync } from 'node:fs'
import path from 'node:path'
import { ensurePackages, ensureTestBrowsers, root } from './setup.mjs'

// The steps below run programs from node_modules/.bin, so the packages have to be there before the
// first stage starts.
ensurePackages()
await ensureTestBrowsers()

const reports = path.join(root, '.cache/test-reports')
// Reports of an earlier run are deleted first. Otherwise totals() would count old results for a
// test step that this run never reached.
rmSync(reports, { recursive: true, force: true })
mkdirSync(reports, { recursive: true })

const bin = (name) => path.join(root, 'node_modules/.bin', name)
const report = (name) => [
  '--reporter=default',
  '--reporter=json',
  `--outputFile.json=${path.join(reports, name)}.json`,
]

/** Steps of one stage run side by side: the first two keep only one core busy each. */
const stages = [
  [
    ['Type check', bin('vue-tsc'), ['--noEmit', '-p', 'tsconfig.json']],
    ['Lint', bin('eslint'), ['.', '--quiet']],
  ],
  [['Unit tests', bin('vitest'), ['run', ...report('unit')]]],
  [['Production build', bin('vite'), ['build', '--mode', 'sandbox', '--logLevel', 'warn']]],
  [['Browser tests', bin('vitest'), ['run', '--config', 'vitest.e2e.config.ts', ...report('browser')]]],
]

/**
 * Adds up the JSON reports that the two vitest steps write. A missing or unreadable report adds
 * nothing, so a run that stops at the type check ends with "0 passed, 0 failed".
 */
const totals = () => {
  let passed = 0
  let failed = 0
  for (const name of ['unit', 'browser']) {
    try {
      const { numPassedTests, numFailedTests } = JSON.parse(
        readFileSync(path.join(reports, `${name}.json`), 'utf8'),
      )
      passed += numPassedTests
      failed += numFailedTests
    } catch {
      // This step did not run.
    }
  }
  return `${passed} passed, ${failed} failed`
}

/**
 * Runs one step and resolves to whether it exited with 0. A failing step resolves to false; the
 * promise rejects when the process reports an error, such as a program that can't be started.
 */
const isGood = ([title, command, args]) =>
  new Promise((resolve, reject) => {
    const started = Date.now()
    console.log(`\n── ${title}`)
    // On Windows the entries in .bin are command scripts, which need a shell to run.
    const step = spawn(command, args, { cwd: root, stdio: 'inherit', shell: process.platform === 'win32' })
    step.on('error', reject)
    step.on('close', (status) => {
      const seconds = ((Date.now() - started) / 1000).toFixed(0)
      console.log(`   ${title}: ${status === 0 ? 'good' : 'FAILED'}, ${seconds} s`)
      resolve(status === 0)
    })
  })

for (const stage of stages) {
  // Waits for all steps of the stage, so a failed type check still lets the linter finish its
  // output. Later stages are then skipped.
  const results = await Promise.all(stage.map(isGood))
  if (!results.every(Boolean)) {
    console.log(totals())
    process.exit(1)
  }
}
console.log(`\n${totals()}`)
