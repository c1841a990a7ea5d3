import { formatRupiah } from "@/ui/format/numbers";

interface Goods {
  readonly id: number;
  readonly name: string | null;
  readonly price: number | null;
}

/** Says what is no longer as the buyer saw it last; an empty text when nothing is. */
export function noticeOfChange(seen: readonly Goods[], present: readonly Goods[]): string {
  const presentOf = ({ id }: Goods) => present.find((goods) => goods.id === id);
  const gone = seen.filter((goods) => !presentOf(goods));
  if (gone.length) return `${gone.map(({ name }) => name ?? "Satu produk").join(", ")} sudah tidak tersedia.`;
  const changed = seen.flatMap((goods) => {
    const now = presentOf(goods);
    return now && now.price !== goods.price
      ? [`Harga ${now.name ?? "produk"} berubah menjadi ${formatRupiah(now.price)}.`]
      : [];
  });
  return changed.join(" ");
}
