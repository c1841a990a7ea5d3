import { isLoading } from "@/core/loaded";
import { showSnackBar } from "@/ui/popups/snackBar";
import { type ProductBloc, ProductEvent } from "../../product.bloc";

/** Call this when a tap needs variants that are not loaded. Tells the buyer so, and retries after a failure. */
export function reloadVariants(bloc: ProductBloc) {
  if (isLoading(bloc.state.variant)) return showSnackBar("Varian produk masih dimuat. Tunggu sebentar ya.");
  showSnackBar("Varian produk gagal dimuat. Tunggu sebentar lalu coba lagi ya.", { kind: "error" });
  bloc.add(ProductEvent.getProductVariant());
}
