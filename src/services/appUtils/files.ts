/** A file as a data URL. */
export const toBase64 = (file: Blob): Promise<string> =>
  new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = reject
    reader.readAsDataURL(file)
  })

const LOGO_SIZE = 50

/** Draws the logo in the middle of a QR code. The code needs the highest error correction to stay readable. */
export const addLogoToQRCode = (canvas: HTMLCanvasElement | null | undefined, imageUrl: string): void => {
  if (!canvas) return
  const logo = new Image()
  logo.onload = () => {
    const context = canvas.getContext('2d')
    if (!context) return
    const place = (width: number, height: number) =>
      [(canvas.width - width) / 2, (canvas.height - height) / 2, width, height] as const
    context.fillStyle = '#fff'
    context.fillRect(...place(LOGO_SIZE, LOGO_SIZE))
    const scale = (LOGO_SIZE - 4) / Math.max(logo.width, logo.height, 1)
    context.drawImage(logo, ...place(logo.width * scale, logo.height * scale))
  }
  logo.src = imageUrl
}

/** Downloads a file. */
export function downloadFile(content: BlobPart, fileName: string, type: string): void {
  const address = URL.createObjectURL(new Blob([content], { type }))
  const link = document.createElement('a')
  link.href = address
  link.download = fileName
  link.click()
  // Some browsers read the file after the click.
  setTimeout(() => URL.revokeObjectURL(address), 60_000)
}
