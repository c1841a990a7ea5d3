/*
 * Lets the buyer filter, sort and choose a showcase, and shows what is chosen now. No choice is
 * stored here: labels and marks are derived from the query of `listProductStore` in the bloc. The
 * filter button and the order chip both open their sheet through `openStoreFilter`, which sends
 * the result back to the bloc as events.
 */
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { FilterButton } from "@/modules/filter/FilterButton";
import { isNarrowed, isReordered, orderIn } from "@/modules/filter/filterChoice";
import { openFilterSheet } from "@/modules/filter/openFilterSheet";
import { feedFilters } from "@/modules/filter/productQuery";
import { DropdownChip } from "@/ui/buttons/DropdownChip";
import { type StoreFrontBloc, StoreFrontEvent } from "../../storeFront.bloc";
import { openShowcaseSheet } from "./ShowcaseList";

export function StoreProductFilterBar({ bloc }: { bloc: StoreFrontBloc }) {
  const [{ listProductStore: products, listShowcase }] = useBloc(bloc);
  const { query } = products;
  // Needs the loaded showcases to find the name. Until they are there, or if the id isn't among
  // them, the chip reads "Etalase" even though the query may already name a showcase.
  const showcase = valueIn(listShowcase)?.find(({ id }) => id === query?.storefrontId);
  return (
    <div className="flex items-center gap-8 px-16 py-8">
      <FilterButton
        opens="filter"
        boxed
        marked={isNarrowed(query) || isReordered(query)}
        onPress={() => openStoreFilter(bloc, "storeSeller")}
      />
      <div className="grid flex-1 grid-cols-2 gap-8">
        <StoreOrderChip bloc={bloc} />
        <DropdownChip
          label={showcase?.name || "Etalase"}
          isEmpty={!showcase?.name}
          onPress={() => openShowcaseSheet(bloc, { canReset: true })}
        />
      </div>
    </div>
  );
}

export function StoreOrderChip({ bloc }: { bloc: StoreFrontBloc }) {
  const [query] = useBloc(bloc, (state) => state.listProductStore.query);
  return (
    <DropdownChip
      label={query?.sort ? feedFilters[orderIn(query)].label : "Urutkan"}
      isEmpty={!query?.sort}
      onPress={() => openStoreFilter(bloc, "storeFront")}
    />
  );
}

/**
 * Takes the query at the moment of the tap, so the sheet starts from the choices then in force.
 */
function openStoreFilter(bloc: StoreFrontBloc, page: "storeSeller" | "storeFront") {
  openFilterSheet({
    page,
    request: bloc.state.listProductStore.query,
    onApply: (filter) => bloc.add(StoreFrontEvent.setFilter({ filter })),
    onReset: () => bloc.add(StoreFrontEvent.reset()),
  });
}
