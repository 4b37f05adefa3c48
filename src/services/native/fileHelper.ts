/*
 * Puts a PDF into the native app's cache and has another app show it. `showPdfInApp` writes first,
 * because only the write gives the address that is then opened; a failure in either step is logged
 * and thrown again for the caller.
 */
import { logEvent } from '@/providers/LoggerProvider'
import { toBase64 } from '@/services/appUtils/files'
import { mask } from '@/services/mask'
import { nativeShell } from '.'

export const FILE_MIME_TYPES = Object.freeze({ pdf: 'application/pdf' })

/** Stores a file in the native app's cache, because the app can't download files like a browser. */
export const MobileAppFileSystemHelper = (folder: string, fileName: string, data: Blob) => {
  // Writing and removing share this path, so a helper built with the same folder and name reaches
  // the same file.
  const path = `${folder}/${fileName}`
  return {
    writeFile: async (): Promise<string | undefined> => nativeShell.files.write(path, await toBase64(data)),
    removeFile: (): Promise<void> => nativeShell.files.remove(path),
    openFile: (uri: string, mimeType: string): Promise<boolean> => nativeShell.files.open(uri, mimeType),
  }
}

/** Shows a PDF in the device's own viewer. */
export async function showPdfInApp(
  { folder, fileName, data }: { folder: string; fileName: string; data: Blob },
  eventName: string,
): Promise<void> {
  try {
    const file = MobileAppFileSystemHelper(folder, fileName, data)
    const uri = await file.writeFile()
    // No address comes back in browsers or when the shell lacks the file plugin.
    if (!uri) throw new Error(`Unknown error during write of the file: ${fileName} result`)
    if (!(await file.openFile(uri, FILE_MIME_TYPES.pdf))) throw new Error('No app opens the file')
  } catch (e) {
    // Not awaited, and its own rejection is swallowed, so that logging neither delays nor replaces
    // the original error.
    logEvent({
      message: 'Pdf download mobile app error.',
      eventName,
      eventCategory: 'MobileAppPdfDownload',
      eventDomain: 'MobileApp',
      data: { e: mask(e) },
    }).catch(() => undefined)
    throw e
  }
}
