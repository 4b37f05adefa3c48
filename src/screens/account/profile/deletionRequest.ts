import { brandPages } from '@/config/env'
import { decodeJwtPayload } from '@/services/idp'

const form = '100000000001'

/** The address of the retail group's form for privacy requests, filled in with the customer's name and e-mail. */
export function deletionRequestAddress(idpToken: string | null | undefined): string {
  const { given_name: firstName = '', email = '' } = decodeJwtPayload(idpToken)
  const address = new URL(`${brandPages.privacyRequests}/hc/da/requests/new`)
  address.search = new URLSearchParams({
    ticket_form_id: form,
    firstName,
    email,
    format: '"gdpr_delete_zeffan."',
  }).toString()
  return address.href
}
