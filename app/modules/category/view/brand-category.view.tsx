import { useBloc } from "@/core/useBloc";
import { ProductListPage } from "@/modules/feed/ProductListPage";
import { FilterButton } from "@/modules/filter/FilterButton";
import { openFilterSheet } from "@/modules/filter/openFilterSheet";
import { AppTopBar } from "@/ui/AppTopBar";
import { BrandCategoryBloc, BrandCategoryEvent } from "../brandCategory.bloc";

export default function BrandCategoryView() {
  const [{ appBarTitle, products }, bloc] = useBloc(BrandCategoryBloc);
  const openFilter = () =>
    openFilterSheet({
      page: "brandCategories",
      onApply: (choice) => bloc.add(BrandCategoryEvent.setFilter({ choice })),
      onReset: () => bloc.add(BrandCategoryEvent.resetFilter()),
    });
  return (
    <>
      <AppTopBar title={appBarTitle} elevated actions={<FilterButton opens="filter" onPress={openFilter} />} />
      <ProductListPage
        list={products}
        onRefresh={() => bloc.add(BrandCategoryEvent.refresh())}
        onLoadMore={() => bloc.add(BrandCategoryEvent.loadMore())}
      />
    </>
  );
}
