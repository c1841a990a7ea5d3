/*
 * Lists the parent categories as expandable tiles. The page itself only reads the parents from
 * CategoriesProductBloc; each tile gets its children from the same bloc by its id. Pulling to
 * refresh and retrying after a failure run the same load.
 */
import RightIcon from "icon:caret-right";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { CategoriesProductBloc, CategoriesProductEvent } from "../categoriesProduct.bloc";
import { ParentCategoryTile } from "./widget/ParentCategoryTile";

export default function SeeAllCategoryPage() {
  // A category without an id gets no tile, since both the request for its children and their place
  // in the state depend on the id.
  const [parents, bloc] = useBloc(CategoriesProductBloc, (state) => state.parentCategories);
  // This event also requests the children again for each parent that already has an entry, so a
  // refresh updates opened tiles too.
  const load = () => bloc.add(CategoriesProductEvent.started());
  return (
    <>
      <AppTopBar title="Kategori Produk" />
      <PullToRefresh onRefresh={load}>
        <div className="flex flex-1 flex-col px-16 pb-24 *:first:-mt-8">
          <LoadedView of={parents} retry={load} skeleton={<WaitingRows />}>
            {(categories) =>
              categories.length ? (
                categories.map(
                  ({ id, name }) => id !== null && <ParentCategoryTile key={id} id={id} name={name ?? ""} />,
                )
              ) : (
                <EmptyState title="Oops, Belum Ada Kategori" message="Kategori tidak ditemukan." />
              )
            }
          </LoadedView>
        </div>
      </PullToRefresh>
    </>
  );
}

/**
 * Copies the border, padding and space between of the real rows, so that the layout shifts little
 * when they arrive. The index can serve as key because the eight rows never change order.
 */
function WaitingRows() {
  return (
    <SkeletonShimmer>
      {Array.from({ length: 8 }, (_, key) => (
        <div key={key} className="flex items-center justify-between border-line border-b py-16">
          <SkeletonBox className="h-16 w-160 rounded-4" />
          <RightIcon className="size-16 text-disabled" />
        </div>
      ))}
    </SkeletonShimmer>
  );
}
