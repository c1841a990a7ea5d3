import { type Category, categories } from "./categories";
import type { GameItem, Product } from "./products";
import type { Store } from "./stores";
import { DAY, HOUR } from "./time";
import type { World } from "./world";

/**
 * A product with everything that only its seller and the staff know. Buyers can't see the product before it is put on
 * sale.
 */
export interface Consignment {
  product: Product;
  store: Store;
  status: ConsignmentStatus;
  /** The seller sells the product to the marketplace itself. */
  isOutright: boolean;
  /** The seller named no price, and lets the staff suggest one. */
  isPriceUnset: boolean;
  isWoodPacked: boolean;
  isInsured: boolean;
  size: { length: number; width: number; height: number };
  warrantyEnd?: string;
  game?: { id?: number; salesType?: number; email?: string; identityPhoto?: string };
  voucher?: string;
  createdAt: number;
  changedAt: number;
  /** When the product was last put on sale. Missing if it never was on sale. */
  approvedAt?: number;
  /** When the current state ends: the time on sale, the staff's review, or the seller's time to answer. */
  endsAt?: number;
  soldElsewhereAt?: number;
  offer?: PriceOffer;
  appealPrice?: number;
  /** How often the seller has lowered the price. */
  priceChanges: number;
  /** The seller hasn't seen the staff's last decision yet. */
  isNews: boolean;
}

/**
 * The API's names for the states. In "request" and "appeal", the product waits for the staff. "change" means a price
 * offer that waits for the seller, and "return" a product that the seller has to correct. "approve" means on sale or
 * sold, and "inactive" no longer on sale.
 */
type ConsignmentStatus =
  "draft" | "request" | "change" | "return" | "appeal" | "decline" | "approve" | "inactive" | "expired";

/**
 * The price range in which the staff would sell the product. `curated` is the range of the prices that the marketplace
 * vouches for.
 */
interface PriceOffer {
  min: number;
  max: number;
  curated?: { min: number; max: number };
}

/** Returns the staff's offer, usually 70 to 90 % of the seller's price. */
export function offerFor(price: number, { isCurated = false } = {}): PriceOffer {
  const step = price < 500_000 ? 5_000 : 50_000;
  const part = (share: number) => Math.max(step, Math.round((price * share) / step) * step);
  const offer = { min: part(0.7), max: part(0.9) };
  return isCurated ? { ...offer, curated: { min: part(0.8), max: offer.max } } : offer;
}

type Goods = Pick<Product, "title" | "category"> & Partial<Product>;

/** Creates a draft of a new product for a seller. Buyers can't see it yet. */
export function consign({ consignments, products }: World, store: Store, goods: Goods): Consignment {
  const id = Math.max(0, ...products.keys(), ...consignments.keys()) + 1;
  const now = Date.now();
  const product: Product = {
    id,
    description: "",
    store,
    city: store.city,
    price: 0,
    discount: 0,
    stock: 1,
    minimumBuy: 1,
    weight: 0,
    isCurated: false,
    pictures: [],
    rating: 0,
    reviews: 0,
    views: 0,
    sold: 0,
    approvedAt: now,
    ...goods,
  };
  const consignment = { ...ownDealings(product, store), status: "draft" as const, createdAt: now, changedAt: now };
  consignments.set(id, consignment);
  return consignment;
}

/**
 * Returns all products of a seller, the latest change first. Products that the store has sold from the start are added
 * here.
 */
export function consignmentsOf({ consignments, products }: World, store: Store): Consignment[] {
  for (const product of products.values()) {
    if (product.store === store && !consignments.has(product.id))
      consignments.set(product.id, { ...ownDealings(product, store), approvedAt: product.approvedAt });
  }
  return [...consignments.values()]
    .filter((one) => one.store === store)
    .sort((one, other) => other.changedAt - one.changedAt || other.product.id - one.product.id);
}

function ownDealings(product: Product, store: Store): Consignment {
  return {
    product,
    store,
    status: "approve",
    isOutright: false,
    isPriceUnset: false,
    isWoodPacked: false,
    isInsured: false,
    size: { length: 1, width: 1, height: 1 },
    createdAt: product.approvedAt,
    changedAt: product.approvedAt,
    endsAt: product.approvedAt + 180 * DAY,
    priceChanges: 0,
    isNews: false,
  };
}

/** Puts the product on sale at this price. */
export function putOnSale({ products }: World, consignment: Consignment, price: number) {
  const { product } = consignment;
  const now = Date.now();
  Object.assign(product, { price, approvedAt: now });
  products.set(product.id, product);
  Object.assign(consignment, { status: "approve", approvedAt: now, changedAt: now, endsAt: now + 180 * DAY });
  consignment.isPriceUnset = false;
  consignment.offer = undefined;
}

export function takeOffSale({ products }: World, consignment: Consignment, status: ConsignmentStatus) {
  products.delete(consignment.product.id);
  Object.assign(consignment, { status, changedAt: Date.now() });
}

/** Creates an example product of the demo seller for every state. */
export function bringExamples(world: World, store: Store, now: number) {
  const card = categories.get(50)!;
  const figure = categories.get(41)!;
  const bring = (title: string, price: number, about: Partial<Consignment> = {}, category: Category = card) => {
    const motif = category.motif;
    const number = world.consignments.size;
    const pictures = [1, 2].map((index) => ({
      id: 90_000 + number * 10 + index,
      path: `/produk/${motif}/${number % 8}-${index}.svg`,
    }));
    const game: GameItem | undefined = category.id === 55 ? { name: "Arena Legenda", sells: "Akun" } : undefined;
    const goods = { title, category, price, pictures, game, condition: game ? undefined : 3, weight: game ? 0 : 300 };
    const consignment = Object.assign(consign(world, store, goods), about);
    const at = now - (number + 1) * HOUR;
    const endsAt = consignment.status === "expired" ? at : at + DAY;
    return Object.assign(consignment, { createdAt: at - DAY, changedAt: at, endsAt });
  };
  const isNews = true;

  bring("Kartu Naga Langit Holo", 350_000, { status: "draft" });
  bring("Action Figure Ksatria Baja 1/12", 0, { status: "draft", isPriceUnset: true }, figure);
  bring("Akun Arena Legenda Mythic 92 Skin", 1_500_000, { status: "draft" }, categories.get(55));
  bring("Kartu Serigala Es Full Art", 275_000, { status: "request" });
  bring("Kartu Phoenix Senja PSA 9", 900_000, {
    status: "change",
    offer: offerFor(900_000, { isCurated: true }),
    isNews,
  });
  bring("Kartu Kura-Kura Purba Holo", 400_000, { status: "change", offer: offerFor(400_000), appealPrice: 350_000 });
  bring("Action Figure Penyihir Angin", 250_000, { status: "return", isNews }, figure);
  bring("Kartu Harimau Petir Raw", 150_000, { status: "appeal", offer: offerFor(150_000), appealPrice: 180_000 });
  bring("Kartu Elang Fajar (fotokopi)", 90_000, { status: "decline", isNews });
  bring("Action Figure Robot Laba-Laba", 325_000, { status: "expired" }, figure);
  bring(
    "Action Figure Ninja Kabut",
    210_000,
    { status: "inactive", approvedAt: now - 200 * DAY, priceChanges: 2 },
    figure,
  );

  const sold = bring("Action Figure Ksatria Rubah", 240_000, { status: "approve", approvedAt: now - 9 * DAY }, figure);
  sold.product.stock = 0;
  sold.soldElsewhereAt = now - 3 * DAY;

  const dear = consignmentsOf(world, store).find(({ status, product }) => status === "approve" && product.stock);
  if (!dear) return;
  const offer = offerFor(dear.product.price);
  Object.assign(dear, { status: "change", offer, isNews, changedAt: now - HOUR, endsAt: now + DAY });
}
