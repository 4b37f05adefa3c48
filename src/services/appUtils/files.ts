/** A file as a data URL. */
export const toBase64 = (file: Blob): Promise<string> =>
  new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = reject
    reader.readAsDataURL(file)
  })

const LOGO_SIZE = 50

/** Draws the logo into the middle of a code; codes that stand more than that need the highest error correction. */
export const addLogoToQRCode = (canvas: HTMLCanvasElement | null | undefined, imageUrl: string): void => {
  if (!canvas) return
  const logo = new Image()
  logo.onload = () => {
    const [x, y] = [canvas.width, canvas.height].map((side) => (side - LOGO_SIZE) / 2) as [number, number]
    canvas.getContext('2d')?.drawImage(logo, x, y, LOGO_SIZE, LOGO_SIZE)
  }
  logo.src = imageUrl
}

/** Hands a file to the browser as a download. */
export function downloadFile(content: BlobPart, fileName: string, type: string): void {
  const address = URL.createObjectURL(new Blob([content], { type }))
  const link = document.createElement('a')
  link.href = address
  link.download = fileName
  link.click()
  // Some browsers read it after the click has returned.
  setTimeout(() => URL.revokeObjectURL(address), 60_000)
}
