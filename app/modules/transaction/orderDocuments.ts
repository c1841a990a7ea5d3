import { settings } from "@/core/settings";

/** The papers of an order, which our web site draws. */
export const orderDocuments = {
  invoice: "Invoice",
  "invoice-voucher": "Invoice",
  "shipping-label": "Resi",
} as const;
export type OrderDocument = keyof typeof orderDocuments;

/** A number like INV/2024/7 is a path of its own there. */
export function orderDocumentUrl(kind: OrderDocument, number: string): string {
  return `${settings.webUrl}/${kind}/${number.split("/").map(encodeURIComponent).join("/")}`;
}
