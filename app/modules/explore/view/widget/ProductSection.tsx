/*
 * Draws product strips for the home page, one for a given collection and one for the products last
 * seen, both cut to the same length.
 */
import { pushNamedRoute } from "@/core/navigator";
import { ProductStrip } from "@/modules/product/ProductStrip";
import { LoadedSection } from "@/ui/loading/LoadedSection";
import { type CollectionSectionEnum, collections } from "../../collections";
import { useSection } from "./useSection";

/**
 * An upper limit: of nine products six are shown, of four all four.
 */
const most = 6;

/** The first products of a collection, with a link to all of them. */
export function CollectionSection({ collection }: { collection: CollectionSectionEnum }) {
  return (
    <LoadedSection
      {...useSection(collection)}
      title={collections[collection].title}
      onSeeAll={() => pushNamedRoute("see-all-collection", { collection })}
      skeleton={<ProductStrip />}
    >
      {(products) => <ProductStrip products={products.slice(0, most)} />}
    </LoadedSection>
  );
}

export function LastSeenSection() {
  // No skeleton is given here, unlike for a collection, and there is no link to a full list.
  return (
    <LoadedSection {...useSection("lastSeen")} title="Cukup Korwa Yang Digantung, Dibawah Ini Jangan">
      {(products) => <ProductStrip products={products.slice(0, most)} />}
    </LoadedSection>
  );
}
