import { encryptText } from "@/core/cipher";
import { logError } from "@/core/log";
import { settings } from "@/core/settings";
import { signedInMember } from "@/modules/profile/signedInMember";
import { shareText } from "@/platform/share";
import { formatRupiah, numberToText } from "@/ui/format/numbers";
import { whileWaiting } from "@/ui/popups/LoadingOverlay";
import { showFailure } from "@/ui/popups/showFailure";
import { showSnackBar } from "@/ui/popups/snackBar";
import type { ProductModel } from "./product.model";

type SharedProduct = Pick<ProductModel, "id" | "name" | "price" | "discount">;

/** Shares a product outside the app. An overlay blocks further taps until the user has chosen how. */
export async function shareProduct(product: SharedProduct) {
  try {
    const outcome = await whileWaiting(async (left) => {
      const member = await signedInMember();
      return left.aborted ? null : shareText(shareTextOf(product, member?.id));
    });
    if (outcome === "copied") showSnackBar("Link produk berhasil disalin.");
  } catch (error) {
    logError("shareProduct", error);
    showFailure(error);
  }
}

/** Returns the text with the link to the product. If a member shares it, the link contains their id. */
export function shareTextOf({ id, name, price, discount }: SharedProduct, sharedBy?: number | null): string {
  const reference = `ref=produk&data=${id}${sharedBy ? `&ref_user=${sharedBy}` : ""}`;
  const cut = discount && discount > 0 ? ` dengan potongan ${numberToText(discount)}%!` : "";
  return `Coba cek ini deh, "${name ?? ""}"${cut} Hanya ${formatRupiah(price)}.
Dapatkan sekarang juga sebelum kehabisan!!!

${settings.webUrl}/${encryptText(reference, "shorten")}`;
}
