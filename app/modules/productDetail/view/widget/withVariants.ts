import { isLoading } from "@/core/loaded";
import { whileWaiting } from "@/ui/popups/LoadingOverlay";
import { showSnackBar } from "@/ui/popups/snackBar";
import { missingChoice, type ProductBloc, ProductEvent } from "../../product.bloc";

/**
 * Calls `goOn` as soon as the variants are loaded, unless the buyer cancels or leaves. If they have failed to load,
 * tells the buyer so, and loads them again.
 */
export async function withVariants(bloc: ProductBloc, goOn: () => void) {
  const isMissing = () => missingChoice(bloc.state) === "variants";
  if (isMissing() && isLoading(bloc.state.variant)) {
    const hasWaited = await whileWaiting(() => bloc.until(({ variant }) => !isLoading(variant)));
    if (!hasWaited) return;
  }
  if (!isMissing()) return goOn();
  showSnackBar("Varian produk gagal dimuat. Tunggu sebentar lalu coba lagi ya.", { kind: "error" });
  bloc.add(ProductEvent.getProductVariant());
}
