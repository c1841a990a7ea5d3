/*
 * Opens a bottom sheet with two ways out, closing it or going on to the verification page, and
 * reports the outcome to `BottomNavigationBloc`. The main screen opens it when `isShowKyc` turns
 * from false to true. The checkbox lives in the bloc's state, not in the sheet.
 */
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { BottomNavigationBloc, BottomNavigationEvent } from "@/modules/navigation/navigation.bloc";
import { ButtonPair } from "@/ui/buttons/Button";
import { CheckboxRow } from "@/ui/fields/CheckboxRow";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";

/** Tells members without a verified identity that all verifications were reset, and asks them to verify again. */
export function showKycNotice() {
  // Neither a tap outside nor a drag may close the sheet, because the bloc learns of the closing
  // only through the buttons' `close`.
  return showBottomSheetView((close) => <KycNotice onClose={() => close()} />, {
    dismissible: false,
    draggable: false,
  });
}

function KycNotice({ onClose }: { onClose: () => void }) {
  // The tick is in the bloc before a button is pressed, so `closeKycDialog` needs no argument for
  // it.
  const [isNeverShowKyc, bloc] = useBloc(BottomNavigationBloc, (state) => state.isNeverShowKyc);
  const close = () => {
    bloc.add(BottomNavigationEvent.closeKycDialog());
    onClose();
  };
  // Goes through `close` first, so the bloc gets the same event as for "Tutup" and the sheet isn't
  // left open under the new page.
  const verify = () => {
    close();
    pushNamedRoute("verify-account");
  };
  return (
    <SheetFrame
      align="center"
      footer={<ButtonPair left={{ label: "Tutup", onPress: close }} right={{ label: "Verifikasi", onPress: verify }} />}
    >
      <AssetImage path="image/img_verified_illustration.svg" width={160} />
      <h2 className="mt-24 font-semibold text-14">Pemberitahuan</h2>
      <p className="mt-8 mb-12 text-center text-12">
        Saat ini seluruh data verifikasi akun di Velunda telah di reset ulang terkait ketentuan baru. Silahkan
        verifikasi ulang untuk mendapatkan status "Verified" kembali.
      </p>
      <CheckboxRow value={isNeverShowKyc} onChange={() => bloc.add(BottomNavigationEvent.setIsNeverShowAgain())}>
        Jangan tampilkan pemberitahuan ini lagi
      </CheckboxRow>
    </SheetFrame>
  );
}
