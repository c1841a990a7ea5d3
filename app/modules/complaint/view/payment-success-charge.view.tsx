/*
 * Displays a fixed confirmation without loading or sending anything. Its one action closes the
 * page and opens the named complaint route, and the button and the back handler share it.
 */
import { pushNamedRoute } from "@/core/navigator";
import { useBack, usePage } from "@/core/page";
import { Button } from "@/ui/buttons/Button";
import { AssetImage } from "@/ui/pictures/AssetImage";

/** Shown after the fine was paid. The button and "back" both lead to the list of complaints. */
export default function PaymentSuccessChargeView() {
  const page = usePage();
  // The page closes before the list is pushed, so that going back from the list doesn't return to
  // this confirmation.
  const goOn = () => {
    page.close();
    pushNamedRoute("center-complaint");
  };
  useBack(() => {
    goOn();
    return true;
  });
  return (
    <div className="flex flex-1 flex-col items-center justify-center gap-8 p-16 text-center text-12 leading-135">
      <AssetImage path="image/success.svg" width={240} />
      <h1 className="font-semibold text-16">Selamat, Pembayaran Denda Kamu Berhasil!</h1>
      <p className="pb-8 text-grey">
        Selanjutnya buyer akan menginput resi pengembalian barang dengan maksimal 30 jam, terima kasih!
      </p>
      <Button label="Kembali ke Pusat Komplain" onPress={goOn} fullWidth={false} />
    </div>
  );
}
