import type { InvoiceRequest } from '@/api/invoiceApi'

/** Whether the owner gets the invoice by e-mail, and not on paper */
export const isByMail = ({ ticket_collection_method }: InvoiceRequest) => Number(ticket_collection_method) === 3

/** The pictures of an issued invoice. A list that begins with an empty address holds none. */
export const photosOf = ({ invoice_photo_first: photos }: InvoiceRequest) => (photos?.[0] ? photos : [])

/** Whether it still waits to be issued. Once more, that would take the photos away from one that has been. */
export const isToIssue = ({ invoice_status }: InvoiceRequest) => ![3, 4, 5].includes(Number(invoice_status))

/** Whether it has been issued with these pictures, and not with a colleague's */
export const isIssuedWith = (invoice: InvoiceRequest, photos: string[]) =>
  Number(invoice.invoice_status) === 3 && photosOf(invoice).join() === photos.join()
