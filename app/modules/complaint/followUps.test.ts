import { expect, test } from "vitest";
import { ComplainOfficialStore } from "../transaction/complainOfficialStore.model";
import { TransactionModel } from "../transaction/transaction.model";
import { ComplaintChargeModel } from "./complaint.model";
import { followUpsOf } from "./followUps";
import { complaintReturnStatusLabel } from "./returnStatus";

const at = "2026-01-02 10:00:00";
const exchange = { complainAction: 8, recomplainApprovedAt: at };
const back = { status: 13, paymentPaidAt: at, receiptNumber: "RT1", isActivePayment: 1 };

test.each([
  // is the viewer the buyer?, order, fine → offered actions
  [true, { complainAction: 2 }, null, "help change cancel"],
  [true, { complainAction: 1 }, null, "help change"],
  [true, { complainAction: 2 }, { isActivePayment: 1 }, "help change"],
  [true, { complainAction: 1, recomplainApprovedAt: at }, back, "help"],
  // an exchange can be cancelled until the goods are on their way back
  [true, { ...exchange, complainOfficialStore: ComplainOfficialStore({ status: 17 }) }, null, "help cancel"],
  [true, { ...exchange, complainOfficialStore: ComplainOfficialStore({ status: 18 }) }, null, "help"],
  [false, { complainAction: 1 }, null, "help approve"],
  [false, { complainAction: 1, recomplainApprovedAt: at }, { ...back, receiptNumber: null }, "help"],
  [false, { complainAction: 1, recomplainApprovedAt: at }, back, "help finish"],
  [false, { complainAction: 2 }, null, "help finish"],
  [false, { complainAction: 2, complainActionChange: 1 }, null, "help approve"],
  [false, { complainAction: 1, complainActionChange: 2 }, null, "help finish"],
  [false, { complainAction: 2, complainActionChange: 2, recomplainApprovedAt: at }, null, "help"],
  [false, { complainAction: 4 }, null, "help"],
])("offers the possible actions (buyer: %s, order: %o, fine: %o)", (isBuyer, order, charge, expected) => {
  const facts = {
    order: TransactionModel({ id: 1, ...order }),
    charge: charge && ComplaintChargeModel({ id: 2, ...charge }),
  };
  expect(followUpsOf(facts, isBuyer).join(" ")).toBe(expected);
});

test.each([
  [10, { isPurchase: false }, "Retur Menunggu Pembayaran Denda"],
  [10, { isPurchase: true }, "Retur Menunggu Seller memberikan alamat"],
  [10, { isPurchase: true, type: "account_item" }, "Retur Menunggu Konfirmasi Seller"],
  [11, { isPurchase: true, type: "account_item", hasTradingData: true }, "Menunggu Retur Akun"],
  [11, { isPurchase: true, type: "account_item" }, "Menunggu Retur Item"],
  [14, { isPurchase: true }, "Retur Pesanan Selesai"],
  [24, { isPurchase: true }, "Selesai"],
  [null, { isPurchase: true }, "Selesai"],
])("labels a return with the status %s, viewed as %o: %s", (status, viewed, label) => {
  expect(complaintReturnStatusLabel(status, viewed)).toBe(label);
});
