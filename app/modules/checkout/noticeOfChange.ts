import type { Amount } from "@/core/money";
import type { CheckoutTotals } from "@/modules/payment/beginPayment";
import { formatRupiah } from "@/ui/format/numbers";
import type { OpenTotals } from "./checkoutTotals";

interface Goods {
  readonly id: number;
  readonly name: string | null;
  readonly price: Amount;
  readonly qty?: number | null;
}

/**
 * Says which goods are gone or new, and which have a new price or quantity, since the buyer last saw them. Returns an
 * empty text if there is no such change.
 */
export function noticeOfChange(seen: readonly Goods[], present: readonly Goods[]): string {
  const gone = seen.filter(({ id }) => !present.some((goods) => goods.id === id));
  const names = gone.map(({ name }) => name ?? "Satu produk").join(", ");
  const changed = present.flatMap((now) => {
    const name = now.name ?? "produk";
    const before = seen.find(({ id }) => id === now.id);
    if (!before) return `${name} baru ditambahkan ke pesananmu.`;
    return [
      now.price === before.price ? [] : `Harga ${name} berubah menjadi ${formatRupiah(now.price)}.`,
      now.qty === before.qty ? [] : `Jumlah ${name} berubah menjadi ${now.qty ?? 1}.`,
    ].flat();
  });
  const notices = names ? [`${names} sudah tidak tersedia.`, ...changed] : changed;
  const first = notices.slice(0, readAtOnce).join(" ");
  const others = notices.length - readAtOnce;
  return others > 0 ? `${first} Ada ${others} perubahan lain.` : first;
}

/**
 * The highest number of changes that a notice describes, because it is shown for a few seconds only. All goods that are
 * gone count as one change.
 */
const readAtOnce = 3;

/** Says that the fees have changed. Call it only if `noticeOfChange` has found no change in the goods. */
export const noticeOfFees = (seen: CheckoutTotals, present: OpenTotals): string =>
  seen.total === present.total ? "" : "Biaya pengirimannya baru saja berubah. Cek lagi ya.";
