/*
 * Builds the catalogue of phone credit, data packages and game top-ups from short tables.
 * `createTopups` turns each game and each carrier into categories, and works out their slugs,
 * product ids and prices. It makes new product objects on every call, so a price that changes in
 * one catalogue doesn't reach another. The field definitions, however, are shared between
 * categories and calls.
 */
import type { Motif } from "../pictures/motifs";

/** A mobile operator or a game, with the amounts that are sold for it. */
export interface TopupCategory {
  slug: string;
  name: string;
  type: "pulsa" | "data_package" | "topup" | "voucher";
  motif: Motif;
  isDisabled?: boolean;
  isPopular?: boolean;
  /**
   * The fields in which the buyer enters the recipient's account. A voucher has none, because anybody can use its code.
   */
  fields: readonly TopupField[];
  products: TopupProduct[];
}

export interface TopupField {
  label: string;
  type: "text" | "number" | "option" | "phone";
  placeholder?: string;
  options?: readonly { label: string; value: string }[];
}

export interface TopupProduct {
  id: number;
  name: string;
  description?: string;
  price: number;
  /**
   * Replaces `price` instead of being subtracted from it. With a price of 67,500, a discount price
   * of 63,000 and a fee of 500, `costOf` gives 63,500.
   */
  discountPrice?: number;
  /** The marketplace's fee. */
  fee?: number;
  isSoldOut?: boolean;
  isPopular?: boolean;
  /** The new price. It takes effect when a member tries to pay the old price. */
  nextPrice?: number;
}

/** The price for the buyer, without the fee of the payment method. */
export const costOf = ({ price, discountPrice, fee = 0 }: TopupProduct) => (discountPrice ?? price) + fee;

/**
 * The slug is part of the path, so a new slug also means a new image:
 * "topup/sword/topup-arena-legenda.svg".
 */
export const topupImage = ({ motif, slug }: TopupCategory) => `topup/${motif}/${slug}.svg`;

/** A mobile operator, with the prefixes of its phone numbers. */
interface Carrier {
  name: string;
  prefixes: readonly string[];
  credit: string;
  /**
   * Without it, `createTopups` makes no category of data packages for the carrier.
   */
  data?: string;
}

/**
 * The order matters. `createTopups` skips the first carrier when it generates credit, because that
 * category is written out by hand with the same slug, and the ids of the other products depend on
 * the position. Each prefix has four digits, since `carrierOf` compares the first four characters,
 * and belongs to one carrier only.
 */
const carriers: readonly Carrier[] = [
  {
    name: "Nusasel",
    prefixes: ["0811", "0812", "0813", "0821", "0822", "0823", "0851", "0852", "0853"],
    credit: "pulsa-nusasel",
    data: "data-nusasel",
  },
  {
    name: "Samudra",
    prefixes: ["0814", "0815", "0816", "0855", "0856", "0857", "0858"],
    credit: "pulsa-samudra",
    data: "data-samudra",
  },
  { name: "Elangtel", prefixes: ["0817", "0818", "0819", "0859", "0877", "0878"], credit: "pulsa-elangtel" },
];

/** Finds the mobile operator of a number in national format, such as 0812… */
export const carrierOf = (number: string) => carriers.find(({ prefixes }) => prefixes.includes(number.slice(0, 4)));

/**
 * Ids must be unique across categories, so each group has its own range: 1 to 6 for the first
 * carrier's credit, from 100 for games, from 300 for other credit and from 400 for data packages.
 * Within a range each entry gets a block of ten. The third game has index 2, so its products are
 * 120 to 123. An entry with more than ten products would run into the next block.
 */
export function createTopups(): TopupCategory[] {
  return [
    {
      slug: "pulsa-nusasel",
      name: "Nusasel",
      type: "pulsa",
      motif: "phone",
      fields: [phone],
      products: [
        { id: 1, name: "Pulsa 10.000", price: 11_500 },
        { id: 2, name: "Pulsa 25.000", price: 26_000 },
        { id: 3, name: "Pulsa 50.000", price: 49_500, nextPrice: 50_500 },
        { id: 4, name: "Pulsa 100.000", price: 100_500, discountPrice: 98_000 },
        { id: 5, name: "Pulsa 150.000", price: 150_500, isSoldOut: true },
        { id: 6, name: "Pulsa 200.000", description: "Masa aktif 60 hari", price: 200_000, discountPrice: 195_000 },
      ],
    },
    ...games.map(({ name, type, fields = [], unit, ...game }, index) => ({
      ...game,
      slug: `${type}-${name.toLowerCase().replaceAll(" ", "-")}`,
      name,
      type,
      fields,
      products: [1, 3, 5, 10].map((amount, step) => ({
        id: 100 + index * 10 + step,
        name: `${amount * 50} ${unit}`,
        price: amount * 13_500,
        discountPrice: amount === 5 ? 63_000 : undefined,
        fee: 500,
        isPopular: amount === 3,
      })),
    })),
    ...carriers.slice(1).map(({ name, credit }, index) => ({
      slug: credit,
      name,
      type: "pulsa" as const,
      motif: "phone" as const,
      fields: [phone],
      products: [10, 25, 50, 100].map((amount, step) => ({
        id: 300 + index * 10 + step,
        name: `Pulsa ${amount}.000`,
        price: amount * 1_000 + 1_200,
      })),
    })),
    ...carriers.flatMap(({ name, data }, index) =>
      data
        ? {
            slug: data,
            name,
            type: "data_package" as const,
            motif: "phone" as const,
            fields: [phone],
            products: packages.map((bundle, step) => ({ ...bundle, id: 400 + index * 10 + step, fee: 1_000 })),
          }
        : [],
    ),
  ];
}

const phone: TopupField = { label: "Nomor HP", type: "phone", placeholder: "0812…" };

/**
 * Shared by all carriers that sell data. `createTopups` copies each package and adds the id and a
 * fee of 1,000, so the one for 69,000 costs the buyer 70,000.
 */
const packages = [
  { name: "Internet 3 GB, 7 hari", description: "3 GB di semua jaringan, berlaku 24 jam sehari.", price: 18_000 },
  {
    name: "Internet 15 GB, 30 hari",
    description: "10 GB di semua jaringan dan 5 GB untuk game. Sisa kuota hangus setelah 30 hari.",
    price: 75_000,
    discountPrice: 69_000,
  },
  { name: "Internet 40 GB, 30 hari", description: "40 GB di semua jaringan.", price: 125_000 },
  { name: "Malam 20 GB, 30 hari", price: 30_000, isSoldOut: true },
];

const userId: TopupField = { label: "User ID", type: "number", placeholder: "12345678" };
/**
 * The values follow the order of the names: "Eropa" as the third name gets "srv-3". A name
 * inserted before it would change its value.
 */
const server = (...names: string[]): TopupField => ({
  label: "Server",
  type: "option",
  placeholder: "Pilih server",
  options: names.map((label, index) => ({ label, value: `srv-${index + 1}` })),
});

interface Game extends Pick<TopupCategory, "name" | "motif" | "isPopular" | "isDisabled"> {
  type: "topup" | "voucher";
  /**
   * Follows the amount in product names, as in "150 Permata".
   */
  unit: string;
  fields?: TopupField[];
}

/**
 * The position of a game decides its product ids, so a new game belongs at the end. A changed name
 * changes the slug.
 */
const games: readonly Game[] = [
  {
    name: "Arena Legenda",
    type: "topup",
    motif: "sword",
    unit: "Permata",
    isPopular: true,
    fields: [userId, { label: "Zone ID", type: "number", placeholder: "2041" }],
  },
  { name: "Medan Laga", type: "topup", motif: "shield", unit: "Emas", fields: [userId] },
  {
    name: "Negeri Teyra",
    type: "topup",
    motif: "gem",
    unit: "Kristal",
    isPopular: true,
    fields: [userId, server("Asia", "Amerika", "Eropa")],
  },
  {
    name: "Bola Juara",
    type: "topup",
    motif: "ball",
    unit: "Koin",
    fields: [
      userId,
      server("Liga Barat", "Liga Timur"),
      { label: "Nama Klub", type: "text", placeholder: "Garuda FC" },
    ],
  },
  { name: "Robot Perkasa", type: "topup", motif: "robot", unit: "Baut", isDisabled: true, fields: [userId] },
  { name: "Orbit Store", type: "voucher", motif: "console", unit: "Poin" },
  { name: "Saku Play", type: "voucher", motif: "handheld", unit: "Poin" },
  { name: "Balap Kota", type: "voucher", motif: "car", unit: "Tiket" },
];
