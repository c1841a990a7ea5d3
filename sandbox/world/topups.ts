import type { User } from "./users";

/** A phone company, with the amounts that it sells. */
export interface TopupCategory {
  slug: string;
  name: string;
  products: TopupProduct[];
}

export interface TopupProduct {
  id: number;
  name: string;
  price: number;
  /** The price that holds from the moment somebody tries to pay the old one. */
  nextPrice?: number;
}

export interface TopupOrder {
  id: number;
  user: User;
  channel: string;
  fromBalance: number;
  /** 0 once it is paid, or has made way for another order. */
  unpaid: number;
}

export function createTopups(): TopupCategory[] {
  return [
    {
      slug: "pulsa-nusasel",
      name: "Nusasel",
      products: [
        { id: 1, name: "Pulsa 10.000", price: 11_500 },
        { id: 2, name: "Pulsa 25.000", price: 26_000 },
        { id: 3, name: "Pulsa 50.000", price: 49_500, nextPrice: 50_500 },
      ],
    },
  ];
}
