/*
 * Shows the seller's products in a sheet, each with a checkbox, and gives back the ticked ids. The
 * selection is the sheet's own state, so the form stays untouched until the button closes the
 * sheet with the ids, which become the result of `pickShowcaseProducts`. The bloc supplies the
 * products and their further pages but does not learn of the selection here.
 */
import { useState } from "react";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { productCardProps } from "@/modules/product/productCardProps";
import { Button } from "@/ui/buttons/Button";
import { CheckboxRow } from "@/ui/fields/CheckboxRow";
import { PagedListView } from "@/ui/lists/PagedListView";
import { EmptyState } from "@/ui/loading/EmptyState";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import type { ProductCardProps } from "@/ui/products/ProductCard";
import { type ShowcaseFormBloc, ShowcaseFormEvent } from "../../showcaseForm.bloc";

/** Lets the seller choose the products of a showcase. Resolves to undefined if the seller leaves without saving. */
export const pickShowcaseProducts = (bloc: ShowcaseFormBloc, chosen: readonly number[]) =>
  showBottomSheetView<readonly number[]>(() => <ShowcaseProductPickerSheet bloc={bloc} chosen={chosen} />, {
    maxHeight: "75%",
  });

function ShowcaseProductPickerSheet({ bloc, chosen }: { bloc: ShowcaseFormBloc; chosen: readonly number[] }) {
  // This is the page of the sheet itself, so closing it with `selected` ends the sheet and
  // resolves the caller's promise, while the form below stays open.
  const page = usePage();
  const [products] = useBloc(bloc, (state) => state.listProduct);
  // Starts with the form's choice and is kept apart from the loaded products, so ids on pages not
  // loaded yet stay selected and are counted. With 3 and 7 chosen and only product 3 loaded, the
  // button reads "Simpan (2)".
  const [selected, setSelected] = useState(chosen);
  const refresh = () => bloc.add(ShowcaseFormEvent.getProductList());
  // An id is either taken out or added at the end, so it cannot occur twice. From [3, 7], tapping
  // 3 gives [7], and tapping it again gives [7, 3]: the order is that of ticking. Each tap makes a
  // new array, which leaves the form's `chosen` as it was.
  const toggle = (productId: number) =>
    setSelected((last) =>
      last.includes(productId) ? last.filter((other) => other !== productId) : [...last, productId],
    );
  // The save button is there only while something is selected, so the sheet does not close with an
  // empty list.
  return (
    <SheetFrame
      title="Pilih Produk di Dalam Etalase"
      footer={
        selected.length > 0 && <Button label={`Simpan (${selected.length})`} onPress={() => page.close(selected)} />
      }
    >
      <div className="flex h-320 flex-col">
        <PullToRefresh onRefresh={refresh}>
          <PagedListView
            of={products}
            keyOf={({ id }) => id}
            refresh={refresh}
            loadMore={() => bloc.add(ShowcaseFormEvent.getNextProducts())}
            skeleton={(count) => <Skeleton preset="rows" count={count} picture="size-48 rounded-8" />}
            empty={
              <EmptyState
                title="Belum Ada Produk"
                message="Tambahkan setidaknya satu item untuk ditambahkan ke etalase."
              />
            }
          >
            {(product) => (
              <div className="border-line border-b">
                <CheckboxRow value={selected.includes(product.id)} onChange={() => toggle(product.id)}>
                  <ProductSummary {...productCardProps(product)} />
                </CheckboxRow>
              </div>
            )}
          </PagedListView>
        </PullToRefresh>
      </div>
    </SheetFrame>
  );
}

/**
 * Takes the props of a product card but uses three of them, so the name, picture and price text
 * come from the same conversion as for the cards.
 */
const ProductSummary = ({ name, imageUrl, priceText }: ProductCardProps) => (
  <span className="flex items-center gap-12 pl-8">
    <NetworkImageView url={imageUrl} className="size-48 shrink-0 rounded-8" />
    <span className="flex min-w-0 flex-col gap-4">
      <span className="truncate">{name}</span>
      <span className="font-semibold">{priceText}</span>
    </span>
  </span>
);
