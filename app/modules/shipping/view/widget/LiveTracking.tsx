/*
 * Renders the parts of a live courier tracking page: the driver, the steps of the delivery with
 * their proof pictures, and the bar that leads to a map. The components keep no state. They take
 * prepared data as props and pass taps on to helpers for copying, calling and viewing pictures, or
 * to the caller's open function. Missing data hides a part, disables it or shows a substitute.
 */
import CopyIcon from "icon:copy";
import CallIcon from "icon:phone";
import PersonIcon from "icon:user";
import { openOutsideLink } from "@/platform/links";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { tapArea } from "@/ui/buttons/tapArea";
import { formatDate } from "@/ui/format/dates";
import { showImageGallery } from "@/ui/pictures/ImageGalleryViewer";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { copyWithNotice } from "@/ui/popups/copyWithNotice";
import { Timeline } from "@/ui/progress/Timeline";
import type { CourierStep, Driver } from "../../liveTracking";

/** Shows the driver, with buttons to copy and to call the number. */
export function DriverCard({ driver: { name, phone, number, photo, plate } }: { driver: Driver }) {
  // The phone text is for display, while number feeds both buttons, so without a number the
  // buttons disappear and the phone text stays. Copying uses number unchanged, but the call link
  // keeps only digits and plus signs: "+62 812-3456" becomes "tel:+628123456".
  return (
    <section aria-label="Info Kurir" className="flex flex-col gap-12 text-12 leading-135">
      <h2 className="font-medium text-ink-300">Info Kurir</h2>
      <div className="flex items-center gap-16">
        <NetworkAvatar url={photo} size={56} fallback={<NoPhoto />} />
        <div className="flex min-w-0 flex-col gap-4">
          <span className="truncate font-semibold">{name}</span>
          <span>{phone}</span>
          {plate && <span>{plate}</span>}
        </div>
        {number && (
          <div className="ml-auto flex shrink-0 gap-20 text-brand">
            <button
              type="button"
              aria-label="Salin Nomor Kurir"
              onClick={() => copyWithNotice(number, "Nomor kurir berhasil disalin.")}
              className={tapArea}
            >
              <CopyIcon className="size-20" />
            </button>
            <button
              type="button"
              aria-label="Telepon Kurir"
              onClick={() => openOutsideLink(`tel:${number.replace(/[^+\d]/g, "")}`)}
              className={tapArea}
            >
              <CallIcon className="size-20" />
            </button>
          </div>
        )}
      </div>
    </section>
  );
}

/**
 * Takes its size from the container, and the icon takes half of that, so the same fallback fits
 * the avatar of 56 here and the one of 48 in ReceiptNumberCard.
 */
export const NoPhoto = () => (
  <span className="flex size-full items-center justify-center rounded-full bg-surface text-disabled">
    <PersonIcon className="size-1/2" />
  </span>
);

/**
 * Keeps the steps in the order given. A step without a time gets "-" as its title. Otherwise one
 * leading zero is cut from the date, so a text that starts with "05" then starts with "5", while
 * "10" stays as it is.
 */
export function CourierSteps({ steps }: { steps: readonly CourierStep[] }) {
  return (
    <Timeline
      entries={steps.map(({ time, text, proof }) => ({
        title: time ? `${formatDate(time, "long").replace(/^0/, "")} ${formatDate(time, "time")}` : "-",
        text,
        below: proof && <Proof url={proof} />,
      }))}
    />
  );
}

/**
 * The gallery receives a list with just this picture, so the proofs of other steps can't be
 * reached from it.
 */
function Proof({ url }: { url: string }) {
  return (
    <div className="flex items-center gap-8 rounded-4 border border-line px-12 py-8 text-10 text-ink-300">
      <NetworkImageView url={url} className="size-24 rounded-2" />
      <span className="flex-1">Bukti Pengiriman</span>
      <button
        type="button"
        onClick={() => showImageGallery({ imageUrls: [url] })}
        className={`font-medium text-brand ${tapArea}`}
      >
        Lihat
      </button>
    </div>
  );
}

/** The button that opens the courier's own map. It is disabled if there is no map. */
export function LiveTrackingBar({ address, open }: { address: string | null; open: (address: string) => void }) {
  // An empty address counts as missing, like null. The check inside onPress also narrows the type,
  // because open accepts only a string.
  return (
    <BottomActionBar>
      <Button label="Live Tracking" variant="outlined" enabled={!!address} onPress={() => address && open(address)} />
    </BottomActionBar>
  );
}
