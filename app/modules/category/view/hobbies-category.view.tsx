import { useState } from "react";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { ProductListPage } from "@/modules/feed/ProductListPage";
import { FilterButton } from "@/modules/filter/FilterButton";
import { openFilterSheet } from "@/modules/filter/openFilterSheet";
import { AppTopBar } from "@/ui/AppTopBar";
import { HobbiesCategoriesBloc, HobbiesCategoriesEvent } from "../hobbiesCategories.bloc";
import { chosenCategory } from "../openProducts";

export default function HobbiesCategoryView() {
  const [{ id, name }] = useState(chosenCategory);
  const [{ products }, bloc] = useBloc(usePageBloc(() => new HobbiesCategoriesBloc(id)));
  const openFilter = () =>
    openFilterSheet({
      page: "categories",
      onApply: (choice) => bloc.add(HobbiesCategoriesEvent.submitFilter({ choice })),
      onReset: () => bloc.add(HobbiesCategoriesEvent.started()),
    });
  return (
    <>
      <AppTopBar title={name} elevated actions={<FilterButton opens="filter" onPress={openFilter} />} />
      <ProductListPage
        list={products}
        onRefresh={() => bloc.add(HobbiesCategoriesEvent.refresh())}
        onLoadMore={() => bloc.add(HobbiesCategoriesEvent.loadMore())}
      />
    </>
  );
}
