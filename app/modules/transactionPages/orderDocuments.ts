import { settings } from "@/core/settings";

/** The documents of an order, with their titles. Our web site creates them. */
export const orderDocuments = {
  invoice: "Invoice",
  "invoice-voucher": "Invoice",
  "shipping-label": "Resi",
} as const;
export type OrderDocument = keyof typeof orderDocuments;

/**
 * The address of a document on our web site. The slashes in a number such as INV/2024/7 stay slashes in the address.
 */
export function orderDocumentUrl(kind: OrderDocument, number: string): string {
  return `${settings.webUrl}/${kind}/${number.split("/").map(encodeURIComponent).join("/")}`;
}
