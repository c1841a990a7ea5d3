import type { Deal, Order, SoldItem } from "./orders";
import { DAY } from "./time";
import type { User } from "./users";

/** A complaint about an order, with the buyer's wish and the complaint's progress. */
export interface Complaint {
  id: number;
  wish: Wish;
  /** A new wish that the buyer has sent later. It counts in place of `wish`. */
  change?: Wish;
  agreedAt?: number;
  isHelpAsked: boolean;
  stage: ComplaintStage;
  changedAt: number;
  /** The buyer has withdrawn the complaint, or hasn't returned the goods in time: the seller gets the full earnings. */
  isWithdrawn: boolean;
  unboxingLink: string;
  photos: string[];
  /** The order with which the seller pays the fine. Missing until the seller has chosen a payment method. */
  fine?: Order;
  returned?: Parcel;
  replacement?: Parcel;
  /** The messages of buyer, seller and staff, oldest first. */
  talk: Remark[];
}

export interface Wish {
  /** The id of one of the `complaintTypes`. */
  solution: number;
  reason: string;
  lines: ComplainedLine[];
}
export interface ComplainedLine {
  item: SoldItem;
  quantity: number;
  /** The price reduction for each piece. */
  reduction: number;
}

export interface Parcel {
  courier: string;
  receiptNumber: string;
  sentAt: number;
  arrivedAt?: number;
}

/**
 * The stages of a complaint, with the side whose turn it is. Where neither side is named, the courier acts, or nothing
 * is left to do.
 */
export const complaintStages = {
  asked: "seller",
  fined: "seller",
  toReturn: "buyer",
  returning: undefined,
  returned: "seller",
  toReplace: "seller",
  replacing: undefined,
  replaced: "buyer",
  ended: undefined,
} as const;
export type ComplaintStage = keyof typeof complaintStages;
export const isComplaintStage = (name: unknown): name is ComplaintStage =>
  typeof name === "string" && Object.hasOwn(complaintStages, name);

/** A message in a complaint's chat. Messages without an author come from the marketplace. */
export interface Remark {
  id: number;
  author?: User;
  type: "text" | "image" | "video" | "start" | "end";
  text: string;
  media?: string;
  thumbnail?: string;
  isCensored?: boolean;
  replied?: Remark;
  at: number;
}

/** The fine that a store pays for each returned piece. Certified stores pay none. */
export const finePerPiece = 10_000;

export const fullRefund = 1;
export const priceReduction = 2;
export const exchange = 8;

/**
 * The solutions that a buyer can ask for after the goods have arrived, and the problems with a parcel that hasn't
 * arrived.
 */
export const complaintTypes = [
  { id: fullRefund, name: "Full Refund", type: "solution" },
  { id: priceReduction, name: "Pengurangan Harga", type: "solution" },
  { id: exchange, name: "Tukar Barang (Retur)", type: "solution" },
  { id: 3, name: "Barang belum sampai", type: "delivery" },
  { id: 4, name: "Paket hilang di jalan", type: "delivery" },
  { id: 5, name: "Status sampai, tapi barang tidak ada", type: "delivery" },
] as const;

/** The time until which the next step must be taken. */
export const deadlineOf = ({ changedAt }: Complaint) => changedAt + 3 * DAY;

export const wishOf = ({ change, wish }: Complaint): Wish => change ?? wish;

/** Whether the complaint is now about a parcel that hasn't arrived. The staff settles such complaints. */
export const isDelivery = (complaint: Complaint) => isDeliveryProblem(wishOf(complaint));
/** Whether the complaint began with a parcel that hadn't arrived. Valid only until the seller agrees to a solution. */
export const isAboutDelivery = (complaint?: Complaint) => !!complaint && isDeliveryProblem(complaint.wish);
const isDeliveryProblem = ({ solution }: Wish) =>
  complaintTypes.some(({ id, type }) => id === solution && type === "delivery");

export function newComplaint(
  { order, part }: Deal,
  wish: Wish,
  { photos, unboxingLink }: Pick<Complaint, "photos" | "unboxingLink">,
  at = Date.now(),
): Complaint {
  const complaint: Complaint = {
    id: part.id * 10 + 7,
    wish,
    isHelpAsked: false,
    stage: "asked",
    changedAt: at,
    isWithdrawn: false,
    unboxingLink,
    photos,
    talk: [],
  };
  addRemark(complaint, undefined, "-", { type: "start", at });
  addRemark(complaint, order.buyer, `Komplain diajukan dengan data:${toldWish(wish)}`, { at });
  for (const media of photos) addRemark(complaint, order.buyer, "-", { type: "image", media, at });
  return complaint;
}

/** Creates an example complaint, for orders from before the sandbox started and for testers. */
export function usualComplaint(deal: Deal, solution: number = fullRefund, at = Date.now()): Complaint {
  const lines = deal.part.items.map((item) => ({
    item,
    quantity: 1,
    reduction: solution === priceReduction ? 15_000 : 0,
  }));
  const reason = "Ada goresan di bagian depan, tidak sesuai dengan foto dan deskripsi.";
  return newComplaint(deal, { solution, reason, lines }, { photos: [], unboxingLink: "" }, at);
}

/** The wish as the marketplace writes it into the complaint's chat. */
export function toldWish({ solution, reason, lines }: Wish): string {
  const type = complaintTypes.find(({ id }) => id === solution);
  const facts = [
    `${type?.type === "delivery" ? "Masalah" : "Solusi"}: ${type?.name}`,
    ...lines.map(({ item, quantity }) => `${item.product.title} (${quantity} barang)`),
    `Alasan: ${reason}`,
  ];
  return facts.map((fact) => `<br>&#8226;${fact}`).join("");
}

export function addRemark(
  complaint: Complaint,
  author: User | undefined,
  text: string,
  about: Partial<Remark> = {},
): Remark {
  const id = complaint.id * 1_000 + complaint.talk.length;
  const remark: Remark = { type: "text", at: Date.now(), ...about, id, author, text };
  complaint.talk.push(remark);
  return remark;
}
