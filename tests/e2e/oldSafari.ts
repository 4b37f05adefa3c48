import type { BrowserContext } from 'playwright-core'

/** Built-ins that Safari 15.4 lacks, by the object that has them. */
const builtIns = {
  globalThis: 'Iterator OffscreenCanvas CompressionStream requestIdleCallback cancelIdleCallback scheduler',
  'Array.prototype': 'toSorted toReversed toSpliced with',
  Array: 'fromAsync',
  Object: 'groupBy',
  Map: 'groupBy',
  'Map.prototype': 'getOrInsert getOrInsertComputed',
  'Set.prototype': 'union intersection difference symmetricDifference isSubsetOf isSupersetOf isDisjointFrom',
  'String.prototype': 'isWellFormed toWellFormed',
  'Iterator.prototype': 'map filter flatMap find some every reduce forEach take drop toArray',
  Promise: 'withResolvers try',
  RegExp: 'escape',
  Error: 'captureStackTrace isError',
  AbortSignal: 'timeout any',
  URL: 'canParse parse',
  'URLSearchParams.prototype': 'size',
  Response: 'json',
  'Navigator.prototype': 'permissions wakeLock userActivation connection',
  'Document.prototype': 'startViewTransition',
  'Element.prototype': 'checkVisibility currentCSSZoom',
  'HTMLElement.prototype': 'inert popover showPopover',
  'HTMLFormElement.prototype': 'requestSubmit',
  'HTMLInputElement.prototype': 'showPicker',
}

function forget(names: Record<string, string>) {
  const ownerAt = (path: string) => path.split('.').reduce<object>(Reflect.get, globalThis)
  const owners = Object.entries(names).map(([path, members]) => [ownerAt(path), members] as const)
  for (const [owner, members] of owners)
    for (const member of members.split(' ')) Reflect.deleteProperty(owner, member)
}

/** CSS features that Safari 15.4 lacks. They are renamed, so that Chromium ignores them too. */
const newerStyles =
  /@container|container-type|color-mix|content-visibility|text-wrap|user-invalid|(?<=\d)(cqi|lh)\b/g

/** Removes features from Chromium that Safari 15.4 lacks. Safari's own bugs don't appear. */
export async function actAsOldSafari(context: BrowserContext) {
  await context.addInitScript(forget, builtIns)
  await context.route('**/assets/*.css', async (route) => {
    // The page may be left while its styles are loading.
    const styles = await route
      .fetch()
      .then((answer) => answer.text())
      .catch(() => '')
    await route.fulfill({ contentType: 'text/css', body: styles.replace(newerStyles, '$&-unknown') })
  })
}
