/*
 * Shows a parent category as a button that opens a grid of its children. Whether it is open is
 * local state, while the children live in CategoriesProductBloc under the parent's id, so closing
 * the tile does not discard them. Opening requests them if there are none to show, and a tap on a
 * child opens its products.
 */
import DownIcon from "icon:caret-down";
import { type ReactNode, useState } from "react";
import { valueIn, waiting } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { LoadedView } from "@/ui/loading/LoadedView";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { CategoryTile } from "@/ui/products/CategoryTile";
import { CategoriesProductBloc, CategoriesProductEvent } from "../../categoriesProduct.bloc";
import { openCategoryProducts } from "../../openProducts";

/** A parent category, which expands to show its children. */
export function ParentCategoryTile({ id, name }: { id: number; name: string }) {
  const [isExpanded, setExpanded] = useState(false);
  // There is no entry for this id before the first request, and the default then stands in as a
  // list that is still loading.
  const [children = waiting, bloc] = useBloc(CategoriesProductBloc, ({ childCategories }) => childCategories[id]);
  const load = () => void bloc.add(CategoriesProductEvent.getChildCategories({ id }));
  const toggle = () => {
    setExpanded(!isExpanded);
    // isExpanded still has the value from before the tap, so false means that the tile is opening
    // now. Children that are already there are shown without a request. If they were never loaded,
    // failed to load or came back empty, they are asked for again; while a request for this id is
    // running, the bloc drops the extra event.
    if (!isExpanded && !valueIn(children)?.length) load();
  };
  return (
    <section aria-label={name}>
      <button
        type="button"
        aria-expanded={isExpanded}
        onClick={toggle}
        className="flex w-full items-center justify-between gap-12 border-line border-b py-16 text-left text-12 leading-135"
      >
        {name}
        <DownIcon className={`size-16 transition-transform ${isExpanded ? "rotate-180" : ""}`} />
      </button>
      {isExpanded && (
        <LoadedView of={children} retry={load} skeleton={<WaitingTiles />} failure="section">
          {(categories) => (
            <TileGrid>
              {categories.map((child, index) => (
                <div key={child.id ?? index} className="aspect-square">
                  <CategoryTile
                    imageUrl={child.image}
                    title={child.name ?? ""}
                    onPress={() => openCategoryProducts(child)}
                  />
                </div>
              ))}
            </TileGrid>
          )}
        </LoadedView>
      )}
    </section>
  );
}

/**
 * Uses the same grid as the real tiles, so the eight placeholders fill rows of 3, 3 and 2 where
 * the children will appear.
 */
const WaitingTiles = () => (
  <SkeletonShimmer>
    <TileGrid>
      {Array.from({ length: 8 }, (_, key) => (
        <SkeletonBox key={key} className="aspect-square rounded-8" />
      ))}
    </TileGrid>
  </SkeletonShimmer>
);

/**
 * For a parent without children the grid has no content, and empty:hidden then removes it, so that
 * its vertical padding leaves no gap.
 */
const TileGrid = ({ children }: { children: ReactNode }) => (
  <div className="grid grid-cols-3 gap-10 py-12 empty:hidden">{children}</div>
);
