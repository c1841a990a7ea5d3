/*
 * Shows a seller the way to put a product on sale, in a locked and an unlocked form. The caller
 * decides which form appears and what an upload does; the card itself keeps no state.
 */
import LockIcon from "icon:lock-key";
import UploadIcon from "icon:upload-simple";
import { showLockedFeature } from "@/modules/store/sellerAccess";
import { Button } from "@/ui/buttons/Button";
import { DashedBorder } from "@/ui/content/DashedBorder";

/**
 * When locked, an empty button is stretched over the `relative` box, so a tap on the text or the
 * lock runs `showLockedFeature`, and `onUpload` can't be reached. The button has no text, hence
 * its `aria-label`. When unlocked, only the small button reacts.
 */
export function UploadProductCallToAction({ isLocked, onUpload }: { isLocked: boolean; onUpload: () => void }) {
  return (
    <section className="flex flex-col gap-12">
      <h2 className="font-semibold text-14">Upload Produk</h2>
      <DashedBorder color="grey">
        <div className={`relative flex items-center gap-12 rounded-4 p-12 ${isLocked ? "bg-surface" : "bg-white"}`}>
          <p className="flex min-w-0 flex-1 flex-col gap-4 text-10 text-grey-mid leading-135">
            <span className={`font-medium text-12 ${isLocked ? "" : "text-black"}`}>Jual Produk Kamu Disini!</span>
            Proses transaksi aman, mudah, dan nyaman.
          </p>
          {isLocked ? (
            <>
              <LockIcon className="size-20 text-grey-mid" />
              <button
                type="button"
                aria-label="Upload Produk"
                onClick={showLockedFeature}
                className="absolute inset-0"
              />
            </>
          ) : (
            <Button label="Upload" icon={UploadIcon} iconSize={16} height={36} onPress={onUpload} fullWidth={false} />
          )}
        </div>
      </DashedBorder>
    </section>
  );
}
