/*
 * Turns an order's kind and number into an address, lets a bloc load the PDF from it and draws the
 * file in a viewer whose own code is loaded on demand. The menu waits until the viewer reports the
 * file through `onShown`, so it is absent during the first download. `LoadedView` and the viewer
 * share one `load` for trying again.
 */
import { useState } from "react";
import { lazyScreen } from "@/core/lazyScreen";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { showDocumentMenu } from "@/services/downloads";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { MoreButton } from "@/ui/buttons/MoreButton";
import { LoadedView } from "@/ui/loading/LoadedView";
import { OrderDocumentBloc, OrderDocumentEvent } from "../orderDocument.bloc";
import { type OrderDocument, orderDocuments, orderDocumentUrl } from "../orderDocuments";

const PdfView = lazyScreen(() => import("@/ui/documents/PdfView"));

/** Shows an invoice or a shipping label, with a menu to print, save or share the PDF. */
export default function DetailInvoiceTransactionView({ kind, number }: { kind: OrderDocument; number: string }) {
  const name = orderDocuments[kind];
  const [{ pdf }, bloc] = useBloc(usePageBloc(() => new OrderDocumentBloc(orderDocumentUrl(kind, number))));
  // Set only by `onShown`, so the menu offers the file that the viewer last reported.
  const [shown, setShown] = useState<Blob | null>(null);
  const load = () => void bloc.add(OrderDocumentEvent.load());
  return (
    <>
      <AppTopBar
        title={name}
        actions={
          shown && (
            <MoreButton
              height="bar"
              onPress={(button) => showDocumentMenu(button, { pdf: shown, url: bloc.url, name, number })}
            />
          )
        }
      />
      <LoadedView of={pdf} retry={load}>
        {(file) => <PdfView file={file} onShown={() => setShown(file)} retry={load} />}
      </LoadedView>
    </>
  );
}
