/** The large pictures of the phones' front pages. `boot/frontStage.ts` shows them before the application has loaded. */
export const frontPictures = {
  restaurants: { imageLink: 'background.jpg', width: 400, height: 700 },
  burgers: { imageLink: 'flamesBackground.png', width: 400, height: 300 },
} as const

/** The same few sizes for all screens, so that the image host can keep them. */
export const pictureLength = (length: number): number =>
  Math.ceil((length * Math.min(window.devicePixelRatio || 1, 2)) / 200) * 200
