/*
 * Describes complaints in the two shapes that the app knows. Orders from certified stores carry
 * the progress inside the order's own fields, through `complaintFacts` and `summary`; for other
 * stores `chargeJson` writes a separate record with the fine and the return. Both read the same
 * complaint, whose stage decides the status number, the deadlines and which parts are filled. The
 * chat's messages and the numbers of order lines are written here as well.
 */
import { sharesOf } from "../fulfilment";
import { sum } from "../sum";
import {
  type Complaint,
  type ComplaintStage,
  complaintStages,
  deadlineOf,
  exchange,
  finePerPiece,
  isDelivery,
  type Remark,
  wishOf,
} from "../world/complaints";
import type { Deal, SoldItem } from "../world/orders";
import { paymentMethods } from "../world/paymentMethods";
import { cityLabel } from "../world/regions";
import { timeText } from "../world/time";
import type { User } from "../world/users";
import type { Address } from "../world/world";
import { accountNumber } from "./payment";

/** The fields of an order that describe the complaint about it. */
export function complaintFacts(deal: Deal) {
  const { part } = deal;
  const { complaint, store } = part;
  // Without a complaint the order gets just these two fields, and the others are absent instead of
  // null.
  if (!complaint) return { complain_action: null, disable_chat: 0 };
  const { wish, change, agreedAt, isHelpAsked, stage } = complaint;
  const shares = sharesOf(part);
  const deadline = deadlineOf(complaint);
  // A reduction of 0 is written as null, and `fund` looks at the first line only, while the
  // quantity adds up the lines: 2 and 1 pieces give 3. A certified store's deadline appears as
  // `auto_cancel_at` while the goods are to be returned, and as `auto_finish_at` once they or
  // their replacements have arrived back in the stages "returned" and "replaced". In other stages
  // neither field is added, so an order's own value stays.
  return {
    complain_action: wish.solution,
    complain_qty: sum(wish.lines, ({ quantity }) => quantity),
    fund: wish.lines[0]?.reduction || null,
    fund_reason: wish.reason,
    complain_action_change: change?.solution ?? null,
    complain_qty_change: change ? sum(change.lines, ({ quantity }) => quantity) : null,
    fund_change: change?.lines[0]?.reduction || null,
    fund_reason_change: change?.reason ?? null,
    recomplain_approved_at: agreedAt ? timeText(agreedAt) : null,
    disable_chat: Number(stage === "ended"),
    help_admin: Number(isHelpAsked),
    payload_product_complain: wishOf(complaint).lines.map(({ item, quantity, reduction }) => ({
      id: item.product.id,
      qty: quantity,
      price_reduction: reduction || null,
    })),
    total_return_buyer: shares.buyer,
    total_return_seller: shares.seller,
    ...(store.isCertified && {
      complain_official_store: summary(deal, complaint),
      ...(stage === "toReturn" && { auto_cancel_at: timeText(deadline) }),
      ...((stage === "returned" || stage === "replaced") && { auto_finish_at: timeText(deadline) }),
    }),
  };
}

/** The complaint's progress, which the details of an order from a certified store contain. */
function summary(deal: Deal, complaint: Complaint) {
  const { order, part } = deal;
  const { stage, returned, replacement, agreedAt } = complaint;
  const { solution, lines } = wishOf(complaint);
  const home = order.address;
  // An ended complaint has the code 14, unless it was about an exchange, which ends with 24. The
  // return appears once the seller has agreed and the complaint isn't about the delivery.
  // `created_at` is the time of the first message, or of the last change if the talk is empty.
  return {
    id: complaint.id,
    invoice_has_store_id: part.id,
    complaint_number: complaintNumber(complaint),
    qty: sum(lines, ({ quantity }) => quantity),
    is_active_receipt: Number(stage === "toReturn"),
    complaint_action: solution,
    store_id: part.store.id,
    buyer_id: order.buyer.id,
    status: solution !== exchange && stage === "ended" ? 14 : certifiedCodes[stage],
    created_at: timeText(complaint.talk[0]?.at ?? complaint.changedAt),
    return: agreedAt && !isDelivery(complaint) ? { ...storeAddress(deal), ...parcelJson(returned) } : null,
    replacement: replacement
      ? {
          address: home ? wholeAddress(home) : null,
          receiver: home?.recipient ?? null,
          phone: home?.phone,
          ...parcelJson(replacement),
        }
      : null,
  };
}
/**
 * The codes of certified stores. They differ from `chargeCodes` even for the same stage:
 * "toReturn" is 17 here and 11 there.
 */
const certifiedCodes: Readonly<Record<ComplaintStage, number | null>> = {
  asked: null,
  fined: null,
  toReturn: 17,
  returning: 18,
  returned: 19,
  toReplace: 21,
  replacing: 22,
  replaced: 23,
  ended: 24,
};

/**
 * The fine of a store that isn't certified, and the return of its goods. Null until the seller has agreed to take the
 * goods back.
 */
export function chargeJson(deal: Deal) {
  const { order, part } = deal;
  const { complaint, store } = part;
  // Stages that `chargeCodes` leaves out, such as "asked" or "replacing", have no status here, and
  // the check below then returns null for them.
  const status = complaint && chargeCodes[complaint.stage];
  if (!complaint?.agreedAt || !status || store.isCertified || isDelivery(complaint)) return null;
  const { stage, fine, returned, changedAt } = complaint;
  // A cancelled fine counts as none, so its payment fields become null and `total` is worked out
  // again from the pieces.
  const payment = fine?.status === "cancelled" ? undefined : fine;
  // the sandbox can move the complaint on without the seller's payment: the last change then counts as the payment
  const paidAt = stage === "fined" ? payment?.paidAt : (payment?.paidAt ?? changedAt);
  const qty = finedPieces(complaint);
  const method = paymentMethods.find(({ code }) => code === payment?.method.code);
  // Only a stage with an entry in `complaintStages` gets a deadline to show.
  const deadline = complaintStages[stage] ? toldTime(deadlineOf(complaint)) : null;
  // `total` is the amount due, or the part taken from the wallet when nothing is left to pay.
  // Before a payment exists it's the fine per piece times `qty`. A fine that waits for its payment
  // is "PENDING" and comes without the store's address; as soon as `paidAt` is set, it's "PAID"
  // and the address is added.
  return {
    id: complaint.id,
    invoice_has_store_id: part.id,
    complain_number: complaintNumber(complaint),
    complain_action: wishOf(complaint).solution,
    amount_fee_pcs: finePerPiece,
    qty,
    admin_trf: payment?.methodFee ?? null,
    total: payment ? payment.due || payment.fromWallet : finePerPiece * qty,
    is_active_payment: Number(!!payment || !!paidAt),
    payment_paid_at: paidAt ? timeText(paidAt) : null,
    payment_method: payment?.method.category ?? null,
    payment_account_number: payment ? accountNumber(payment) : null,
    payment_code: payment?.code ?? null,
    payment_channel: payment?.method.code ?? null,
    payment_channel_name: method?.name ?? null,
    payment_channel_image: method ? `bank/${method.name.split(" ")[0]}.svg` : null,
    payment_currency: payment ? "IDR" : null,
    payment_status: paidAt ? "PAID" : payment ? "PENDING" : null,
    payment_expired_at: payment ? timeText(payment.expiresAt) : null,
    is_active_receipt: Number(stage === "toReturn"),
    ...(paidAt && storeAddress(deal)),
    ...parcelJson(returned),
    status,
    store_id: store.id,
    buyer_id: order.buyer.id,
    created_at: timeText(complaint.agreedAt),
    updated_at: timeText(changedAt),
    expire: deadline,
    type: part.items.some(({ product }) => product.game) ? "account_item" : "product",
  };
}
/** A time as the app shows it to people: "03 Jan 2027, 00:36". */
const toldTime = (at: number) =>
  new Date(at)
    .toLocaleString("id-ID", {
      day: "2-digit",
      month: "short",
      year: "numeric",
      hour: "2-digit",
      minute: "2-digit",
      timeZone: "Asia/Jakarta",
    })
    .replace(".", ":");
/**
 * Leaving a stage out is meaningful: `chargeJson` returns null for it.
 */
const chargeCodes: Partial<Record<ComplaintStage, number>> = {
  fined: 10,
  toReturn: 11,
  returning: 12,
  returned: 13,
  ended: 14,
};

/**
 * Counts pieces, not lines: a wish for 2 pieces of one item and 3 of another is fined for 5.
 */
export const finedPieces = (complaint: Complaint) => sum(wishOf(complaint).lines, ({ quantity }) => quantity);

function storeAddress({ part: { store, complaint } }: Deal) {
  // The address chosen along with the fine goes before the store's own. Without one, the store's
  // street and district are used with its city's postal code. The phone falls back step by step:
  // chosen address, store, owner, then null.
  const chosen = complaint?.fine?.fined?.address;
  return {
    address: chosen ? wholeAddress(chosen) : wholeAddress({ ...store, postalCode: store.city.postalCode }),
    address_alias: chosen?.label ?? "Toko",
    addressAlias: chosen?.label ?? "Toko",
    region_code: (chosen?.district ?? store.district).id,
    receiver: chosen?.recipient ?? store.name,
    phone: chosen?.phone ?? store.phone ?? store.owner.phone ?? null,
  };
}
/** The address in one line, as people write it on a parcel. */
function wholeAddress({ street, district, postalCode }: Pick<Address, "street" | "district" | "postalCode">): string {
  // Without a district only the street and postal code remain. With one, the line reads street,
  // district, city and province, parted by commas, and the postal code follows after a space.
  const region = district && [district.name, cityLabel(district.city), district.city.province.name];
  return `${[street, ...(region ?? [])].join(", ")} ${postalCode}`;
}
/**
 * Both fields are there even before a parcel exists, as null.
 */
const parcelJson = (parcel: Complaint["returned"]) => ({
  courier_name: parcel?.courier ?? null,
  receipt_number: parcel?.receiptNumber ?? null,
});
const complaintNumber = ({ id }: Complaint) => `KMP/${id}`;

/** Writes a message of a complaint's chat. Censored messages keep their text, which the app hides. */
export const remarkJson =
  (deal: Deal) =>
  ({ id, author, type, text, media, thumbnail, isCensored, replied, at }: Remark): object => ({
    id,
    invoice_id: deal.part.id,
    store_id: deal.part.store.id,
    sender_id: author?.id ?? 0,
    sender_name: author ? nameIn(deal, author) : "Super Admin Velunda",
    profile_picture_path: author?.picture ?? null,
    type,
    description: text,
    media_path: media ?? null,
    media_thumbnail: thumbnail ?? null,
    is_censored: Number(!!isCensored),
    replied: replied ? remarkJson(deal)(replied) : null,
    created_at: timeText(at),
    updated_at: timeText(at),
  });
/**
 * The store's owner speaks under the store's name. This compares user objects, so the author must
 * be the very object that the store holds.
 */
const nameIn = ({ part: { store } }: Deal, user: User) => (user === store.owner ? store.name : user.name);

/** The id of an order's line. It can't be the product's id, because an order can contain two variants of a product. */
export const lineNumber = ({ part }: Deal, item: SoldItem) => part.id * 100 + part.items.indexOf(item);
