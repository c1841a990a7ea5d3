/*
 * Shows the filter buttons and sheets with sample data, so that their variants can be tried by
 * hand. The filter samples discard what the user applies. The rating sample keeps its result in
 * local state, and the certified store samples send theirs to `CertifiedStoreBloc`, whose reloaded
 * lists then change the button labels.
 */
import { useState } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { CertifiedStoreBloc, CertifiedStoreEvent } from "@/modules/feed/certifiedStore.bloc";
import { pickRating } from "@/modules/rating/view/widget/pickRating";
import { Button } from "@/ui/buttons/Button";
import { Piece } from "@/ui/gallery/GalleryPage";
import { FilterButton } from "./FilterButton";
import { orderIn } from "./filterChoice";
import { openFilterSheet } from "./openFilterSheet";
import { openSortSheet } from "./openSortSheet";

/**
 * Stands in for callbacks whose result the gallery doesn't need.
 */
const nothing = () => {};
/**
 * These pages have different sections, which together include all those of the filter sheet.
 */
const pages = ["feeds", "search", "categories"] as const;

export default function FilterGallery() {
  // `pickRating` may resolve without a value, in which case the label keeps the previous rating.
  const [rating, setRating] = useState(4);
  return (
    <>
      <Piece name="FilterButton">
        <FilterButton opens="filter" marked onPress={nothing} />
        <FilterButton opens="filter" marked={false} boxed onPress={nothing} />
        <FilterButton opens="sort" marked={false} labelled onPress={nothing} />
      </Piece>
      <Piece name="FilterSheet">
        {pages.map((page) => (
          <Button
            key={page}
            label={page}
            onPress={() =>
              openFilterSheet({
                page,
                request: { isCertified: page === "search", maxPrice: 500_000 },
                onApply: nothing,
                onReset: nothing,
              })
            }
          />
        ))}
      </Piece>
      <Piece name="SortSheet">
        <Button label="rating" onPress={() => openSortSheet({ page: "rating", order: "newest", onApply: nothing })} />
        <CertifiedStores />
      </Piece>
      <Piece name="RatingFilterSheet">
        <Button label={String(rating)} onPress={async () => setRating((await pickRating(rating)) ?? rating)} />
      </Piece>
    </>
  );
}

/** Each button shows the name of the first store or product in the chosen order. */
function CertifiedStores() {
  // The two lists keep their order in different places: the stores in `storeFilter`, the products
  // in the query of the loaded list.
  const [{ storeFilter, listCertifiedStore, products }, bloc] = useBloc(CertifiedStoreBloc);
  const sortStores = () =>
    openSortSheet({
      page: "certifiedStore",
      order: storeFilter ?? "newest",
      // The sheet hands over a `FeedFilter` name such as "highest", not the server's key.
      onApply: (filter) => bloc.add(CertifiedStoreEvent.getCertifiedStore({ filter })),
    });
  const sortProducts = () =>
    openSortSheet({
      page: "certifiedFeed",
      order: orderIn(products.query),
      // The next opening reads the order back from `products.query`, so the sheet starts with the
      // order last requested.
      onApply: (filter) => bloc.add(CertifiedStoreEvent.getFeedCertified({ filter })),
    });
  // Until a list has a first item with a name, its button shows a fixed label and can still open
  // the sheet.
  return (
    <>
      <Button label={valueIn(listCertifiedStore)?.[0]?.name ?? "certifiedStore"} onPress={sortStores} />
      <Button label={valueIn(products)?.[0]?.name ?? "certifiedFeed"} onPress={sortProducts} />
    </>
  );
}
