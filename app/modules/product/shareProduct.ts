import { encryptText } from "@/core/cipher";
import { logError } from "@/core/log";
import { untilLeft } from "@/core/navigator";
import { settings } from "@/core/settings";
import { shareText } from "@/platform/share";
import { formatRupiah, numberToText } from "@/ui/format/numbers";
import { showLoadingOverlay } from "@/ui/LoadingOverlay";
import { showFailure } from "@/ui/showFailure";
import { showSnackBar } from "@/ui/snackBar";
import { signedInMember } from "../profile/signedInMember";
import type { ProductModel } from "./product.model";

type SharedProduct = Pick<ProductModel, "id" | "name" | "price" | "discount">;

/** Recommends a product to somebody outside the app. The overlay keeps further taps away until the choice is made. */
export async function shareProduct(product: SharedProduct) {
  const endWait = showLoadingOverlay("Loading", { canGiveUp: true });
  const left = untilLeft();
  try {
    const member = await signedInMember();
    if (left.aborted) return;
    const outcome = await shareText(shareTextOf(product, member?.id));
    if (outcome === "copied") showSnackBar("Link produk berhasil disalin.");
  } catch (error) {
    logError("shareProduct", error);
    showFailure(error);
  } finally {
    endWait();
  }
}

/** The link says who has shared it. */
export function shareTextOf({ id, name, price, discount }: SharedProduct, sharedBy?: number | null): string {
  const reference = `ref=produk&data=${id}${sharedBy ? `&ref_user=${sharedBy}` : ""}`;
  const cut = discount && discount > 0 ? ` dengan potongan ${numberToText(discount)}%!` : "";
  return `Coba cek ini deh, "${name ?? ""}"${cut} Hanya ${formatRupiah(price)}.
Dapatkan sekarang juga sebelum kehabisan!!!

${settings.webUrl}/${encryptText(reference, "shorten")}`;
}
