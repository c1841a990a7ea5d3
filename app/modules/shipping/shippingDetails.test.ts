/*
 * Checks what the buyer and the seller see of a recipient, an address and a parcel number,
 * depending on the courier and the status. The tests build their orders from `sent`, one entry of
 * `couriers` and their own changes, where later fields replace earlier ones.
 */
import { expect, test } from "vitest";
import { TransactionModel } from "@/modules/transaction/transaction.model";
import { addressLines, parcelNumber, recipientLines } from "./shippingDetails";

const sent = {
  id: 7,
  name: "Budi Santoso Wijaya",
  phone: "0812",
  address: "Jalan Melati Raya Nomor 5",
  addressProvince: "Coblong, Kota Bandung, Jawa Barat",
  receiptNumber: "JN1",
  bookingCode: "AN-7",
};
/**
 * `unknown` has the courier of `booked` but no `isKiriminAja`, to check that the missing field
 * hides as much as a 1 does.
 */
const couriers = {
  regular: { courierCode: "jne:reg", isKiriminAja: 0 },
  sameDay: { courierCode: "gosend:instant", isKiriminAja: 0 },
  booked: { courierCode: "anteraja:reg", isKiriminAja: 1 },
  unknown: { courierCode: "anteraja:reg" },
};
const order = (kind: keyof typeof couriers, changes = {}) =>
  TransactionModel({ ...sent, ...couriers[kind], ...changes });

// In a booked order, the name is masked for the seller only, but the street for both sides. Up to
// four letters of a word stay, and at least the last is hidden: "Budi" becomes "Bud*" and
// "Santoso" becomes "Sant***". The street also ends after three words. For a same-day courier it
// is left out.
test.each([
  [
    "regular",
    "Budi Santoso / 0812",
    "Budi Santoso / 0812",
    "Jalan Melati Raya Nomor 5 / Coblong, Kota Bandung, Jawa Barat",
  ],
  ["sameDay", "Bud*", "Budi Santoso Wijaya", "Coblong, Kota Bandung, Jawa Barat"],
  ["booked", "Bud* Sant*** Wija**", "Budi Santoso Wijaya", "Jala* Mela** Ray* / Coblong, Kota Bandung, Jawa Barat"],
  ["unknown", "Bud* Sant*** Wija**", "Budi Santoso Wijaya", "Jala* Mela** Ray* / Coblong, Kota Bandung, Jawa Barat"],
] as const)(
  "for the courier type %s, the seller sees the recipient as %s, the buyer sees %s, and both see the address as %s",
  (kind, seller, buyer, address) => {
    expect(recipientLines(order(kind), false).join(" / ")).toBe(seller);
    expect(recipientLines(order(kind), true).join(" / ")).toBe(buyer);
    expect(addressLines(order(kind)).join(" / ")).toBe(address);
  },
);

test("shows a dash for missing data", () => {
  // The dash for the phone number shares a line with the name, while a missing name leaves a
  // single dash.
  expect(recipientLines(order("regular", { name: "Budi", phone: null }), true)).toEqual(["Budi -"]);
  expect(recipientLines(order("booked", { name: null }), false)).toEqual(["-"]);
  expect(addressLines(order("booked", { address: null, addressProvince: null }))).toEqual(["-", "-"]);
});

// The orders have both numbers, so each row shows which one is chosen. The booking code appears
// only for the seller, at status 4 and with a booked courier; at status 5 the receipt number takes
// its place.
test.each([
  [
    "shows the booking code to a seller who waits for the booked courier",
    4,
    "booked",
    false,
    { isBooking: true, text: "AN-7" },
  ],
  ["shows no number to the buyer before the booked courier has come", 4, "booked", true, null],
  ["shows the receipt number of a parcel on its way", 5, "booked", false, { isBooking: false, text: "JN1" }],
  [
    "shows the receipt number to a seller who waits for a same-day courier",
    4,
    "sameDay",
    false,
    { isBooking: false, text: "JN1" },
  ],
  ["shows no number for a cancelled order", 9, "regular", false, null],
] as const)("%s", (_, statusTransaction, kind, isPurchase, number) =>
  expect(parcelNumber(order(kind, { statusTransaction }), isPurchase)).toEqual(number),
);
