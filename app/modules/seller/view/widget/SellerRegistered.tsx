/*
 * Tells the member that the registration as a seller has succeeded and leads on to the form for
 * the store's address.
 */
import { goToNamedRoute } from "@/core/navigator";
import { Button } from "@/ui/buttons/Button";
import { AssetImage } from "@/ui/pictures/AssetImage";

export function SellerRegistered() {
  // The `\n` in the text breaks the line only because of `whitespace-pre-line`; HTML would
  // otherwise show it as a space.
  return (
    <div className="flex flex-1 flex-col items-center justify-center gap-24">
      <AssetImage path="image/success.svg" height={180} />
      <p className="whitespace-pre-line text-center font-semibold text-14 leading-135">
        {"Selamat, kamu telah berhasil didaftarkan\nsebagai seller."}
      </p>
      <div className="self-stretch">
        <Button label="Atur Toko" onPress={() => goToNamedRoute("store-address-info")} />
      </div>
    </div>
  );
}
