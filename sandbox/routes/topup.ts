/*
 * Sells phone credit, data packages, game top-ups and vouchers. Products sit inside categories,
 * and a category's `fields` say which details a buyer has to give, from a phone number to a game
 * server. Checkout finds the product, compares the details with those fields, handles a pending
 * price change and then passes the purchase to `order`, with no parcels to ship. `categoryJson`
 * and `productJson` shape the same records for the list, detail and checkout pages.
 */
import { type Api, answer, member, ok, refuse } from "../api";
import { list, oneOf, optional, text } from "../contract";
import { order } from "../ordering";
import { bannersJson } from "../records/banner";
import { offeredMethods } from "../records/payment";
import { carrierOf, type TopupCategory, type TopupField, type TopupProduct, topupImage } from "../world/topups";
import type { World } from "../world/world";

/**
 * `additional_data` holds the recipient's details without names, in the order of the category's
 * `fields`. It may be left out for categories that ask for nothing.
 */
const topupOrder = {
  payment_method: text,
  additional_data: optional(list(text)),
  is_using_balance: oneOf("true", "false"),
};

export function topupRoutes(api: Api) {
  const kinds = oneOf("topup", "voucher", "pulsa", "package");
  api.get("/voucher-topup", { query: { type: kinds } }, (c, { type }) => {
    // The app says "package" where the categories say "data_package". The other three kinds have
    // the same name on both sides.
    const shown = c.var.world.topups.filter(
      (category) => category.type === (type === "package" ? "data_package" : type),
    );
    // The list leaves the products out, and the route for a single category fills them in.
    return ok(shown.map((category) => ({ ...categoryJson(category), products: [] })));
  });

  api.get("/voucher-topup/banner", () => ok(banners));

  api.get("/voucher-topup/check-number/:number", (c) => {
    // The number is expected in its local form with a leading 0, which is also what `faultOf`
    // passes to `carrierOf`.
    const carrier = carrierOf(c.req.param("number"));
    if (!carrier) return refuse(422, "Operator nomor ini belum kami kenali. Cek lagi nomornya ya.");
    const { name, prefixes, credit, data } = carrier;
    return ok({
      carrier: name,
      prefix: prefixes.find((prefix) => c.req.param("number").startsWith(prefix)),
      image_path: `operator/${name}.svg`,
      pulsa_slug: credit,
      kuota_slug: data ?? null,
    });
  });

  // Registered after the banner route, because this pattern would match "banner" as a slug too.
  api.get("/voucher-topup/:slug", (c) => {
    const category = c.var.world.topups.find(({ slug }) => slug === c.req.param("slug"));
    if (!category) return refuse(404, "Produk tidak ditemukan.");
    return ok({ ...categoryJson(category), products: category.products.map(productJson) });
  });

  api.get("/voucher-topup/checkout/:id", (c) => {
    const buyer = member(c);
    // Sold-out products and those in disabled categories aren't found either, so they end in 404
    // here and in the checkout below.
    const found = findTopup(c.var.world, c.req.param("id"));
    if (!found) return refuse(404, "Produk tidak ditemukan.");
    const { payment_method, latest_payment_method } = offeredMethods(c.var.world, buyer);
    return ok({ product: productJson(found.product), payment_methods: payment_method, latest_payment_method });
  });

  // A new order replaces the member's unpaid order with the same payment method.
  api.post("/voucher-topup/checkout/:id", { json: topupOrder }, (c, given) => {
    const buyer = member(c);
    const found = findTopup(c.var.world, c.req.param("id"));
    if (!found) return refuse(404, "Produk tidak ditemukan.");
    const { category, product } = found;
    const recipient = given.additional_data ?? [];
    // The details are checked before the price, so that a wrong recipient doesn't use up the
    // notice of a price change.
    const fault = faultIn(recipient, category);
    if (fault) return refuse(422, fault);
    // A pending price takes effect on the first attempt, which is refused with the product's id so
    // that the app can show the new price. With 10,000 now and 11,000 pending, the first request
    // sets 11,000 and stops, and the second orders at 11,000.
    if (product.nextPrice) {
      product.price = product.nextPrice;
      product.nextPrice = undefined;
      const message = "Harga produk ini baru saja berubah. Cek lagi ya.";
      return answer(422, { success: false, message, error_code: "EVT-001", data: { product_id: product.id } });
    }
    // The flag arrives as text. Without the comparison, "false" would count as true because it
    // isn't empty.
    const payment = { payment_method: given.payment_method, is_using_balance: given.is_using_balance === "true" };
    // The product's fields are spread into a new object, so a later change to the catalogue's
    // price doesn't reach into this order.
    return order(c, payment, {
      kind: "topup_and_voucher",
      buyer,
      parcels: [],
      topup: { ...product, category, recipient: recipient.join(", ") },
    });
  });
}

/**
 * Searches all categories, because the path has only the product's id. Text that isn't a number
 * becomes NaN, which equals no id.
 */
function findTopup({ topups }: World, id: string) {
  for (const category of topups) {
    const product = category.products.find((one) => one.id === Number(id));
    if (product && !product.isSoldOut && !category.isDisabled) return { category, product };
  }
  return undefined;
}

/** Returns what is wrong with the recipient's data, or undefined if the top-up can be delivered. */
function faultIn(recipient: readonly string[], { name, fields }: TopupCategory) {
  // The count must match exactly, since details and fields are paired by position. Details for a
  // category without fields are refused as well.
  if (recipient.length !== fields.length) return "Data akun belum lengkap. Cek lagi ya.";
  // Checks every field but reports only the first fault, in the order of the fields.
  return fields.map((field, index) => faultOf(recipient[index] ?? "", field, name)).find(Boolean);
}

/**
 * `carrier` is the category's name, which for credit and data has to equal the name of the mobile
 * operator.
 */
function faultOf(told: string, { label, type, options = [] }: TopupField, carrier: string): string | undefined {
  // Holds one check per field type and runs just the one for this field. For a phone,
  // "6281234567001" becomes "081234567001" before its operator is looked up, while a number typed
  // as "081234567001" already fails for lack of the 62.
  const isRight = {
    text: () => told.trim() !== "",
    number: () => /^\d+$/.test(told),
    option: () => options.some(({ value }) => value === told),
    // with the country code 62, and a number of the mobile operator whose credit or data is bought
    phone: () => /^62\d{8,}$/.test(told) && carrierOf(told.replace(/^62/, "0"))?.name === carrier,
  }[type]();
  return isRight ? undefined : `${label} tidak sesuai. Cek lagi ya.`;
}

function categoryJson(category: TopupCategory) {
  const { slug, name, type, isDisabled, isPopular, fields } = category;
  const isVoucher = type === "voucher";
  // In `additional_data`, the placeholder and options come before the spread field, so a field's
  // own values win. The note and regex come after it, so they are null whatever the field holds.
  return {
    slug,
    name,
    type,
    status: isDisabled ? "disabled" : "enabled",
    is_popular: Number(isPopular ?? false),
    image: topupImage(category),
    description: isVoucher
      ? `Kode voucher ${name} untuk dirimu sendiri atau temanmu. Kodenya muncul di detail pesanan setelah pembayaran berhasil.`
      : `Top up ${name} langsung masuk ke akunmu. Pilih nominalnya, isi data akunmu, lalu bayar dengan cara yang kamu suka. Tidak perlu memberikan password akun game kamu kepada siapa pun, karena User ID saja sudah cukup.`,
    badges: [
      { icon: `/topup/${category.motif}/instan.svg`, label: "Proses Instan" },
      { icon: null, label: "Buka 24 Jam" },
      { icon: null, label: "Resmi" },
    ],
    instruction: {
      url: null,
      title: isVoucher ? "Cara memakai voucher" : "Di mana User ID kamu?",
      description: isVoucher
        ? `Buka ${name}, pilih Tukar Kode, lalu masukkan kode voucher kamu.`
        : `Buka ${name}, lalu ketuk foto profilmu. User ID ada di bawah namamu.`,
      alert_title: null,
      alert_message: fields.length
        ? `Cek lagi ${names.format(fields.map(({ label }) => label))} sebelum lanjut. Data yang salah bisa menyebabkan transaksi gagal.`
        : null,
    },
    additional_data: fields.map((field) => ({ placeholder: null, options: [], ...field, note: null, regex: null })),
  };
}

/**
 * Joins labels the Indonesian way: two become "A dan B", three become "A, B, dan C".
 */
const names = new Intl.ListFormat("id");

/**
 * Fills in what a product may lack, so that the app gets null for a missing description or
 * discount and 0 for a missing fee, instead of absent fields. The price is sent without the
 * discount or the fee worked in.
 */
const productJson = ({ id, name, description, price, discountPrice, fee, isSoldOut, isPopular }: TopupProduct) => ({
  id,
  name,
  description: description ?? null,
  price,
  discount_price: discountPrice ?? null,
  fee: fee ?? 0,
  status: isSoldOut ? "disabled" : "enabled",
  is_popular: Number(isPopular ?? false),
});

/**
 * Built once when the module loads, so every request for the banners gets this same list.
 */
const banners = bannersJson("topup", [
  { title: "Top Up Kilat", desc: "Masuk dalam hitungan detik", motif: "sword" },
  { title: "Pekan Kristal", desc: "Diskon Negeri Teyra", motif: "gem" },
  { title: "Voucher Konsol", desc: "Main sepuasnya", motif: "console" },
]);
