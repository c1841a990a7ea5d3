import { expect, test } from "vitest";
import { noticeOfChange } from "./noticeOfChange";

const cards = { id: 1, name: "Kartu", price: 10_000, qty: 1 };
const comics = { id: 2, name: "Komik", price: 20_000, qty: null };

test.each([
  [[cards, comics], ""],
  [[comics], "Kartu sudah tidak tersedia."],
  [[{ ...comics, price: 25_000 }], "Kartu sudah tidak tersedia. Harga Komik berubah menjadi Rp25.000."],
  [[cards, { ...comics, price: 25_000 }], "Harga Komik berubah menjadi Rp25.000."],
  [[{ ...cards, qty: 3 }, comics], "Jumlah Kartu berubah menjadi 3."],
  [[cards, comics, { ...cards, id: 3, name: "Poster" }], "Poster baru ditambahkan ke pesananmu."],
  [
    [cards, comics, ...[3, 4, 5, 6, 7].map((id) => ({ ...cards, id, name: `Poster ${id}` }))],
    "Poster 3 baru ditambahkan ke pesananmu. Poster 4 baru ditambahkan ke pesananmu. Poster 5 baru ditambahkan ke pesananmu. Ada 2 perubahan lain.",
  ],
])("if the cart with cards and comics has changed to %j, says: %j", (present, notice) => {
  expect(noticeOfChange([cards, comics], present)).toBe(notice);
});
