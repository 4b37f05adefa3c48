/** A file as a data URL. */
export const toBase64 = (file: Blob): Promise<string> =>
  new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = reject
    reader.readAsDataURL(file)
  })

// The middle of the 185-pixel code that the scanner screens draw.
const LOGO = { start: 67.5, size: 50 }

export const addLogoToQRCode = (canvas: HTMLCanvasElement | null | undefined, imageUrl: string): void => {
  if (!canvas) return
  const logo = new Image()
  logo.onload = () => canvas.getContext('2d')?.drawImage(logo, LOGO.start, LOGO.start, LOGO.size, LOGO.size)
  logo.src = imageUrl
}
