import type { Deal, Order, SoldItem } from "./orders";
import { DAY } from "./time";
import type { User } from "./users";

/** What is wrong with an order, what its buyer wants for that, and how far it has got. */
export interface Complaint {
  id: number;
  wish: Wish;
  /** What the buyer wants instead, until the seller agrees to it. */
  change?: Wish;
  agreedAt?: number;
  isHelpAsked: boolean;
  stage: ComplaintStage;
  changedAt: number;
  /** The buyer has thought better of it: nobody gives anything back. */
  isWithdrawn: boolean;
  unboxingLink: string;
  photos: string[];
  /** What the seller owes before the goods come back, once he has begun to pay it. */
  fine?: Order;
  returned?: Parcel;
  replacement?: Parcel;
  /** Oldest first. */
  talk: Remark[];
}

export interface Wish {
  /** The number of a `complaintTypes`. */
  solution: number;
  reason: string;
  lines: ComplainedLine[];
}
export interface ComplainedLine {
  item: SoldItem;
  quantity: number;
  /** For each piece. */
  reduction: number;
}

export interface Parcel {
  courier: string;
  receiptNumber: string;
  sentAt: number;
  arrivedAt?: number;
}

/** Each with the member whose turn it is. A courier, and the staff, need nobody. */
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

/** Something that somebody has said. Without an author it is the marketplace's own word. */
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

/** What a seller pays for each piece that comes back. */
export const finePerPiece = 10_000;

export const fullRefund = 1;
export const priceReduction = 2;
export const exchange = 8;

/** What a buyer can want for goods that came, and what can be wrong with a parcel that does not. */
export const complaintTypes = [
  { id: fullRefund, name: "Full Refund", type: "solution" },
  { id: priceReduction, name: "Pengurangan Harga", type: "solution" },
  { id: exchange, name: "Tukar Barang (Retur)", type: "solution" },
  { id: 3, name: "Barang belum sampai", type: "delivery" },
  { id: 4, name: "Paket hilang di jalan", type: "delivery" },
  { id: 5, name: "Status sampai, tapi barang tidak ada", type: "delivery" },
] as const;

/** Until when somebody has to take the next step. */
export const deadlineOf = ({ changedAt }: Complaint) => changedAt + 3 * DAY;

export const wishOf = ({ change, wish }: Complaint): Wish => change ?? wish;

/** A parcel that does not come is the staff's business. */
export const isDelivery = (complaint: Complaint) => isDeliveryProblem(wishOf(complaint));
/** The buyer complained of such a parcel at first, whatever he wants instead by now. */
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

/** For an order of which somebody has complained before the marketplace opened, or a tester does. */
export function usualComplaint(deal: Deal, solution: number = fullRefund, at = Date.now()): Complaint {
  const lines = deal.part.items.map((item) => ({
    item,
    quantity: 1,
    reduction: solution === priceReduction ? 15_000 : 0,
  }));
  const reason = "Ada goresan di bagian depan, tidak sesuai dengan foto dan deskripsi.";
  return newComplaint(deal, { solution, reason, lines }, { photos: [], unboxingLink: "" }, at);
}

/** As the marketplace writes it into the talk. */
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
