/*
 * Checks the limits for pictures, the names of their types and the translation of a server's
 * refusal into text keys.
 */
import { expect, it } from 'vitest'
import { mostBytes, pictureProblem, typeNames } from './pictures'
import { refusalKeys } from './refusals'

/**
 * A plain object is enough, as only size and type are read, and no megabytes have to be allocated.
 */
const file = (size: number, type = 'image/png') => ({ size, type }) as File
const types = ['image/jpeg', 'image/png']

// Five pictures of a fifth each reach the limit exactly and pass, while one byte more fails.
it.each([
  [Array(5).fill(file(mostBytes / 5)), undefined],
  [[file(mostBytes), file(1)], 'uploadImagesMaxSizeExceeded'],
  [Array(6).fill(file(1)), 'uploadImagesMaxLengthExceeded'],
  [[file(1), file(1, 'image/heic')], 'uploadImagesInvalidMimeTypes'],
])('takes pictures that the server takes', (files, problem) => {
  expect(pictureProblem(files, types)).toBe(problem)
})

it('names the types of pictures as customers know them', () => {
  expect([typeNames(types), typeNames(['image/png'])]).toEqual(['jpg,jpeg,png', 'png'])
})

it('finds the reasons for a refusal, in the order of the form', () => {
  // "constructor" exists on every plain object by inheritance, so it must not pass for a known
  // reason. The message comes first here, yet the email's key must lead.
  const validationResult = {
    message: ['Message is required!', 'constructor'],
    emailAddress: ["'emailAddress' is missing."],
  }
  const failure = (data: object) => ({ response: { data } })
  expect(refusalKeys(failure({ data: { validationResult } }))).toEqual(['missingEmail', 'messageRequired'])
  expect(refusalKeys(failure({ errorCode: 'FeedbackUploadImagesMaxSizeExceeded' }))).toEqual([
    'uploadImagesMaxSizeExceeded',
  ])
  expect(refusalKeys(new Error('offline'))).toEqual([])
})
