import type { Motif } from "../pictures/motifs";
import { type Category, shelves } from "./categories";
import type { Dice } from "./dice";
import { type City, cities } from "./regions";
import type { Store } from "./stores";
import { DAY, HOUR, MINUTE } from "./time";
import type { User } from "./users";

export interface Product {
  id: number;
  title: string;
  description: string;
  category: Category;
  /** Missing for a few products that have lost their store. */
  store?: Store;
  city: City;
  price: number;
  /** The new price. It takes effect when a member tries to pay the old price. */
  nextPrice?: number;
  /** The discount in percent. `price` already includes the discount. */
  discount: number;
  /** The id of one of the `conditions`. Missing for game accounts and items. */
  condition?: number;
  stock: number;
  minimumBuy: number;
  weight: number;
  /** The length of the warranty, such as "12-m" for twelve months. Missing without a warranty. */
  warranty?: string;
  game?: GameItem;
  cardType?: "graded" | "raw";
  isCurated: boolean;
  pictures: Picture[];
  rating: number;
  reviews: number;
  views: number;
  sold: number;
  approvedAt: number;
  variants?: Variants;
  bidding?: Bidding;
  /** Only listed in its own store, so that the many products of the largest store don't fill all other lists. */
  isInStoreOnly?: true;
}

/** A product, or one of its variants. */
export interface Goods {
  product: Product;
  variant?: number;
}

const combinationOf = ({ product, variant }: Goods) => product.variants?.combinations.find(({ id }) => id === variant);

export function priceOf(goods: Goods): number {
  const combination = combinationOf(goods);
  return combination ? combination.price * (1 - combination.discount / 100) : goods.product.price;
}

export const stockOf = (goods: Goods) =>
  Math.min(goods.product.stock, combinationOf(goods)?.stock ?? goods.product.stock);

/** Takes pieces from the stock, or returns them if the number is negative. */
export function takeFromStock({ isWon, ...goods }: Goods & { isWon?: boolean }, pieces: number) {
  if (isWon) return;
  goods.product.stock -= pieces;
  const combination = combinationOf(goods);
  if (combination) combination.stock -= pieces;
}

/** Expensive goods must be insured, and heavy goods need a wooden crate. */
export const needsInsurance = ({ price, game }: Product) => !game && price >= 2_000_000;
export const needsWoodPacking = ({ weight }: Product) => weight > 5_800;

export interface Picture {
  id: number;
  path: string;
}

/** What only game accounts and game items have. */
export interface GameItem {
  name: string;
  sells: "Akun" | "Item";
}

/** The bidding for a sold product: for a while, others can take the product over by offering more. */
export interface Bidding {
  buyer: User;
  startsAt: number;
  endsAt: number;
  /** The highest bid first. */
  bids: { bidder: User; amount: number; at: number }[];
  /** The members who have cancelled a bid, once for each cancelled bid. */
  cancelled?: User[];
  /** The number of turns to pay that had ended when a tester last skipped a turn, including the skipped turn. */
  skipped?: number;
  /** The winner who has paid. */
  soldTo?: User;
  /** The bidders who have seen their place in the queue since `tellBidders` was last called. */
  seenBy?: Set<User>;
}

export interface Variants {
  dimensions: { id: number; name: string; options: { id: number; name: string }[] }[];
  combinations: { id: number; options: number[]; price: number; discount: number; stock: number; picture?: number }[];
}

const productCount = 2_000;
const gradeValue = [1, 1, 0.92, 0.8, 0.7, 0.55];

export function createProducts(dice: Dice, stores: Store[], users: User[], now: number): Map<number, Product> {
  const products = new Map<number, Product>();
  const offers = shelves.map(({ category, shelf, sells }) => ({
    category,
    motif: shelf.motif,
    game: sells && { name: gameOn(shelf.name), sells },
    titles: dice.shuffle(
      Object.entries(shelf.names).flatMap(([name, price]) =>
        Object.entries(shelf.editions).map(([edition, factor]) => ({
          text: `${name} ${edition}`,
          price: price * factor * 1_000,
        })),
      ),
    ),
  }));

  for (let id = 1; id <= productCount; id++) {
    const { titles, ...offer } = offers[id % offers.length]!;
    const title = titles[Math.floor(id / offers.length)]!;
    products.set(id, createProduct({ ...offer, dice, id, title, stores, now }));
  }
  addBids(dice, products, users, now);
  return products;
}

interface Offer {
  dice: Dice;
  id: number;
  category: Category;
  motif: Motif;
  game?: GameItem;
  title: { text: string; price: number };
  stores: Store[];
  now: number;
}

/**
 * Creates a product. The product's id decides what is special about it, which spreads the special cases over the
 * categories.
 */
function createProduct({ dice, id, category, motif, game, title, stores, now }: Offer): Product {
  const store = id % 89 === 0 ? undefined : id % 40 === 7 ? stores[0] : dice.pick(stores);
  const condition = game ? undefined : conditionOf(title.text, dice);
  const discount = id % 5 === 3 ? dice.between(1, 8) * 5 : 0;
  const worth = title.price * (gradeValue[condition ?? 1] ?? 1) * (0.92 + dice.roll() * 0.16);
  const price = roundPrice(worth * (1 - discount / 100));
  const isReviewed = id % 4 !== 0;
  const pictures = picturesOf(id, motif, id % 97 === 0 ? 0 : dice.between(1, 5));
  const stock = id % 11 === 0 ? 0 : game?.sells === "Akun" ? 1 : dice.between(1, 12);

  return {
    id,
    title: title.text,
    description: describe(title.text, condition, game),
    category,
    store,
    city: store?.city ?? dice.pick([...cities.values()]),
    price,
    discount,
    // products of certified stores are only new or used, without finer grades
    condition: condition && store?.isCertified ? Math.min(condition, 2) : condition,
    stock,
    minimumBuy: id % 50 === 6 ? Math.min(2, stock) : 1,
    weight: game ? 0 : dice.between(1, 60) * 100,
    warranty: !game && id % 3 === 0 ? dice.pick(["7-d", "2-w", "6-m", "12-m", "2-y", "lifetime"]) : undefined,
    game,
    cardType: motif !== "cards" ? undefined : /PSA|BGS/.test(title.text) ? "graded" : "raw",
    isCurated: id % 9 === 4,
    pictures,
    rating: isReviewed ? dice.between(20, 50) / 10 : 0,
    reviews: isReviewed ? dice.between(1, 420) : 0,
    views: dice.between(10, 15_000),
    sold: dice.between(0, 600),
    approvedAt: now - dice.between(10, 120 * 24 * 60) * MINUTE,
    variants: !game && stock && id % 8 === 3 ? variantsOf(dice, id, price, pictures) : undefined,
  };
}

/** The game of a shelf. All game items are for the same game. */
const gameOn = (shelf: string) => (shelf.startsWith("Akun ") ? shelf.replace("Akun ", "") : "Negeri Teyra");

/** Returns a condition that doesn't contradict a title such as "baru" (new) or "bekas" (used). */
function conditionOf(title: string, dice: Dice): number {
  if (/baru|segel/i.test(title)) return 1;
  return dice.between(/second|bekas|eks |ex |preloved|loose|copotan|VG|opened/i.test(title) ? 3 : 1, 5);
}

/**
 * Returns the paths of a product's pictures. Products of a kind share eight sets of pictures, because browsers render
 * these drawings far more slowly than photos.
 */
function picturesOf(id: number, motif: Motif, count: number): Picture[] {
  return Array.from({ length: count }, (_, index) => ({
    id: id * 10 + index,
    path: `/produk/${motif}/${id % 8}-${index + 1}.svg`,
  }));
}

function describe(title: string, condition = 0, game?: GameItem): string {
  if (game?.sells === "Akun") {
    return `${title}.\n\nData akun lengkap dan bisa diganti ke email kamu. Detail skin dan hero ada di foto.\n\nSetelah pembayaran, data akun dikirim lewat chat dalam 1x24 jam. Mohon amankan akun sebelum menyelesaikan pesanan.`;
  }
  if (game) {
    return `${title} untuk ${game.name}.\n\nItem dikirim langsung di dalam game. Isi ID dan server dengan benar, ya.\n\nProses 5 sampai 30 menit pada pukul 09.00-22.00.`;
  }
  const state = [
    "",
    "Barang baru, segel utuh.",
    "Barang baru, kotak hanya dibuka untuk pengecekan.",
    "Bekas koleksi pribadi, terawat dan hampir tanpa cacat.",
    "Bekas pakai, berfungsi normal, ada sedikit baret.",
    "Kondisi sesuai foto, silakan dicek dengan teliti.",
  ][condition];
  return `${title}.\n\n${state}\n\nDikemas dengan bubble wrap tebal dan kardus keras. Silakan tanya dulu di diskusi bila ada yang kurang jelas. Barang yang sudah dibeli tidak dapat ditukar, kecuali tidak sesuai deskripsi.`;
}

function variantsOf(dice: Dice, id: number, price: number, pictures: Picture[]): Variants {
  const dimensions = [
    { id: 1, name: "Warna", options: ["Hitam", "Putih", "Merah", "Biru"].slice(0, dice.between(2, 4)) },
    { id: 2, name: "Paket", options: ["Standar", "Lengkap"] },
  ].map((dimension) => ({
    ...dimension,
    options: dimension.options.map((name, index) => ({ id: dimension.id * 10 + index, name })),
  }));
  const [colours, packs] = dimensions.map(({ options }) => options);
  const pairs = (colours ?? []).flatMap((colour) => (packs ?? []).map((pack) => [colour.id, pack.id]));
  return {
    dimensions,
    combinations: pairs.map((options, index) => ({
      id: id * 100 + index,
      options,
      price: roundPrice(price * (options[1] === 21 ? 1.25 : 1)),
      discount: index === 2 ? 20 : 0,
      stock: index === 1 ? 0 : dice.between(1, 6),
      picture: pictures[index % (pictures.length || 1)]?.id,
    })),
  };
}

/**
 * Opens some sold products to bids. Half of the biddings are still running. The demo buyer has bid for the first four
 * products, is the first buyer of the fifth, and is both first buyer and highest bidder of the sixth.
 */
function addBids(dice: Dice, products: Map<number, Product>, users: User[], now: number) {
  const buyer = users[0]!;
  const others = users.slice(3);
  const sold = [...products.values()].filter(({ stock, game, pictures }) => stock === 0 && !game && pictures.length);

  for (const [index, product] of sold.slice(0, 28).entries()) {
    const isRunning = index % 2 === 0;
    const endsAt = isRunning ? now + dice.between(1, 40) * HOUR : now - (index < 6 ? 1 : dice.between(20, 72)) * HOUR;
    const bidders = dice.shuffle(others).slice(0, index % 7 === 6 ? 0 : dice.between(1, 6));
    if (index < 4) bidders.splice(Math.floor(index / 2), 0, buyer);
    if (index === 5) bidders.unshift(buyer);
    product.approvedAt = endsAt - 6 * DAY;
    product.bidding = {
      buyer: index === 4 || index === 5 ? buyer : others[index]!,
      startsAt: endsAt - 2 * DAY,
      endsAt,
      bids: bidders.map((bidder, rank) => ({
        bidder,
        amount: roundPrice(product.price * (1.4 - rank * 0.05)),
        at: endsAt - 2 * DAY + (bidders.length - rank) * HOUR,
      })),
    };
  }
}

/** Rounds a price as people write prices: to a multiple of 1.000, 5.000 or 50.000 rupiah. */
function roundPrice(price: number): number {
  const step = price < 100_000 ? 1_000 : price < 1_000_000 ? 5_000 : 50_000;
  return Math.max(step, Math.round(price / step) * step);
}
