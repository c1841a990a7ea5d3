import SortIcon from "icon:sort-ascending";
import { useState } from "react";
import { useBloc } from "@/core/useBloc";
import { NoProducts, ProductListPage } from "@/modules/feed/ProductListPage";
import { SortSheet, sortOrders } from "@/modules/filter/SortSheet";
import { AppTopBar } from "@/ui/AppTopBar";
import { CountBadgeIcon } from "@/ui/CountBadge";
import { showBottomSheetView } from "@/ui/sheet";
import { LocationBloc, LocationEvent } from "../location.bloc";

const orders = sortOrders("newest", "highest", "lowest");

export default function DetailLocationView() {
  const [{ location, sort, products }, bloc] = useBloc(LocationBloc);
  // a choice that was not applied is still marked when the sheet opens again
  const [pendingSort, setPendingSort] = useState(sort);
  const openSort = () =>
    showBottomSheetView(
      (close) => (
        <SortSheet
          orders={orders}
          initialSort={pendingSort}
          onSelect={setPendingSort}
          onApply={(sort) => {
            close();
            bloc.add(LocationEvent.setTypeSort({ sort }));
          }}
        />
      ),
      { maxHeight: "50%" },
    );
  return (
    <>
      <AppTopBar
        title={location?.name}
        elevated
        actions={<CountBadgeIcon icon={SortIcon} iconSize={18} label="Sort" onPress={openSort} />}
      />
      <ProductListPage
        list={products}
        onRefresh={() => bloc.add(LocationEvent.refresh())}
        onLoadMore={() => bloc.add(LocationEvent.loadMore())}
        empty={<NoProducts message="Produk tidak ditemukan" />}
      />
    </>
  );
}
