/*
 * Declares the pages that can be opened by name, each with its address, its title and, where the
 * page needs them, readers for its parameters. The small constants before the table are readers
 * that several pages share, or mappings from the texts of an address to the app's own values. The
 * type inferred for the table is as important as its value: the declaration at the end hands it to
 * the navigator, and `screens.ts` checks its own table of components against it. A page is
 * therefore added in both tables under the same name. The sandbox page stays in a table of its
 * own, so its name does not become part of that type.
 */
import {
  at,
  flag,
  forMembers,
  inner,
  integer,
  keyOf,
  oneOf,
  type ParametersOf,
  type Route,
  root,
  strictFlag,
  text,
} from "./core/route";
import type { SaleTypeEnum } from "./modules/consign/consign.model";
import { collections } from "./modules/explore/collections";
import { trackedParcels } from "./modules/transaction/trackedParcels";
import { orderDocuments } from "./modules/transactionPages/orderDocuments";

/**
 * A flag that may be left out and then counts as false. The payment page uses it for the rarer
 * origins of a payment, while its `is_cart` has no fallback, so whoever opens that page has to
 * decide about the cart. The pages for BCA and QRIS use it for `is_voucher_topup` only.
 */
const no = strictFlag.or(false);
/**
 * The heading for pages whose subject is known only when they are opened, such as one location or
 * one category. It is separate from the fixed title in the route, for example "Kategori". Because
 * it has a fallback, these pages can also be opened without it, and their screens must cope with
 * that. The route "web-app" does not share this reader, since it falls back to a name of its own.
 */
const title = inner(text.or(""));
/**
 * Says what is being paid for, and is spread into the routes for BCA and QRIS. None of the three
 * flags has a fallback here, unlike `is_from_queue` and `is_complaint` of the payment page. Code
 * that goes on from the payment page to one of these two must therefore pass all three, even those
 * that are false. A flag added here becomes required on both pages at once.
 */
const paymentOrigin = { is_cart: strictFlag, is_from_queue: strictFlag, is_complaint: strictFlag };
/**
 * Names a product and, if one has been chosen, its variant. The variant may be left out and is
 * then null: the push message `snatch` opens the product page with nothing but `product_id`, so
 * that page must work without a variant. The checkout page shares this reader and can receive null
 * as well. Pages that need no variant, such as "product-bid", declare `product_id` alone.
 */
const goods = { product_id: integer, product_variant_id: integer.or(null) };
/**
 * The id that the pages about a single order have in common, either alone or spread next to
 * parameters of their own, as in "live-tracking". It has no fallback, because these pages have
 * nothing to show without an order. Do not mix it up with `id_invoice_toko`, which the pages for
 * chats and complaints take instead. In `push.ts` the `invoice_id` of a message is compared with
 * this `transaction_id` to find out whether the order is already on top.
 */
const order = { transaction_id: integer };
/** The filter with which the list of submitted products opens. */
const submissionStatus = oneOf<"all" | "inReview">(
  { all: "all", inReview: "inReview" },
  { missing: "all", unknown: "all" },
);
/**
 * The way of selling with which the consign page opens. For example, "outright" gives "outright",
 * while a missing value and an unfamiliar one such as "auction" both give "regular", so a bad link
 * still opens a usable form. A new sale type needs a line here too; until then its name counts as
 * unknown and silently opens the form for a regular sale.
 */
const saleType = oneOf<SaleTypeEnum>(
  { regular: "regular", outright: "outright" },
  { missing: "regular", unknown: "regular" },
);
/**
 * Translates the names with underscores into the app's own names, so "topup_and_voucher" becomes
 * "topupAndVoucher". The two fallbacks differ on purpose of the mapping: without a type the page
 * treats the transaction as "purchaseSale", but a type that is not listed becomes "voucherTopup".
 * Spelling matters for that reason. The text "purchaseSale" is a value and not a key, so reading
 * it from an address would end in "voucherTopup". The `type` of "payment-success" does not pass
 * through this mapping; it is plain text.
 */
const transactionType = oneOf(
  {
    voucher_topup: "voucherTopup",
    purchase_sale: "purchaseSale",
    complaint_charge: "complaintCharge",
    topup_and_voucher: "topupAndVoucher",
    product: "product",
  },
  { missing: "purchaseSale", unknown: "voucherTopup" },
);

/** All pages that can be opened by name. The pages beneath a page follow from its address. */
export const routes = {
  splash: root("/splash", "Velunda"),
  navigation: root("/", "Velunda"),
  feeds: root("/feeds", "Produk"),
  "web-app": root("/webapp", "Velunda", { title: inner(text.or("Velunda")), path: text, tag: text.or("") }),

  auth: root("/auth", "Masuk"),
  "forgot-password": at("/auth/forgot-password", "Lupa Password"),
  "sign-up": at("/auth/signup", "Daftar"),
  "input-data": at("/auth/signup/input-data", "Data Akun"),
  "input-password": at("/auth/signup/input-password", "Buat Password"),
  "input-pin": at("/auth/signup/input-pin", "Buat PIN"),
  "input-conf-pin": at("/auth/signup/input-conf-pin", "Konfirmasi PIN"),
  otp: at("/auth/signup/otp", "Verifikasi Email", { email: inner(text) }),

  profile: forMembers("/profile", "Profil"),
  wishlist: forMembers("/profile/wishlist", "Wishlist"),
  "verify-account": forMembers("/profile/verify-account", "Verifikasi Identitas"),
  "status-profile": forMembers("/profile/status-profile", "Status Akun"),
  membership: forMembers("/profile/membership", "Membership"),
  "history-membership": forMembers("/profile/history-membership", "Riwayat Poin"),
  "how-top-point": at("/profile/how-to-point", "Cara Dapatkan Poin"),
  "detail-account": forMembers("/profile/detail-account", "Detail Akun"),
  "account-setting": forMembers("/profile/account-Setting", "Akun Saya"),
  "change-phone-number": forMembers("/profile/account-Setting/change-phone-number", "Ganti Nomor Handphone"),
  "otp-change-phone": forMembers(
    "/profile/account-Setting/change-phone-number/otp-change-phone",
    "Ganti Nomor Handphone",
  ),
  "change-email": forMembers("/profile/account-Setting/change-email", "Ganti Email"),
  "otp-change-email": forMembers("/profile/account-Setting/change-email/otp-change-email", "Ganti E-mail"),
  withdraw: forMembers("/profile/withdraw", "Withdraw"),
  "withdraw-confirmation": forMembers("/profile/withdraw/withdraw-confirmation", "Konfirmasi PIN", {
    used_for: text.or(null),
  }),
  "withdraw-detail": forMembers("/profile/withdraw/withdraw-detail", "Detail Penarikan Saldo", {
    withdraw_id: integer,
  }),

  settings: at("/profile/settings", "Pengaturan"),
  address: forMembers("/profile/settings/address", "Alamat"),
  "add-address": forMembers("/profile/settings/address/add-address", "Alamat", { address_id: integer.or(null) }),
  account: forMembers("/profile/settings/account", "Rekening"),
  "add-account": forMembers("/profile/settings/account/add-account", "Tambah Rekening"),
  "notification-setting": forMembers("/profile/settings/notification-setting", "Notifikasi"),
  "security-landing": forMembers("/profile/settings/security-landing", "Keamanan"),
  "security-change-password": forMembers(
    "/profile/settings/security-landing/security-change-password",
    "Ganti Password",
  ),
  "close-account": forMembers("/profile/settings/security-landing/close-account", "Tutup Akun"),
  "old-pin": forMembers("/profile/settings/security-landing/old-pin", "Ganti PIN"),
  "seller-info": forMembers("/profile/settings/seller-info", "Informasi Penjual"),
  "forgot-pin": forMembers("/profile/settings/forgot-pin", "Lupa PIN"),
  "otp-forgot-pin": forMembers("/profile/settings/otp-forgot-pin", "Verifikasi"),
  "reset-pin": forMembers("/profile/settings/reset-pin", "Buat Kode PIN Baru"),
  "confirmation-reset-pin": forMembers("/profile/settings/confirmation-reset-pin", "Konfirmasi Kode PIN Baru"),

  "store-address-info": forMembers("/store-address-info", "Alamat Toko"),
  "store-courier-info": forMembers("/store-courier-info", "Pengiriman"),
  "register-store": forMembers("/register-store", "Daftar Sebagai Seller"),
  "store-list-showcase": forMembers("/store-list-showcase", "Etalase Produk"),
  "store-create-showcase": forMembers("/store-create-showcase", "Etalase", { showcase_id: integer.or(null) }),
  "store-operational-hours": forMembers("/store-operational-hours", "Jam Operasional"),
  "store-seller-detail": at("/store-seller-detail", "Toko", {
    storeId: integer,
    initialTabIndex: integer,
    isCertified: flag,
  }),
  "store-front-seller-detail-product-list": at("/store-front-seller-detail-product-list", "Produk Toko", {
    storeId: integer,
    storefrontId: integer,
    isCertified: flag,
  }),
  "store-seller-info": at("/store-seller-info", "Informasi Toko", { storeId: integer }),
  "seller-profile": forMembers("/seller-profile", "Pengaturan Toko"),

  "whats-new": at("/whats-new", "What's New"),
  product: at("/product", "Detail Produk", goods),
  "product-bid": at("/product/product-bid", "Tikung barang", { product_id: integer }),
  "product-account-item": at("/product-account-item", "Detail Produk", { product_id: integer }),
  "snatch-product": at("/snatch-product", "Tikung Barang"),
  "snatch-information-details": at("/snatch-information-details", "Informasi Tikung"),

  cart: forMembers("/cart", "Keranjang"),
  "cart-checkout": forMembers("/cart/cart-checkout", "Pengiriman"),
  checkout: forMembers("/checkout", "Beli Sekarang", goods),
  payment: forMembers("/payment", "Pembayaran", {
    total: inner(integer),
    is_cart: strictFlag,
    is_from_queue: no,
    is_complaint: no,
    is_account_item: no,
  }),
  "payment-voucher-topup": forMembers("/payment-voucher-topup", "Pembayaran"),
  "payment-select": forMembers("/payment-select", "Pilih Metode Pembayaran"),
  "payment-webview": forMembers("/payment-webview", "Pembayaran", { link: inner(text) }),
  "payment-bca": forMembers("/payment-bca", "Pembayaran", { ...paymentOrigin, is_voucher_topup: no }),
  "payment-qris": forMembers("/payment-qris", "Pembayaran", {
    ...paymentOrigin,
    qr_string_code: inner(text),
    is_voucher_topup: no,
  }),
  "payment-success": forMembers("/payment-success", "Pembayaran Berhasil", { id: integer, type: text.or("product") }),
  "payment-success-charge": forMembers("/payment-success-charge", "Pembayaran Berhasil", {
    transaction_id: integer.or(null),
    // a link can't claim that something has been paid
    is_paid: inner(strictFlag),
  }),

  transaction: forMembers("/transaction", "Detail Pesanan", { transaction_id: integer, is_purchase: strictFlag }),
  "sale-transaction": forMembers("/transaction/sale-transaction", "Penjualan"),
  "purchase-transaction": forMembers("/transaction/purchase-transaction", "Pembelian"),
  "order-history": forMembers("/transaction/order-history", "Detail Status", order),
  "order-document": forMembers("/transaction/order-document", "Dokumen", {
    kind: keyOf(orderDocuments),
    number: inner(text),
  }),
  "order-tracking": forMembers("/transaction/order-tracking", "Lacak Pesanan", {
    ...order,
    parcel: keyOf(trackedParcels),
  }),
  "same-day-tracking": forMembers("/transaction/same-day-tracking", "Lacak Pesanan", order),
  "live-tracking": forMembers("/transaction/same-day-tracking/live-tracking", "Live Tracking", {
    ...order,
    address: inner(text),
  }),
  "freight-tracking": forMembers("/transaction/freight-tracking", "Lacak Pesanan", {
    ...order,
    receipt_number: inner(text.or(null)),
  }),
  "courier-info": at("/transaction/courier-info", "Informasi Terkait Kurir"),
  "pickup-request": forMembers("/transaction/pickup-request", "Konfirmasi Request Pickup", order),
  "input-receipt": forMembers("/transaction/input-receipt", "Input Resi", {
    ...order,
    is_complaint: flag,
    is_certified: flag,
  }),
  "scan-receipt": at("/transaction/scan-receipt", "Scan Resi"),
  "detail-booking-code": forMembers("/transaction/detail-booking-code", "Detail Kode Booking", order),
  "chat-seller": forMembers("/transaction/chat-seller", "Chat", { id_invoice_toko: integer, is_buyer: flag }),
  "chat-certified-seller": forMembers("/transaction/chat-certified-seller", "Chat Penjual", {
    store_id: integer,
    id_invoice_toko: integer.or(null),
  }),
  complaint: forMembers("/transaction/complaint", "Detail Komplain", { id_invoice_toko: integer, is_buyer: flag }),
  "complaint-form": forMembers("/transaction/complaint-form", "Komplain", order),
  "change-complaint-solution": forMembers("/transaction/change-complaint-solution", "Ubah Solusi", order),
  "center-complaint": forMembers("/transaction/center-complaint", "Pusat Komplain"),
  "charge-payment-complaint": forMembers("/transaction/charge-payment-complaint", "Pembayaran Denda Komplain", order),
  "voucher-topup-transaction": forMembers("/voucher-topup-transaction", "Detail Pesanan", {
    transaction_id: integer,
    is_purchase: strictFlag,
    type: transactionType,
  }),

  "chat-certified-list": forMembers("/chat-certified-list", "Obrolan"),
  activity: forMembers("/activity", "Activities"),
  notification: forMembers("/notification", "Notifikasi"),
  discussion: at("/discussion", "Diskusi", { product_id: integer }),
  "center-discussion": at("/discussion/center-discussion", "Pusat Diskusi"),

  consign: forMembers("/consign", "Upload Produk", { sale_type: saleType, product_id: integer.or(null) }),
  "select-game-id": at("/consign/select-game-id", "Pilih Game"),
  "select-sales-type-id": at("/consign/select-sales-type-id", "Pilih Tipe Penjualan"),
  "status-product": forMembers("/status-product", "Status Pengajuan Produk", { status: submissionStatus }),
  "list-product": forMembers("/list-product", "Daftar Produk"),
  "draft-product": forMembers("/draft-product", "Draft Produk"),
  "response-consign": forMembers("/response-consign", "Beri Tanggapan", { product_id: integer }),
  "admin-chat": forMembers("/admin-chat", "Chat Admin", { product_id: integer.or(null) }),
  "cek-harga-fee": at("/cek-harga-fee", "Cek Harga Fee"),

  search: at("/search", "Cari", {
    initial_search: text.or(""),
    is_certified: flag,
    store_id: integer.or(null),
    store_name: inner(text.or(null)),
  }),
  queue: forMembers("/queue", "Menunggu", { tab: integer.or(0) }),
  "see-all-category": at("/see-all-category", "Kategori Produk"),
  "see-all-location": at("/see-all-location", "Cari Berdasarkan Lokasi"),
  "detail-location": at("/detail-location", "Lokasi", { city_ids: text, title }),
  giveaway: at("/giveaway", "Giveaway"),
  "hobbies-category": at("/hobbies-category", "Kategori", { category_id: integer, title }),
  "see-all-collection": at("/see-all-collection", "Koleksi", { collection: keyOf(collections) }),
  "brand-category": at("/brand-category", "Kategori", { path: inner(text), title }),
  "need-response": forMembers("/need-response", "Perlu Ditanggapi"),
  "rating-user-view": at("/rating-user-view", "Rating", { user_id: integer.or(null), is_purchase: flag }),
  "pending-rating-view": forMembers("/pending-rating-view", "Rating"),
  "rating-store-view": at("/rating-store-view", "Ulasan Pembeli", { store_id: integer }),
  leaderboard: at("/leaderboard", "Leaderboard"),
  "complete-profile": forMembers("/complete-profile", "Lengkapi Profil"),
  "topup-view": at("/topup-view", "Top Up Game & Voucher Game"),
  "topup-explore-view": at("/topup-view/topup-explore-view", "Top Up Game & Voucher Game"),
  "topup-game-checkout": at("/topup-game-checkout", "Top Up Game", { is_voucher: flag, category_slug: text }),
  "topup-pulsa-checkout": at("/topup-pulsa-checkout", "Pulsa & Paket Data"),
  "topup-confirmation": at("/topup-pulsa-checkout/topup-confirmation", "Konfirmasi Pesanan"),
  "camera-view": at("/camera-view", "Kamera"),
};

/** The routes that exist only if the app is built for the sandbox. */
export const sandboxRoutes: Readonly<Record<string, Route>> =
  import.meta.env.MODE === "sandbox" ? { kit: root("/kit", "Kit", { group: text.or("") }) } : {};

/**
 * Adds to the types of the navigator module from outside, so that it can know the app's pages
 * without importing this table, which would make the core depend on the app. The path must lead to
 * the module that declares `RouteParameters`, because an augmentation merges only with an existing
 * module. Nothing of this block remains at run time.
 */
declare module "./core/navigator" {
  // The body is empty because the members come from the table: a new route or a changed parameter
  // reaches the navigator's types without an edit here. It has to be an interface, since a type
  // alias can't merge with the navigator's declaration. It also depends on `routes` having no type
  // annotation. Declared as a record with string keys, as `sandboxRoutes` is, the table would lose
  // its exact names and parameters.
  interface RouteParameters extends ParametersOf<typeof routes> {}
}
