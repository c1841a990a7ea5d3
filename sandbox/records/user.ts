/*
 * Writes a member's private account by extending the public profile with contact data, balance,
 * settings, store and addresses. The account status and the membership texts are constants shared
 * by all members, while the progress is calculated from the member's points. The names in `alerts`
 * become one field each, which is 1 unless the member has muted that name.
 */
import type { User } from "../world/users";
import { storeOf, type World } from "../world/world";
import { addressJson } from "./address";
import { publicUserJson } from "./publicUser";
import { storeSummary } from "./store";

/** A member's own account. */
export function userJson(world: World, user: User) {
  const store = storeOf(world, user);
  // `membership_progress` is the share of the points needed for the next tier, so a Silver member
  // with 500 of 2,000 has 25, and it stops at 100. A level without an entry in `nextTierPoints`
  // divides by 1, which gives 100 from the first point on. `verification_identity_count` falls
  // back to 1 for any identity status other than 0 if no tries are recorded.
  return {
    ...publicUserJson(user),
    email: user.email,
    email_verified_at: user.joinedAt,
    phone: user.phone ?? null,
    phone_verified_at: user.phone && !user.hasUnverifiedPhone ? user.joinedAt : null,
    balance: user.balance,
    dob: user.birthDate ?? null,
    pob: user.birthPlace ?? null,
    gender: user.gender ?? null,
    status: 1,
    blocked_count: 0,
    bid_and_run_count: 0,
    verification_identity_count: user.identityTries ?? Number(user.identity !== 0),
    is_social_login: Number(user.isSocial),
    apple_unique_id: user.appleId ?? null,
    is_fill_pass_pin: Number(!!user.pin),
    is_freeze_wd: 0,
    ...Object.fromEntries(alerts.map((name) => [name, Number(!user.muted?.has(name))])),
    ducktape_count: 0,
    ref_code: user.referralCode,
    is_spam: 0,
    created_at: user.joinedAt,
    updated_at: user.joinedAt,
    store: store ? storeSummary(store) : null,
    account_status: accountStatus,
    reason_decline_identity: user.identity === 3 ? "Foto KTP buram. Upload ulang ya." : null,
    membership_progress: Math.min(100, Math.round((user.points / (nextTierPoints[user.level] ?? 1)) * 100)),
    membership_data: membership,
    addressable: [...world.addresses.values()].filter((address) => address.user === user).map(addressJson),
  };
}

/** The switches for the kinds of push messages that a member wants. */
export const alerts = [
  "is_post_notification",
  "is_post_notification_curated",
  "is_post_notification_snatch",
  "is_post_notification_auction",
  "is_post_notification_disscusion",
  "is_post_notification_order_placed",
  "is_post_notification_order_arrived",
  "is_post_notification_order_completed",
] as const;

/**
 * These counts are fixed and don't follow what the member does.
 */
const accountStatus = {
  status: "Safe",
  cancel_order_count: 0,
  cancel_order_limit: 3,
  cancel_order_until: "",
  cancel_order_wording: "Belum ada pesanan yang dibatalkan.",
  nego_count: 0,
  nego_count_limit: 3,
  nego_count_wording: "",
  ducktape_count: 0,
  ducktape_count_limit: 3,
  ducktape_until: "",
  ducktape_wording: "Belum ada pelanggaran di diskusi.",
  bid_and_run_count: 0,
  bid_and_run_limit: 3,
  bid_and_run_wording: "Kamu belum pernah bid & run.",
};

/** For each tier below the highest, the points at which the next tier begins. */
const nextTierPoints: Partial<Record<User["level"], number>> = { Silver: 2_000, Gold: 5_000, Diamond: 9_000 };

/**
 * The limits for gold, diamond and priority_x repeat the values in `nextTierPoints` and appear
 * again in the terms as text. All three places must change together, or the progress won't fit the
 * tiers shown.
 */
const membership = {
  silver: 0,
  silver_wording: "Semua anggota baru mulai dari Silver.",
  silver_terms: "<checklist>Tanpa syarat",
  gold: 2_000,
  gold_wording: "Gold mendapat voucher ongkir setiap bulan.",
  gold_terms: "<ul><li>2.000 poin</li><li>Komplain &lt; 3 dalam 6 bulan</li></ul>",
  diamond: 5_000,
  diamond_wording: "Diamond mendapat potongan fee penjualan.",
  diamond_terms:
    "<ul><li>5.000 poin</li><li>Identitas sudah diverifikasi</li><li>Minimal 20 transaksi selesai dalam setahun terakhir, sebagai pembeli atau penjual</li></ul>",
  priority_x: 9_000,
  priority_x_wording: "Priority X dilayani lebih dulu oleh tim Velunda.",
  priority_x_terms: "9.000 poin",
};
