/*
 * Takes feedback in two separate steps: images are checked and described by an upload, and the
 * message is checked field by field and kept in the world. The upload returns name, size, type and
 * hash of each image but doesn't keep the content.
 */
import { createHash } from 'node:crypto'
import type { FeedbackRefusal, FeedbackSubmission, FeedbackUploadRefusal } from '@/services/contracts'
import { bodyOf, refusal, routes, worldOf } from '../http'
import { settingsFor } from '../seed/settings'

const refuseUpload = (errorCode: FeedbackUploadRefusal) => refusal(400, errorCode, { errorCode })

/** The platform's error messages for each field. */
function check(feedback: Partial<FeedbackSubmission>): FeedbackRefusal {
  const { emailAddress, message, phoneNumber, orderNumber } = feedback
  // Each row holds a field, whether it is wrong, and the text for it. A field may have several
  // rows, and their conditions exclude each other: a missing address fails the first row but not
  // the second. Null is accepted for the phone number and the order number, but an absent field is
  // not.
  const reasons: [keyof FeedbackRefusal, boolean, string][] = [
    ['emailAddress', !emailAddress, "'emailAddress' is missing."],
    [
      'emailAddress',
      !!emailAddress && !/^\S+@\S+\.\S+$/.test(emailAddress),
      "'emailAddress' must be valid email.",
    ],
    ['message', !message, 'Message is required!'],
    ['message', (message ?? '').length > 1000, 'Message should have less than 1000 characters!'],
    [
      'phoneNumber',
      phoneNumber !== null && !/^\+\d{8,15}$/.test(String(phoneNumber)),
      "'phoneNumber' must be valid telephone number.",
    ],
    ['orderNumber', orderNumber !== null && typeof orderNumber !== 'string', "'orderNumber' must be a text."],
  ]
  const refused: FeedbackRefusal = {}
  // The list for a field is created at its first error, so an empty object means valid feedback.
  for (const [field, isWrong, text] of reasons) if (isWrong) (refused[field] ??= []).push(text)
  return refused
}

export const feedback = routes()
  .post('/feedback/upload-images', async (c) => {
    const form = await c.req.formData()
    const files = form.getAll('imageFiles').filter((entry): entry is File => entry instanceof File)
    // An absent field becomes 0 and other text NaN, and both are refused below.
    const tenantId = Number(form.get('tenantId'))
    if (!tenantId || files.length === 0) throw refusal(400, 'missing-parts')
    const { feedbackUploadImageAllowedMimeTypes: allowed = [] } = settingsFor(tenantId, '')
    if (files.length > 5) throw refuseUpload('FeedbackUploadImagesMaxLengthExceeded')
    // The limit applies to all images together, in bytes.
    if (files.reduce((sum, { size }) => sum + size, 0) > 22_020_096)
      throw refuseUpload('FeedbackUploadImagesMaxSizeExceeded')
    // A tenant without the setting has an empty list, so every image is refused.
    if (!files.every(({ type }) => allowed.includes(type)))
      throw refuseUpload('FeedbackUploadImagesInvalidMimeType')
    const stored = await Promise.all(
      files.map(async (file) => ({
        filename: file.name,
        size: file.size,
        contentType: file.type,
        sha256: createHash('sha256')
          .update(Buffer.from(await file.arrayBuffer()))
          .digest('hex'),
      })),
    )
    return c.json(stored)
  })
  .post('/feedback', async (c) => {
    const body = await bodyOf<FeedbackSubmission>(c)
    const validationResult = check(body)
    if (Object.keys(validationResult).length > 0) {
      throw refusal(400, 'feedback-is-not-valid', { data: { validationResult } })
    }
    worldOf(c).feedback.push(body as FeedbackSubmission)
    return c.json({})
  })
