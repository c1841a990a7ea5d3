/*
 * Writes a consigned product for its seller: the public product row first, then the state of its
 * approval, its deadlines and the price range offered for it. The fields that need converting are
 * taken out of the consignment by name, and the rest is read from `about`. Because the public row
 * is spread first, a field written after it replaces one of the same name.
 */
import type { Consignment } from "../world/consignments";
import { feeVouchers } from "../world/fees";
import { timeText } from "../world/time";
import type { World } from "../world/world";
import { productRow } from "./product";

/** A product as its seller sees it. */
export function consignmentJson(world: World, consignment: Consignment) {
  const { product, store, game, offer, approvedAt, endsAt, soldElsewhereAt, ...about } = consignment;
  // `endsAt` is one moment with two names: `inactive_at` for the statuses "approve" and
  // "inactive", `expired_at` for the others. The unused name is null.
  const isOnSale = about.status === "approve" || about.status === "inactive";
  // A code that isn't among the fee vouchers counts as no voucher.
  const voucher = feeVouchers.find(({ code }) => code === about.voucher);
  // Compares with undefined, so a moment of 0 would still be written as a time.
  const time = (moment?: number) => (moment === undefined ? null : timeText(moment));
  return {
    ...productRow(world, store.owner)(product),
    st_review: about.status,
    price_down_change: about.priceChanges,
    is_voucher: Number(voucher !== undefined),
    rate_discount_fee: voucher?.rate ?? null,
    rate_discount_type: voucher?.discount_type ?? null,
    is_outright: Number(about.isOutright),
    is_wood_packing: Number(about.isWoodPacked),
    is_insurance: Number(about.isInsured),
    ...about.size,
    warranty_date: about.warrantyEnd ?? null,
    game_id: game?.id ?? null,
    sales_type_id: game?.salesType ?? null,
    account_identity: game?.email ? { email: game.email, image_path: game.identityPhoto ?? null } : null,
    created_at: time(about.createdAt),
    updated_at: time(about.changedAt),
    approved_at: time(approvedAt),
    inactive_at: isOnSale ? time(endsAt) : null,
    expired_at: isOnSale ? null : time(endsAt),
    downprice_admin_expired_at: offer && approvedAt ? time(endsAt) : null,
    marksold_at: time(soldElsewhereAt),
    appeal_price: about.appealPrice ?? null,
    is_notify: Number(about.isNews),
    range_price_min: offer?.min ?? null,
    range_price_max: offer?.max ?? null,
    range_price_max_half_curated: offer?.max ?? null,
    range_price_min_curated: offer?.curated?.min ?? null,
    range_price_max_curated: offer?.curated?.max ?? null,
    rate_price_demand: offer ? "70%" : null,
    rate_price_curated: offer?.curated ? "90%" : null,
  };
}
