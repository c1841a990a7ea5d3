/*
 * Shows up to four product pictures and a short text that depends on the total number of products.
 */
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { ProductReviewsBloc } from "../../productReviews.bloc";

/**
 * Limits the pictures and also the text: with a total of 7, four pictures are followed by "3+
 * Produk Lainnya".
 */
const most = 4;

/** A preview of the list "Daftar Produk". It stays empty if it can't be loaded. */
export function ProductThumbnails() {
  const [products] = useBloc(ProductReviewsBloc, (state) => valueIn(state.productReviews));
  // The defaults cover a missing value: no pictures, and a total of 0 matches neither text.
  const { data = [], total = 0 } = products ?? {};
  return (
    <span className="flex min-h-30 items-center gap-8 text-10 text-grey-mid">
      {data.slice(0, most).map(({ id, imageablePath }) => (
        <NetworkImageView key={id} url={imageablePath} className="size-30 rounded-4" />
      ))}
      {total === 1 && "Ayo tambah produk lainnya!"}
      {total > most && <span className="truncate">{total - most}+ Produk Lainnya</span>}
    </span>
  );
}
