/*
 * Checks resendInvoice against a mocked client, first for an order without an invoice and then for
 * one that has an invoice.
 */
import { expect, it, vi } from 'vitest'
import { invoicesRepository } from './invoicesRepository'

/**
 * vi.mock is moved above the imports, so the mocks it uses have to be created in vi.hoisted.
 */
const { get, post } = vi.hoisted(() => ({ get: vi.fn(), post: vi.fn() }))
vi.mock('@/services/http', () => ({ apiClient: { get, post } }))

it('sends an invoice again, and writes it first where the order has none', async () => {
  const order = { orderId: '7', tenantId: 2 }
  // The first get finds no invoices; later ones report a sent e-mail.
  get.mockResolvedValueOnce({ data: [] }).mockResolvedValue({ data: { emailSent: true } })
  post.mockResolvedValue({ data: { extId: 'new/1' } })
  expect(await invoicesRepository.resendInvoice(order, 'jwt')).toBe(true)
  expect(post).toHaveBeenCalledWith('/invoices', order, { headers: { Authorization: 'jwt' } })
  expect(get).toHaveBeenLastCalledWith('/invoices/new%2F1', { params: { sendEmail: 1 } })

  get.mockResolvedValueOnce({ data: [{ extId: 'old' }] })
  await invoicesRepository.resendInvoice(order, 'jwt')
  expect(get).toHaveBeenLastCalledWith('/invoices/old', { params: { sendEmail: 1 } })
  expect(post).toHaveBeenCalledTimes(1)
})
