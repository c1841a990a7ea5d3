import { DAY } from "./time";
import type { User } from "./users";

/** Points that a member has earned or lost. */
export interface PointEntry {
  point: number;
  type: string;
  description: string;
  at: number;
}

/** The points at which each tier begins. */
const tierPoints = { Silver: 0, Gold: 2_000, Diamond: 5_000, "Priority X": 9_000 } as const;

/** Adds one point for each thousand rupiah of a trade, and sets the member's tier by their new total. */
export function earnPoints(user: User, amount: number, type: string, description: string) {
  const point = Math.floor(amount / 1_000);
  if (point <= 0) return;
  user.points += point;
  user.pointHistory = [{ point, type, description, at: Date.now() }, ...pointHistoryOf(user)];
  const tiers = Object.entries(tierPoints).filter(([, from]) => user.points >= from);
  user.level = (tiers.at(-1)?.[0] ?? user.level) as User["level"];
}

export function pointHistoryOf({ pointHistory, points, joinedAt }: User): PointEntry[] {
  if (pointHistory) return pointHistory;
  const joined = Date.parse(`${joinedAt.replace(" ", "T")}+07:00`);
  const welcome = { point: 100, type: "Akun Baru", description: "Selamat datang di Velunda.", at: joined };
  if (points <= 100) return points ? [welcome] : [];
  const trade = (share: number, ago: number) => ({
    point: Math.round((points - 95) * share),
    type: share > 0.4 ? "Transaksi Penjualan Berhasil" : "Transaksi Pembelian Berhasil",
    description: "Poin dari transaksi yang sudah selesai.",
    at: Date.now() - ago * DAY,
  });
  const fine = { point: -5, type: "Batalkan Pesanan", description: "Pesanan dibatalkan.", at: Date.now() - 45 * DAY };
  return [trade(0.3, 2), trade(0.2, 9), fine, trade(0.5, 80), welcome];
}
