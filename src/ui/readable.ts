const channel = (value: string): number => {
  const share = parseInt(value, 16) / 255
  return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4
}

/** Black or white, whichever is more readable on a colour such as "#0f5560". Other notations give undefined. */
export function readableOn(colour: string | undefined): string | undefined {
  const [, red, green, blue] = /^#?([\da-f]{2})([\da-f]{2})([\da-f]{2})$/i.exec(colour ?? '') ?? []
  if (!red || !green || !blue) return undefined
  const luminance = 0.2126 * channel(red) + 0.7152 * channel(green) + 0.0722 * channel(blue)
  return luminance > 0.179 ? '#000' : '#fff'
}
