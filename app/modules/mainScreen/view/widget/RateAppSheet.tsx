/*
 * Shows a bottom sheet that asks for a rating and turns the way it closes into an event for
 * `BottomNavigationBloc`. The main screen calls it when `isShowRated` turns true. The sheet's
 * content only reports presses; the events are added in `showRateAppSheet`.
 */
import { read } from "@/core/blocs";
import { BottomNavigationBloc, BottomNavigationEvent } from "@/modules/navigation/navigation.bloc";
import { Button } from "@/ui/buttons/Button";
import { StarRating } from "@/ui/fields/StarRating";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";

/** Asks for a rating in the app store. Closing the sheet without "Rate Sekarang" means "later". */
export async function showRateAppSheet() {
  const bloc = read(BottomNavigationBloc);
  // The promise settles when the sheet closes: `close(true)` marks a press on the rating button,
  // and `close()` carries no value.
  const isRated = await showBottomSheetView<true>(
    (close) => (
      <RateAppSheet
        onRate={() => {
          bloc.add(BottomNavigationEvent.rateNow());
          close(true);
        }}
        onLater={() => close()}
      />
    ),
    { maxHeight: "50%" },
  );
  // Catches "Lain kali" and other closings without a value in one place, so `onLater` doesn't add
  // the event itself.
  if (!isRated) bloc.add(BottomNavigationEvent.closeRateApp());
}

/**
 * The five stars are a fixed picture of the request: no handler is passed, and the rating isn't
 * sent anywhere from here.
 */
function RateAppSheet({ onRate, onLater }: { onRate: () => void; onLater: () => void }) {
  return (
    <SheetFrame
      align="center"
      footer={
        <div className="flex flex-col items-center gap-8">
          <Button label="Rate Sekarang" onPress={onRate} />
          <button type="button" onClick={onLater} className="p-8 text-14 text-ink-300 leading-135 underline">
            Lain kali
          </button>
        </div>
      }
    >
      <AssetImage path="icon/icon.svg" width={64} />
      <h2 className="mt-16 text-center font-semibold text-14 leading-135">Rating anda berharga bagi kami!</h2>
      <p className="mt-4 mb-16 whitespace-pre-line text-center text-12">
        {"Jika anda menikmati menggunakan aplikasi kami,\n bolehkah anda memberi kami bintang 5 di Playstore?"}
      </p>
      <StarRating value={5} size={32} gap={16} />
    </SheetFrame>
  );
}
