import type { CourierOffer } from "./couriers";
import type { PaymentMethod } from "./paymentMethods";
import type { Goods } from "./products";
import type { Store } from "./stores";
import type { TopupCategory, TopupProduct } from "./topups";
import type { User } from "./users";
import type { Address } from "./world";

/** What somebody has bought, from one store or from several. */
export interface Order {
  id: number;
  kind: "product" | "topup_and_voucher";
  buyer: User;
  /** Game accounts and top-ups go nowhere. */
  address?: Address;
  /** One for each store; a top-up has none. */
  parcels: Parcel[];
  topup?: TopupProduct & { category: TopupCategory; recipient: string };
  /** What is bought, without any fee. */
  amount: number;
  method: PaymentMethod;
  methodFee: number;
  fromWallet: number;
  /** What is to be paid by the method. */
  due: number;
  /** Names it to the payment provider. */
  code: string;
  status: "unpaid" | "paid" | "cancelled";
  createdAt: number;
  expiresAt: number;
  paidAt?: number;
}

export interface Parcel {
  store: Store;
  items: SoldItem[];
  courier?: CourierOffer;
  insurance: number;
  woodPacking: number;
  /** What a game's item needs to know of its buyer. */
  answers?: ReadonlyMap<string, string>;
}

export interface SoldItem extends Goods {
  quantity: number;
  price: number;
}

export type Purchase = Pick<Order, "kind" | "buyer" | "address" | "parcels" | "topup" | "method"> & {
  usesWallet: boolean;
};
