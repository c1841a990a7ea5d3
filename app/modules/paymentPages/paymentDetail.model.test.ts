import { expect, test } from "vitest";
import { isUnpaid, PaymentDetailModel } from "./paymentDetail.model";

test("counts an invoice as unpaid only if its payment is pending or has expired", () => {
  const unpaid = ["PENDING", "EXPIRED", "PAID", "VERIFIED", null].filter((statusPayment) =>
    isUnpaid(PaymentDetailModel({ statusPayment })),
  );
  expect(unpaid).toEqual(["PENDING", "EXPIRED"]);
});
