import type { Complaint } from "./complaints";
import type { CourierOffer } from "./couriers";
import type { PaymentMethod } from "./paymentMethods";
import type { Goods } from "./products";
import type { Store } from "./stores";
import type { TopupCategory, TopupProduct } from "./topups";
import type { User } from "./users";
import type { Address, World } from "./world";

/** A purchase from one or several stores, a top-up, or the fine for a complaint. */
export interface Order {
  id: number;
  kind: "product" | "topup_and_voucher" | "complaint_charge";
  buyer: User;
  /** Missing if nothing is shipped, as for game accounts and top-ups. */
  address?: Address;
  /** One part for each store. Top-ups and fines have none. */
  parcels: StoreOrder[];
  topup?: TopupProduct & { category: TopupCategory; recipient: string };
  /** The complaint for which the seller pays a fine with this order. */
  fined?: Fined;
  /** The state of a top-up after its payment. */
  topupState?: "processing" | "completed" | "failed" | "returned";
  /** The price of the goods, the top-up or the fine, without the costs of shipping and payment. */
  amount: number;
  method: PaymentMethod;
  methodFee: number;
  fromWallet: number;
  /** The amount to pay with the payment method, after the wallet's part. */
  due: number;
  /** The order's code at the payment provider. */
  code: string;
  status: "unpaid" | "paid" | "cancelled";
  createdAt: number;
  expiresAt: number;
  paidAt?: number;
}

interface Fined {
  deal: Deal;
  amount: number;
  /** The address to which the buyer returns the goods. Game accounts and items need none. */
  address?: Address;
}

export interface Parcel {
  store: Store;
  items: SoldItem[];
  courier?: CourierOffer;
  insurance: number;
  woodPacking: number;
  /** The buyer's answers about a game item, such as the player's id. */
  answers?: ReadonlyMap<string, string>;
}

/** One store's part of an order. Buyers and sellers call this part the order. */
export interface StoreOrder extends Parcel {
  id: number;
  /** The states so far, oldest first. Empty until the order is paid. */
  steps: { state: OrderState; at: number }[];
  /** How the buyer won the product against other bidders, and what the seller earns on top of the price. */
  wonBy?: { way: "snatch" | "auction"; bonus: number };
  /** The code with which a courier was booked for the pickup. */
  bookingCode?: string;
  receiptNumber?: string;
  /** The courier that the seller has used instead of the buyer's choice. */
  sender?: CourierOffer;
  /** The login data of the bought game account. */
  account?: ReadonlyMap<string, string>;
  cancelRequest?: "PENDING" | "APPROVED" | "REJECTED";
  /** Why the order was cancelled, or why its cancellation was requested. */
  reason?: string;
  /** The buyer's complaint about the order. */
  complaint?: Complaint;
  /** The members who have seen the order since its state last changed. */
  seenBy: Set<User>;
}

/** In the state `confirming`, the store still has to accept the order, or other members can still outbid the buyer. */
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
  /** A won bid: the piece was already taken from the stock when the first buyer bought it. */
  isWon?: boolean;
  quantity: number;
  price: number;
}

export type Purchase = Pick<Order, "kind" | "buyer" | "address" | "topup" | "fined" | "method"> & {
  parcels: Parcel[];
  usesWallet: boolean;
};

/** Creates one store's part of an order. Its id is never the id of a whole order. */
export function storeOrderOf(parcel: Parcel, order: number, place: number): StoreOrder {
  return { ...parcel, id: 50_000 + order * 50 + place, steps: [], seenBy: new Set() };
}

/** One store's part of an order, with the whole order. */
export interface Deal {
  order: Order;
  part: StoreOrder;
}

export const dealsOf = ({ orders }: World) => dealsIn([...orders.values()]);
export const dealsIn = (orders: readonly Order[]): Deal[] =>
  orders.flatMap((order) => order.parcels.map((part) => ({ order, part })));

export const stateOf = ({ steps }: StoreOrder) => steps.at(-1)?.state;
