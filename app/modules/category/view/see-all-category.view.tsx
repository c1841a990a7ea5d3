import RightIcon from "icon:caret-right";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { PullToRefresh } from "@/ui/PullToRefresh";
import { SkeletonBox, SkeletonShimmer } from "@/ui/SkeletonShimmer";
import { CategoriesProductBloc, CategoriesProductEvent } from "../categoriesProduct.bloc";
import { ParentCategoryTile } from "./widget/ParentCategoryTile";

export default function SeeAllCategoryView() {
  const [{ isLoadingParentCategory, parentCategories }, bloc] = useBloc(CategoriesProductBloc);
  return (
    <>
      <AppTopBar title="Kategori Produk" />
      <PullToRefresh onRefresh={() => bloc.add(CategoriesProductEvent.started())}>
        <div className="px-16 pb-24">
          {isLoadingParentCategory || !parentCategories.length ? (
            <WaitingRows />
          ) : (
            parentCategories.map(
              ({ id, name }) => id !== null && <ParentCategoryTile key={id} id={id} name={name ?? ""} />,
            )
          )}
        </div>
      </PullToRefresh>
    </>
  );
}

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
