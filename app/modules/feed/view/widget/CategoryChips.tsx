/*
 * Draws the category chips from two parts of the feed's state: the loaded categories and the
 * category id in the current product query. A press only sends an event; the bloc puts the id into
 * the query, and the selected chip follows from that. If the categories fail to load, the row
 * shows nothing in their place.
 */
import { useBloc } from "@/core/useBloc";
import { RecommendedProductCategoryModel } from "@/modules/category/category.model";
import { SelectableChip } from "@/ui/buttons/SelectableChip";
import { LoadedView } from "@/ui/loading/LoadedView";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { FeedsBloc, FeedsEvent } from "../../feeds.bloc";

/** The categories as chips. The feed shows only products of the selected category. */
export function CategoryChips() {
  const [categories, bloc] = useBloc(FeedsBloc, (state) => state.productCategory);
  // Null stands both for no query and for a query without a category.
  const [selected] = useBloc(FeedsBloc, ({ products }) => products.query?.categoryId ?? null);
  return (
    <div className="-my-4 mask-r-from-94% scrollbar-none min-w-0 flex-1 overflow-x-auto py-4">
      <LoadedView
        of={categories}
        retry={() => bloc.add(FeedsEvent.getCategories())}
        skeleton={<WaitingChips />}
        failure={null}
      >
        {(all) => (
          <div className="flex w-max gap-4 px-16">
            {[allCategories, ...all].map(({ id, name }) => (
              <SelectableChip
                key={id}
                look="filled"
                label={name ?? ""}
                selected={id === selected}
                onPress={() => id !== selected && bloc.add(FeedsEvent.setFilterCategoryId({ filterCategoryId: id }))}
              />
            ))}
          </div>
        )}
      </LoadedView>
    </div>
  );
}

/**
 * Made without an id, this chip relies on the model's default being null: that equals `selected`
 * when no category is chosen, and pressing the chip then sends null, which lifts the category
 * filter.
 */
const allCategories = RecommendedProductCategoryModel({ name: "Semua Kategori" });

const WaitingChips = () => (
  <SkeletonShimmer>
    <div className="flex gap-4 pl-16">
      {[1, 2, 3, 4, 5].map((key) => (
        <SkeletonBox key={key} height={28} className="w-80 shrink-0 rounded-4" />
      ))}
    </div>
  </SkeletonShimmer>
);
