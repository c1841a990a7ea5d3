/*
 * Checks which actions the menu of a complaint offers to buyer and seller, and how the status of a
 * return is worded for each of them. The actions depend on the requested solution, a pending
 * change to it, the seller's approval, and how far the fine and the returned goods have come. The
 * labels depend on the status, the viewer's side and the kind of goods.
 */
import { expect, test } from "vitest";
import { ComplainOfficialStore } from "@/modules/transaction/complainOfficialStore.model";
import { ComplaintChargeModel } from "@/modules/transaction/complaintCharge";
import { TransactionModel } from "@/modules/transaction/transaction.model";
import { followUpsOf } from "./followUps";
import { complaintReturnStatusLabel } from "./returnStatus";

const at = "2026-01-02 10:00:00";
/**
 * An approved exchange: the approval takes "change" from the buyer, so only the progress of the
 * return decides whether "cancel" remains.
 */
const exchange = { complainAction: 8, recomplainApprovedAt: at };
/**
 * A fine that is paid and has a receipt number, which a refund needs before the seller can finish
 * it. The row that sets `receiptNumber` to null loses "finish" for that reason alone.
 */
const back = { status: 13, paymentPaidAt: at, receiptNumber: "RT1", isActivePayment: 1 };

// A changed solution outweighs the first one. With action 2 and change 1, the seller gets
// "approve" and not "finish"; with action 1 and change 2, it is the other way round.
test.each([
  // the viewer, is the viewer the buyer?, order, fine → offered actions
  ["a buyer who wants a price reduction", true, { complainAction: 2 }, null, "help change cancel"],
  ["a buyer who wants a refund", true, { complainAction: 1 }, null, "help change"],
  [
    "a buyer who wants a price reduction while a fine is being paid",
    true,
    { complainAction: 2 },
    { isActivePayment: 1 },
    "help change",
  ],
  ["a buyer whose product is back at the seller", true, { complainAction: 1, recomplainApprovedAt: at }, back, "help"],
  // an exchange can be cancelled until the goods are on their way back
  [
    "a buyer who has not sent back the product for an exchange",
    true,
    { ...exchange, complainOfficialStore: ComplainOfficialStore({ status: 17 }) },
    null,
    "help cancel",
  ],
  [
    "a buyer who has sent back the product for an exchange",
    true,
    { ...exchange, complainOfficialStore: ComplainOfficialStore({ status: 18 }) },
    null,
    "help",
  ],
  ["a seller whose buyer wants a refund", false, { complainAction: 1 }, null, "help approve"],
  [
    "a seller whose returned product has no receipt number",
    false,
    { complainAction: 1, recomplainApprovedAt: at },
    { ...back, receiptNumber: null },
    "help",
  ],
  [
    "a seller who has got the product back",
    false,
    { complainAction: 1, recomplainApprovedAt: at },
    back,
    "help finish",
  ],
  ["a seller whose buyer wants a price reduction", false, { complainAction: 2 }, null, "help finish"],
  [
    "a seller whose buyer now wants a refund",
    false,
    { complainAction: 2, complainActionChange: 1 },
    null,
    "help approve",
  ],
  [
    "a seller whose buyer now wants a price reduction",
    false,
    { complainAction: 1, complainActionChange: 2 },
    null,
    "help finish",
  ],
  [
    "a seller who has agreed to a price reduction",
    false,
    { complainAction: 2, complainActionChange: 2, recomplainApprovedAt: at },
    null,
    "help",
  ],
  ["a seller whose buyer has reported a delivery problem", false, { complainAction: 4 }, null, "help"],
])("offers %s the actions $4", (_, isBuyer, order, charge, expected) => {
  // Without a fine, `charge` stays null instead of becoming a model with default values.
  const facts = {
    order: TransactionModel({ id: 1, ...order }),
    charge: charge && ComplaintChargeModel({ id: 2, ...charge }),
  };
  // Joining the names also checks their order, which is that of the keys in `followUpLabels`.
  expect(followUpsOf(facts, isBuyer).join(" ")).toBe(expected);
});

// Status 10 reads differently for the seller, for the buyer of a parcel and for the buyer of a
// game item. At status 11, `hasTradingData` decides between "Akun" and "Item". A null status
// counts as finished.
test.each([
  [10, { isPurchase: false }, "Retur Menunggu Pembayaran Denda"],
  [10, { isPurchase: true }, "Retur Menunggu Seller memberikan alamat"],
  [10, { isPurchase: true, type: "account_item" }, "Retur Menunggu Konfirmasi Seller"],
  [11, { isPurchase: true, type: "account_item", hasTradingData: true }, "Menunggu Retur Akun"],
  [11, { isPurchase: true, type: "account_item" }, "Menunggu Retur Item"],
  [14, { isPurchase: true }, "Retur Pesanan Selesai"],
  [24, { isPurchase: true }, "Selesai"],
  [null, { isPurchase: true }, "Selesai"],
])("with the status %s and %o, the label of a return is '%s'", (status, viewed, label) => {
  expect(complaintReturnStatusLabel(status, viewed)).toBe(label);
});
