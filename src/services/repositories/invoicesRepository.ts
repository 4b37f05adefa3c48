/*
 * Finds, creates and resends the invoices of orders. resendInvoice joins the steps: it looks up
 * the order's invoices, creates one if the list is empty, and then requests that invoice with a
 * flag that makes the backend mail it.
 */
import type { OrderInvoice } from '@/services/contracts'
import { apiClient, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'
import { staff, type Token } from './headers'

const PATH = '/invoices'

interface InvoicedOrder {
  orderId: string
  tenantId: number
}

const findAll = ({ queryData }: { queryData: InvoicedOrder }): Promise<Reply<OrderInvoice[]>> =>
  apiClient.get(PATH, { params: queryData })

const create = async (
  { orderId, tenantId }: InvoicedOrder,
  token: Token,
): Promise<OrderInvoice | undefined> =>
  (await apiClient.post<OrderInvoice>(PATH, { orderId, tenantId }, staff(token)))?.data

/** The bills of the catering orders. */
export const invoicesRepository = Object.freeze({
  findAll,
  findOne: (id: string): Promise<Reply<OrderInvoice>> => apiClient.get(`${PATH}/${segment(id)}`),
  create,
  /** Sends the bill by e-mail, and creates it first if necessary. Returns whether it was sent. */
  async resendInvoice(order: InvoicedOrder, token: Token): Promise<boolean> {
    // With several invoices the first in the list is used; a missing reply counts as an empty
    // list.
    const [written] = (await findAll({ queryData: order }))?.data ?? []
    const invoice = written ?? (await create(order, token))
    if (!invoice) return false
    const address = `${PATH}/${segment(invoice.extId)}`
    const reply = await apiClient.get<{ emailSent?: boolean }>(address, { params: { sendEmail: 1 } })
    // A missing reply, a missing flag or a value like 1 counts as not sent.
    return reply?.data?.emailSent === true
  },
})
