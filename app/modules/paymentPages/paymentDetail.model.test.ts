/*
 * Checks that only pending and expired invoices count as unpaid, and which words end the headline
 * for each status.
 */
import { expect, test } from "vitest";
import { isUnpaid, PaymentDetailModel, stateOfPayment } from "./paymentDetail.model";

test.each([
  ["PENDING", true, "sedang kami proses."],
  ["EXPIRED", true, "sudah lewat batas waktu."],
  ["PAID", false, "berhasil!"],
  ["VERIFIED", false, "berhasil!"],
  [null, false, "berhasil!"],
])("for the status %s, an invoice is unpaid: %s, and its payment “%s”", (statusPayment, unpaid, words) => {
  // The other fields are left out, since both functions read nothing but the status.
  const detail = PaymentDetailModel({ statusPayment });
  expect([isUnpaid(detail), stateOfPayment(detail)]).toEqual([unpaid, words]);
});
