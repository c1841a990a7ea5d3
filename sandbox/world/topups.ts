import type { Motif } from "../pictures/motifs";

/** A phone company or a game, with the amounts that are sold for it. */
export interface TopupCategory {
  slug: string;
  name: string;
  type: "pulsa" | "topup" | "voucher";
  motif: Motif;
  isDisabled?: boolean;
  isPopular?: boolean;
  products: TopupProduct[];
}

export interface TopupProduct {
  id: number;
  name: string;
  price: number;
  /** The price that holds from the moment somebody tries to pay the old one. */
  nextPrice?: number;
}

export const topupImage = ({ motif, slug }: TopupCategory) => `topup/${motif}/${slug}.svg`;

export function createTopups(): TopupCategory[] {
  return [
    {
      slug: "pulsa-nusasel",
      name: "Nusasel",
      type: "pulsa",
      motif: "phone",
      products: [
        { id: 1, name: "Pulsa 10.000", price: 11_500 },
        { id: 2, name: "Pulsa 25.000", price: 26_000 },
        { id: 3, name: "Pulsa 50.000", price: 49_500, nextPrice: 50_500 },
      ],
    },
    ...games.map(([type, name, motif, unit, state], index) => ({
      slug: `${type}-${name.toLowerCase().replaceAll(" ", "-")}`,
      name,
      type,
      motif,
      isPopular: state === "popular",
      isDisabled: state === "disabled",
      products: [1, 5, 10].map((amount, step) => ({
        id: 100 + index * 10 + step,
        name: `${amount * 50} ${unit}`,
        price: amount * 13_500,
      })),
    })),
  ];
}

const games: readonly [TopupCategory["type"], string, Motif, string, ("popular" | "disabled")?][] = [
  ["topup", "Arena Legenda", "sword", "Permata", "popular"],
  ["topup", "Medan Laga", "shield", "Emas"],
  ["topup", "Negeri Teyra", "gem", "Kristal", "popular"],
  ["topup", "Bola Juara", "ball", "Koin"],
  ["topup", "Robot Perkasa", "robot", "Baut", "disabled"],
  ["voucher", "Orbit Store", "console", "Poin"],
  ["voucher", "Saku Play", "handheld", "Poin"],
  ["voucher", "Balap Kota", "car", "Tiket"],
];
