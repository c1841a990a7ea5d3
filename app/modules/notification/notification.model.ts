/*
 * Declares the counts that the service reads from the server's answer and `NotificationBloc`
 * keeps. Called without values, the record gives its defaults, which is how the bloc makes the
 * counts of a guest.
 */
import { int, json, type RecordOf, record } from "@/core/record";

/**
 * An integer that falls back to 0. `key` is for a count whose name in the data differs from the
 * property, as with `listProduct` and `list_produk`.
 */
const count = (key?: string) => int({ or: 0, key });

/** Numbers that badges and tiles show, such as how many products are in the cart. */
export const NotificationCountModel = record("NotificationCountModel", {
  activity: count(),
  notificationHead: count(),
  inbox: count(),
  penjualan: count(),
  penjualanSiapDikirim: count(),
  penjualanDalamPengiriman: count(),
  penjualanPesananTiba: count(),
  pembelian: count(),
  pembelianSiapDikirim: count(),
  pembelianDalamPengiriman: count(),
  pembelianPesananTiba: count(),
  pusatNego: count(),
  pusatNegoPenjualan: count(),
  pusatNegoPembelian: count(),
  diskusiProduk: count(),
  pusatKomplain: count(),
  pusatKomplainPenjualan: count(),
  pusatKomplainPembelian: count(),
  statusProduk: count(),
  draftProduk: count(),
  menungguPembayaran: count(),
  wishlist: count(),
  auction_queue: count(),
  listProduct: count("list_produk"),
  consignChat: count(),
  cart: json({ or: 0 }),
  feedRating: count(),
  etalase: json({ or: 0 }),
  totalTransaksi: int(),
  osChat: count(),
});
export type NotificationCountModel = RecordOf<typeof NotificationCountModel>;
