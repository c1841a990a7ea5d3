/*
 * Compares a cart of two goods, as the buyer last saw it, with a present cart, and expects the
 * exact text. The table goes from no change, through single and combined changes, to more changes
 * than one notice describes.
 */
import { expect, test } from "vitest";
import { noticeOfChange } from "./noticeOfChange";

const cards = { id: 1, name: "Kartu", price: 10_000, qty: 1 };
/**
 * The null quantity is the same in both carts of each row, so it doesn't count as a change.
 */
const comics = { id: 2, name: "Komik", price: 20_000, qty: null };

// The last row adds five goods: three are described, and 5 - 3 = 2 are only counted.
test.each([
  ["nothing about an unchanged cart", [cards, comics], ""],
  ["about a product that is no longer available", [comics], "Kartu sudah tidak tersedia."],
  [
    "about both a missing product and a new price",
    [{ ...comics, price: 25_000 }],
    "Kartu sudah tidak tersedia. Harga Komik berubah menjadi Rp25.000.",
  ],
  ["about a new price", [cards, { ...comics, price: 25_000 }], "Harga Komik berubah menjadi Rp25.000."],
  ["about a new quantity", [{ ...cards, qty: 3 }, comics], "Jumlah Kartu berubah menjadi 3."],
  [
    "about an added product",
    [cards, comics, { ...cards, id: 3, name: "Poster" }],
    "Poster baru ditambahkan ke pesananmu.",
  ],
  [
    "about the first three changes, and how many others there are",
    [cards, comics, ...[3, 4, 5, 6, 7].map((id) => ({ ...cards, id, name: `Poster ${id}` }))],
    "Poster 3 baru ditambahkan ke pesananmu. Poster 4 baru ditambahkan ke pesananmu. Poster 5 baru ditambahkan ke pesananmu. Ada 2 perubahan lain.",
  ],
])("tells the buyer %s", (_, present, notice) => {
  expect(noticeOfChange([cards, comics], present)).toBe(notice);
});
