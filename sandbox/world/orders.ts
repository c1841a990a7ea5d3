import type { Complaint } from "./complaints";
import type { CourierOffer } from "./couriers";
import type { PaymentMethod } from "./paymentMethods";
import type { Goods } from "./products";
import type { Store } from "./stores";
import type { TopupCategory, TopupProduct } from "./topups";
import type { User } from "./users";
import type { Address, World } from "./world";

/** What somebody has bought, from one store or from several. */
export interface Order {
  id: number;
  kind: "product" | "topup_and_voucher" | "complaint_charge";
  buyer: User;
  /** Game accounts and top-ups go nowhere. */
  address?: Address;
  /** One for each store; a top-up has none. */
  parcels: StoreOrder[];
  topup?: TopupProduct & { category: TopupCategory; recipient: string };
  /** What a seller pays for, before the goods of a complaint come back to him. */
  fined?: Fined;
  /** What has become of a paid top-up. */
  topupState?: "processing" | "completed" | "failed" | "returned";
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

export interface Fined {
  deal: Deal;
  amount: number;
  /** Where the goods shall come back to; game accounts come by themselves. */
  address?: Address;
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

/** What one store owes its customer. Both of them call this the order. */
export interface StoreOrder extends Parcel {
  id: number;
  /** Oldest first; none before the order is paid. */
  steps: { state: OrderState; at: number }[];
  /** How the buyer came to it, where others wanted it, too, and what that brings the seller on top. */
  wonBy?: { way: "snatch" | "auction"; bonus: number };
  /** A courier will come for it. */
  bookingCode?: string;
  receiptNumber?: string;
  /** The seller took another courier. */
  sender?: CourierOffer;
  /** What the buyer needs to get into the game account. */
  account?: ReadonlyMap<string, string>;
  cancelRequest?: "PENDING" | "APPROVED" | "REJECTED";
  /** Why somebody turned it, or its cancelling, down. */
  reason?: string;
  /** Its buyer has complained of it. */
  complaint?: Complaint;
  /** Who has looked at it since its last step. */
  seenBy: Set<User>;
}

/** `confirming`: the store has to agree, or others can still take it over. */
export const orderStates = [
  "confirming",
  "packing",
  "sending",
  "arrived",
  "complained",
  "finished",
  "declined",
] as const;
export type OrderState = (typeof orderStates)[number];
export const isOrderState = (name: unknown): name is OrderState => orderStates.some((state) => state === name);

export interface SoldItem extends Goods {
  /** The piece that somebody else had bought before, so that none leaves the stock. */
  isWon?: boolean;
  quantity: number;
  price: number;
}

export type Purchase = Pick<Order, "kind" | "buyer" | "address" | "topup" | "fined" | "method"> & {
  parcels: Parcel[];
  usesWallet: boolean;
};

/** One store's part of an order. Its number is unlike that of any whole order. */
export function storeOrderOf(parcel: Parcel, order: number, place: number): StoreOrder {
  return { ...parcel, id: 50_000 + order * 50 + place, steps: [], seenBy: new Set() };
}

/** One store's part, with the whole that it belongs to. */
export interface Deal {
  order: Order;
  part: StoreOrder;
}

export const dealsOf = ({ orders }: World) => dealsIn([...orders.values()]);
export const dealsIn = (orders: readonly Order[]): Deal[] =>
  orders.flatMap((order) => order.parcels.map((part) => ({ order, part })));

export const stateOf = ({ steps }: StoreOrder) => steps.at(-1)?.state;
