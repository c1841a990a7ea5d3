/*
 * Picks one of two fixed step lists by the order's courier and shows it in a bottom sheet with a
 * picture carousel. The chosen guide's storage key decides first whether the sheet opens at all.
 * Inside the sheet, the carousel sets the current step, and the caption and the progress bar
 * follow it. The checkbox writes to the same key that is read at the next call.
 */
import { useState } from "react";
import { readSecureValue, StorageKey, writeSecureValue } from "@/core/storage";
import { isPickupCourierOrder } from "@/modules/transaction/courierKind";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { Button } from "@/ui/buttons/Button";
import { CheckboxRow } from "@/ui/fields/CheckboxRow";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { BannerCarousel } from "@/ui/pictures/BannerCarousel";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { SegmentedProgressBar } from "@/ui/progress/SegmentedProgressBar";
import { scaleHeight } from "@/ui/scale";

/** Explains to a seller step by step how to ship an order, unless the seller has switched off this guide. */
export async function showShippingGuide(order: TransactionModel) {
  const guide = isPickupCourierOrder(order) ? pickup : dropOff;
  // Only a stored `true` keeps the sheet closed, so unticking the checkbox, which stores `false`,
  // brings the guide back. Each guide has its own key: a seller who switches off the pickup guide
  // still sees the one for dropping off parcels.
  if ((await readSecureValue(guide.key)) === true) return;
  showBottomSheetView((close) => (
    <SheetFrame title="Panduan Pengiriman Barang" footer={<Button label="OK" onPress={close} />}>
      <ShippingGuide guide={guide} />
    </SheetFrame>
  ));
}

interface Guide {
  /** The storage key under which the phone remembers that the guide is switched off. */
  readonly key: typeof StorageKey.awbPopup | typeof StorageKey.nonawbPopup;
  /**
   * A line break in `text` is kept in the caption. `picture` is also the React key of the carousel
   * page, so it must be unique within a guide.
   */
  readonly steps: readonly { text: string; picture: string }[];
}

/**
 * These three steps are shared, so a change to one of them shows up in both guides.
 */
const print = { text: "Print Label Pengiriman", picture: "image/guide-print-label.svg" };
const stick = { text: "Tempelkan Label di Kardus Barang", picture: "image/guide-stick-label.svg" };
const follow = { text: "Pantau Pengiriman Barang", picture: "image/guide-follow-parcel.svg" };

/** For a courier who picks up the parcel from the seller. */
const pickup: Guide = {
  key: StorageKey.awbPopup,
  steps: [
    print,
    stick,
    { text: "Request Pick Up dan Tunggu Kurir\nAmbil Barang Kamu", picture: "image/guide-request-pickup.svg" },
    follow,
  ],
};
/** For a seller who brings the parcel to the courier. */
const dropOff: Guide = {
  key: StorageKey.nonawbPopup,
  steps: [
    print,
    stick,
    { text: "Kirim Barang ke Gerai Terdekat", picture: "image/guide-drop-off.svg" },
    { text: "Input Resi di Aplikasi Velunda", picture: "image/guide-type-receipt.svg" },
    follow,
  ],
};

/**
 * The carousel and the progress bar take the same duration, in milliseconds. With different
 * values, the bar's current segment would not keep pace with the picture.
 */
const stepMs = 5000;

function ShippingGuide({ guide: { key, steps } }: { guide: Guide }) {
  const [step, setStep] = useState(0);
  const [isUnwanted, setUnwanted] = useState(false);
  // Saves at each change instead of when the sheet closes, so the choice doesn't depend on how the
  // sheet is left. The checkbox doesn't wait for the write.
  const change = (value: boolean) => {
    setUnwanted(value);
    void writeSecureValue(key, value);
  };
  // `step` counts from 0, so the first caption gets the number 1. As the `key` of the progress
  // bar, it makes React mount a new bar for each step, which starts the animation again.
  return (
    <div className="flex flex-col gap-16 pb-8">
      <p aria-live="polite" className="flex min-h-40 items-center justify-center gap-8 font-medium text-12 leading-135">
        <span className="flex size-20 shrink-0 items-center justify-center rounded-full bg-ink text-white">
          {step + 1}
        </span>
        <span className="whitespace-pre-line">{steps[step]?.text}</span>
      </p>
      <BannerCarousel
        height={scaleHeight(240)}
        pages={steps.map(({ picture }) => <AssetImage key={picture} path={picture} className="size-full" />)}
        autoPlayMs={stepMs}
        animationMs={800}
        onPageChange={setStep}
        nextLabel="Langkah berikutnya"
      />
      <SegmentedProgressBar
        key={step}
        count={steps.length}
        current={step}
        color="brand"
        animateCurrent
        durationMs={stepMs}
        cumulative
      />
      <CheckboxRow value={isUnwanted} onChange={change}>
        Jangan Tampilkan Peringatan Ini Lagi
      </CheckboxRow>
    </div>
  );
}
