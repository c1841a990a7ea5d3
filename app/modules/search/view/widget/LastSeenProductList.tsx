/*
 * Shows the last seen products as a row of pictures that scrolls sideways, each opening its
 * product through `openProductFromCard`.
 */
import type { LastSeenProductModel } from "@/modules/product/lastSeenProducts";
import { openProductFromCard } from "@/modules/product/openProductFromCard";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";

export function LastSeenProductList({ products }: { products: readonly LastSeenProductModel[] }) {
  // Without products the heading is left out too. This is also the state at first, since the bloc
  // starts with an empty list until `getLastSeenProduct` has read the stored one.
  if (!products.length) return null;
  return (
    <section>
      <h2 className="mb-8 font-medium text-14 text-black">Terakhir Dilihat</h2>
      <ul className="-mx-16 flex gap-12 overflow-x-auto px-16">
        {products.map(({ productId, imageUrl }, index) => (
          <li key={productId}>
            <button
              type="button"
              aria-label={`Produk terakhir dilihat ${index + 1}`}
              onClick={() => openProductFromCard({ productId, imageUrl })}
            >
              <NetworkImageView url={imageUrl} className="size-60 rounded-8 border border-line" />
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
}
