/*
 * Checks how user agents and host names are turned into browser, platform, phone and environment
 * facts, using shortened but typical strings.
 */
import { expect, it } from 'vitest'
import { browserInfoOf, isPhoneAgent, platformVersionOf } from './clientFacts'
import { environmentOfHost } from './environmentName'

const windows = 'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 (KHTML, like Gecko)'
const android =
  'Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/126.0.0.0'

// In the Opera case "Chrome/113" matches first, and "OPR/99" then replaces both name and version.
// Safari first yields 605, which "Version/16" overrides. An agent without a known name falls back
// to `appName` and `appVersion`.
it.each([
  [`${windows} Chrome/113.0.0.0 Safari/537.36 OPR/99.0.0.0`, 'Opera', '99'],
  [`${windows} Chrome/113.0.0.0 Safari/537.36 Edg/113.0`, 'Chrome', '113'],
  ['Mozilla/5.0 (Macintosh) AppleWebKit/605.1.15 Version/16.0 Safari/605.1.15', 'Safari', '16'],
  ['Mozilla/5.0 (Windows NT 10.0; Trident/7.0; rv:11.0) like Gecko', 'IE', '11'],
  ['Something else', 'Netscape', '5.0'],
])('reads the browser from %s', (userAgent, name, version) => {
  expect(browserInfoOf({ userAgent, appName: 'Netscape', appVersion: '5.0' })).toEqual({ name, version })
})

// Splitting "Windows NT 10.0; Win64; x64" at semicolons leaves the blank before "Win64".
// "Macintosh" has no second part, hence undefined.
it('reads the platform’s version as the statistics know it, blank included', () => {
  expect(platformVersionOf(windows)).toBe(' Win64')
  expect(platformVersionOf('Mozilla/5.0 (Macintosh) x')).toBeUndefined()
})

// The same Android device counts as a phone only when "Mobile" follows.
it.each([
  [`${android} Mobile Safari/537.36`, true],
  ['Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X)', true],
  [`${android} Safari/537.36`, false],
  ['Mozilla/5.0 (iPad; CPU OS 17_5 like Mac OS X)', false],
  [windows, false],
])('takes %s for a phone: %s', (agent, isPhone) => {
  expect(isPhoneAgent(agent)).toBe(isPhone)
})

// A prefix outside the known list, such as "b", ends up as p-env.
it.each([
  ['localhost', 'a-env'],
  ['http://localhost:5173', 'a-env'],
  ['https://q-shop.example.com', 'q-env'],
  ['d1-shop.example.com', 'd1-env'],
  ['b-shop.example.com', 'p-env'],
  ['shop.example.com', 'p-env'],
])('names the environment of %s', (host, name) => {
  expect(environmentOfHost(host)).toBe(name)
})
