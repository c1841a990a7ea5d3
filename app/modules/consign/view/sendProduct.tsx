/*
 * Runs an upload behind a sheet that the seller can't swipe away. The sheet ends in one of two
 * ways: the event finishes and closes it, or the seller leaves it with the result "left". In the
 * first case the form page handles the outcome through its `uploading` state; in the second, the
 * form page is closed here while the bloc goes on with the photos.
 */
import { useState } from "react";
import { type Page, useBack, usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { Button, Spinner } from "@/ui/buttons/Button";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { showSnackBar } from "@/ui/popups/snackBar";
import { SegmentedProgressBar } from "@/ui/progress/SegmentedProgressBar";
import type { ConsignBloc } from "../consign.bloc";

/** Sends the event to the form, and shows the progress in a sheet that blocks the form meanwhile. */
export async function sendProduct(
  form: ConsignBloc,
  page: Page,
  event: Parameters<ConsignBloc["add"]>[0],
  title = "Sedang Upload Produk",
) {
  const sheet = showBottomSheetView<"left">(() => <SendingSheet form={form} title={title} />, {
    dismissible: false,
    draggable: false,
  });
  // Not awaited, because the function must also react if the seller leaves before the event is
  // done. This way of closing passes no result, so the check below ends the function.
  form.add(event).then(() => sheet.entry.close());
  if ((await sheet) !== "left") return;
  page.close();
  showSnackBar("Upload fotonya tetap berjalan. Jangan tutup Velunda dulu ya.");
}

/** Shows the progress. Once the server has the product, the seller may leave: the photos upload in the background. */
function SendingSheet({ form, title }: { form: ConsignBloc; title: string }) {
  const page = usePage();
  // Slots without a file don't count. With files in three of five slots and the second of them
  // waiting, `current` is 1 and the text says photo 2 of 3.
  const [photos] = useBloc(form, ({ imagePaths }) => imagePaths.filter((photo) => photo?.file));
  const current = photos.findIndex((photo) => photo?.upload?.status === "waiting");
  // Stays true once a photo has started to upload. `current` alone would not do: it is -1 whenever
  // no photo is waiting, and the button would disappear again.
  const [hasProduct, setHasProduct] = useState(false);
  // Setting state while rendering is allowed here only because of the `!hasProduct` condition,
  // which stops the repeated rendering after one round.
  if (current >= 0 && !hasProduct) setHasProduct(true);

  // Returns true in either case, so "Back" has no effect until the server has the product.
  const leave = () => {
    if (hasProduct) page.close("left");
    return true;
  };
  useBack(leave);
  return (
    <SheetFrame
      title={title}
      footer={hasProduct && <Button label="Lanjut Pakai Velunda" variant="outlined" onPress={leave} />}
    >
      <div role="status" className="flex flex-col gap-12 py-12 text-12">
        {current >= 0 ? (
          <>
            <SegmentedProgressBar count={photos.length} current={current} color="brand" cumulative expand />
            Upload foto {current + 1} dari {photos.length} …
          </>
        ) : (
          <span className="flex items-center gap-12 text-brand">
            <Spinner />
            <span className="text-ink">Mohon tunggu sebentar ya.</span>
          </span>
        )}
      </div>
    </SheetFrame>
  );
}
