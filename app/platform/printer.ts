import { openFile } from "./fileOpener";
import { saveToCache } from "./files";
import { isNative } from "./runtime";

/** Prints a PDF. Web views on phones can't print, so there the document opens in the system's viewer, which can. */
export async function printPdf(pdf: Blob): Promise<void> {
  if (isNative) return openFile(await saveToCache(pdf, "Document.pdf"));
  // Whatever the server has sent is opened as a PDF, because the frame belongs to the app's own origin.
  const src = URL.createObjectURL(new Blob([pdf], { type: "application/pdf" }));
  const frame = Object.assign(document.createElement("iframe"), { src });
  // Browsers don't print a frame that is left out of the layout, so this frame has no size instead.
  frame.style.cssText = "position: fixed; width: 0; height: 0; border: 0";
  await new Promise((loaded) => {
    frame.addEventListener("load", loaded, { once: true });
    document.body.append(frame);
  });
  frame.contentWindow?.print();
}
