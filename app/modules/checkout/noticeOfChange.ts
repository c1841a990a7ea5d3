import type { Amount } from "@/core/money";
import { formatRupiah } from "@/ui/format/numbers";

interface Goods {
  readonly id: number;
  readonly name: string | null;
  readonly price: Amount;
  readonly qty?: number | null;
}

/** Says what is no longer as the buyer saw it last; an empty text when nothing is. */
export function noticeOfChange(seen: readonly Goods[], present: readonly Goods[]): string {
  const presentOf = ({ id }: Goods) => present.find((goods) => goods.id === id);
  const gone = seen.filter((goods) => !presentOf(goods));
  if (gone.length) return `${gone.map(({ name }) => name ?? "Satu produk").join(", ")} sudah tidak tersedia.`;
  const changed = present.flatMap((now) => {
    const name = now.name ?? "produk";
    const before = seen.find(({ id }) => id === now.id);
    if (!before) return `${name} baru ditambahkan ke pesananmu.`;
    return [
      now.price === before.price ? [] : `Harga ${name} berubah menjadi ${formatRupiah(now.price)}.`,
      now.qty === before.qty ? [] : `Jumlah ${name} berubah menjadi ${now.qty ?? 1}.`,
    ].flat();
  });
  return changed.join(" ");
}
