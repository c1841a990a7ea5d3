/*
 * Serves a seller's lists of products and the actions on products that were already submitted.
 * Each list is a test on a consignment's status, stock and approvedAt, so a product moves between
 * lists as soon as an action changes these. The actions first pass through ownConsignment, or
 * through onSale or offered, which also demand a certain status. They then change the consignment
 * in place, and send it to the staff again after a repost or an appeal.
 */
import { type Api, type ApiCall, ok, page, Refusal, refuse } from "../api";
import { flag, oneOf, optional, text, whole } from "../contract";
import { consignmentJson } from "../records/consignment";
import { type Consignment, consignmentsOf, putOnSale, takeOffSale } from "../world/consignments";
import { sayAboutProduct } from "../world/staffChat";
import { ownConsignment, ownStore } from "./consign";

type Test = (consignment: Consignment) => boolean;
/**
 * Builds a test from one or more statuses: has("approve", "inactive") is true for a consignment
 * with either of them.
 */
const has =
  (...statuses: Consignment["status"][]): Test =>
  ({ status }) =>
    statuses.includes(status);
/**
 * Sold isn't a status of its own. A product with the status approve moves from the approve list to
 * the sold list once its stock falls to 0.
 */
const isSold: Test = ({ status, product }) => status === "approve" && product.stock < 1;
/** Whether the staff asks for a lower price for a product that was on sale before. */
const isDownprice: Test = ({ status, approvedAt }) => status === "change" && approvedAt !== undefined;

/** The seller's lists of products, by the last part of their path. */
const lists = {
  // Holds the products still on their way, despite its key: drafts and products with the status
  // approve or inactive are left out.
  all: (one: Consignment) => !has("draft", "approve", "inactive")(one),
  approve: (one: Consignment) => has("approve")(one) && !isSold(one),
  request: has("request"),
  decline: has("decline"),
  change: has("change"),
  inactive: has("inactive"),
  sold: isSold,
  draft: has("draft"),
  return: has("return"),
  expired: has("expired"),
  downprice: isDownprice,
  // The status change is split by approvedAt. A product that was approved before stays in posted
  // while a lower price is asked; one that wasn't appears in under-review. This keeps a product
  // out of both lists at once.
  posted: (one: Consignment) => has("approve", "inactive")(one) || isDownprice(one),
  "under-review": (one: Consignment) => has("request", "change", "return", "appeal")(one) && !isDownprice(one),
  appeal: has("appeal"),
} satisfies Record<string, Test>;

/** A seller's lists of products, and what can happen to submitted products, such as changes, offers and appeals. */
export function consignmentRoutes(api: Api) {
  // Each key becomes the last part of a path, so renaming a key changes the API.
  for (const [key, isListed] of Object.entries(lists)) {
    // only the rows, without the total number of rows or pages
    api.get(`/product/status/${key}`, { query: { page: whole } }, (c, asked) => {
      const found = consignmentsOf(c.var.world, ownStore(c)).filter(isListed);
      return ok(page(found, asked, (one) => consignmentJson(c.var.world, one)).data);
    });
  }

  api.get("/product/list/review", (c) => {
    // The total counts all matches, while at most ten rows are sent: 14 posted products give 10
    // rows and a total of 14.
    const found = consignmentsOf(c.var.world, ownStore(c)).filter(lists.posted);
    return ok({ data: found.slice(0, 10).map(glanceJson), total: found.length });
  });

  api.post("/product/downprice/:id", { form: { downprice: whole } }, (c, { downprice }) => {
    const consignment = onSale(c);
    const { product } = consignment;
    // The counter passes at 0 and 1, so from 0 two reductions succeed and a third is refused.
    if (consignment.priceChanges > 1) return refuse(422, "Kuota perubahan harga sudah habis.");
    // The new price must be strictly lower: at 50000, 49999 is accepted and 50000 is refused.
    if (downprice < 1 || downprice >= product.price)
      return refuse(422, "Harga baru harus lebih rendah dari harga sekarang.");
    product.price = downprice;
    consignment.priceChanges += 1;
    return changed(consignment, "Harga berhasil diturunkan.");
  });
  api.post("/product/update_stock/:id", { form: { stock: whole } }, (c, { stock }) => {
    const consignment = onSale(c);
    // Stock can stay or go down here, but not up. Setting it to 0 keeps the status approve, and
    // isSold then lists the product as sold.
    if (stock < 0 || stock > consignment.product.stock) return refuse(422, "Stok tidak bisa ditambah.");
    consignment.product.stock = stock;
    return changed(consignment, "Stok berhasil disimpan.");
  });
  const delivery = { weight: whole, is_wood_packing: flag, is_insurance: flag, weight_unit: optional(oneOf("gram")) };
  api.post("/product/update_product_delivery/:id", { form: delivery }, (c, { weight, ...packing }) => {
    // Uses ownConsignment rather than onSale, so weight and packing can be changed in any status.
    const consignment = ownConsignment(c);
    if (weight < 1) return refuse(422, "Berat wajib diisi.");
    consignment.product.weight = weight;
    Object.assign(consignment, { isWoodPacked: packing.is_wood_packing, isInsured: packing.is_insurance });
    return changed(consignment, "Berat dan packing berhasil disimpan.");
  });
  api.post("/product/marksold/:id", (c) => {
    const consignment = ownConsignment(c);
    // The status approve together with a stock of 0 is what isSold looks for, so both steps are
    // needed for the product to show as sold.
    takeOffSale(c.var.world, consignment, "approve");
    consignment.product.stock = 0;
    consignment.soldElsewhereAt = Date.now();
    return ok(null, "Produk ditandai laku.");
  });
  api.post("/product/repost/:id", (c) => {
    const consignment = ownConsignment(c);
    // A product counts as off sale when it is inactive or sold out. Both cases may be posted
    // again.
    if (!has("inactive")(consignment) && !isSold(consignment)) return refuse(422, "Produk ini masih dijual.");
    takeOffSale(c.var.world, consignment, "request");
    // Only a stock of 0 becomes 1, since a repost needs something to sell. An inactive product
    // with 4 left keeps its 4.
    consignment.product.stock ||= 1;
    consignment.soldElsewhereAt = undefined;
    c.var.staff.awaitReview(consignment);
    return ok(null, "Pengajuan repost berhasil dikirim.");
  });
  api.delete("/product/:id", (c) => {
    const { product } = ownConsignment(c);
    // The consignment and its product sit in two maps under the same id. Both entries must go, or
    // one would be left without the other.
    c.var.world.consignments.delete(product.id);
    c.var.world.products.delete(product.id);
    return ok(null, "Produk berhasil dihapus.");
  });

  const answer = {
    st_review: oneOf("approve", "decline"),
    price_fix: whole,
    is_curated: flag,
    cancel_reason: optional(text),
    is_decline_downprice: optional(flag),
  };
  // The seller's answer to an offer of the staff: a refusal ends the offer, a consent puts the
  // product on sale at a price within the offered range.
  api.post("/product/action/review/:id", { form: answer }, (c, { st_review, price_fix, is_curated }) => {
    const consignment = offered(c);
    const { offer, approvedAt } = consignment;
    if (st_review === "decline") {
      // a product that was on sale before goes back on sale at its old price
      if (approvedAt) putOnSale(c.var.world, consignment, consignment.product.price);
      else takeOffSale(c.var.world, consignment, "decline");
      return ok(null, "Penawaran ditolak.");
    }
    // The curated range counts only if the seller chose it and the offer has one; otherwise the
    // plain range holds. With 80000 to 100000 plain and 90000 to 120000 curated, a price of 110000
    // passes only with is_curated.
    const { min, max } = (is_curated && offer.curated) || offer;
    if (price_fix < min || price_fix > max) return refuse(422, "Harga di luar rentang yang ditawarkan.");
    putOnSale(c.var.world, consignment, price_fix);
    consignment.product.isCurated = is_curated;
    return ok(null, "Produk kamu sudah tayang.");
  });
  api.post("/product/appeal/price/:id", { form: { appeal_price: whole } }, (c, { appeal_price: appealPrice }) => {
    const consignment = offered(c);
    // A stored appealPrice marks that the one appeal was used, so it must stay on the consignment
    // after the staff has answered.
    if (consignment.appealPrice) return refuse(422, "Banding harga hanya bisa satu kali.");
    if (appealPrice < 5_000) return refuse(422, "Harga banding minimal Rp5.000.");
    // The status appeal makes offered refuse further answers until the consignment is back at
    // change. The chat and the staff are told after this line, so they get the consignment with
    // its new price and status.
    Object.assign(consignment, { appealPrice, status: "appeal", changedAt: Date.now() });
    sayAboutProduct(c.var.world.chats, consignment);
    c.var.staff.awaitReview(consignment);
    return ok(null, "Banding harga berhasil dikirim.");
  });

  api.get("/feed/need_response/:status/:id", (c) => {
    // This GET changes data: it takes away the mark that the consignment has news.
    ownConsignment(c).isNews = false;
    return ok();
  });
}

/**
 * A short row for the overview of posted products. The flags go out as 0 or 1, and a product
 * without photos has null for its image.
 */
const glanceJson = ({ product, store, ...about }: Consignment) => ({
  id: product.id,
  store_id: store.id,
  category_id: product.category.id,
  name: product.title,
  price: product.price,
  stock: product.stock,
  count_sale: product.sold,
  is_wood_packing: Number(about.isWoodPacked),
  is_insurance: Number(about.isInsured),
  imageable_path: product.pictures[0]?.path ?? null,
});

/**
 * Ends an action that leaves the status alone: call it after the new values are written, as it
 * stamps the time and builds the answer.
 */
function changed(consignment: Consignment, message: string): Response {
  consignment.changedAt = Date.now();
  return ok(null, message);
}

/**
 * Looks at the status only, so a product that sold out but kept the status approve passes too.
 */
function onSale(c: ApiCall): Consignment {
  const consignment = ownConsignment(c);
  if (consignment.status === "approve") return consignment;
  throw new Refusal(422, "Produk ini sedang tidak dijual.");
}

/**
 * Assigning the offer to itself changes no data. It gives the result a type in which offer is
 * present, so the callers needn't check for it again.
 */
function offered(c: ApiCall) {
  const consignment = ownConsignment(c);
  const { offer } = consignment;
  if (consignment.status === "change" && offer) return Object.assign(consignment, { offer });
  throw new Refusal(422, "Produk ini tidak sedang menunggu tanggapanmu.");
}
