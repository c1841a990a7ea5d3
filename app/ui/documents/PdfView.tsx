/*
 * Opens a PDF with pdf.js and shows each page as a drawn canvas with a layer of selectable text
 * over it. `PdfView` turns the file into a document, `Pages` measures the available width, and
 * each `PdfPage` loads and draws itself from both. Sizes on the screen follow the CSS variable
 * `--zoom`, while the `zoom` prop only decides how finely the canvas is drawn. Each effect cancels
 * or releases its work on cleanup, so that late results don't reach a newer view.
 */
import "./pdf.css";
import { GlobalWorkerOptions, getDocument, type PDFDocumentProxy, TextLayer } from "pdfjs-dist/legacy/build/pdf.mjs";
import workerUrl from "pdfjs-dist/legacy/build/pdf.worker.min.mjs?worker&url";
import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from "react";
import { UserFacingError } from "@/core/api";
import { failed, type Loaded, there, waiting } from "@/core/loaded";
import { useZoomedScroll } from "../gestures/useZoomedScroll";
import { LoadedView } from "../loading/LoadedView";

GlobalWorkerOptions.workerSrc = workerUrl;

interface PdfViewProps {
  file: Blob;
  /** Called when the file has been opened. */
  onShown?: () => void;
  /** Downloads the file again, after it could not be opened. */
  retry: () => void;
}

/** Shows the pages of a PDF one below the other. Its text can be selected, and two fingers or a double tap zoom in. */
export default function PdfView({ file, onShown, retry }: PdfViewProps) {
  const [pdf, setPdf] = useState<Loaded<PDFDocumentProxy>>(waiting);
  // An effect event, so that a new `onShown` callback doesn't open the file again.
  const report = useEffectEvent(() => onShown?.());
  useEffect(() => {
    let isWanted = true;
    // Keeps the loading task, not just the document, because the cleanup needs it. The task may
    // not exist yet when the cleanup runs, so that step also waits for this promise.
    const opening = file.arrayBuffer().then((data) => getDocument({ data }));
    const show = (now: Loaded<PDFDocumentProxy>) => {
      if (!isWanted) return;
      setPdf(now);
      if (now.status === "there") report();
    };
    opening
      .then((task) => task.promise)
      .then(
        (opened) => show(there(opened)),
        () => show(failed(new UserFacingError("Dokumen gagal dibuka. Coba lagi ya."))),
      );
    return () => {
      isWanted = false;
      void opening.then((task) => task.destroy());
    };
  }, [file]);
  return (
    <LoadedView of={pdf} retry={retry}>
      {(opened) => <Pages pdf={opened} />}
    </LoadedView>
  );
}

function Pages({ pdf }: { pdf: PDFDocumentProxy }) {
  const scroller = useRef<HTMLDivElement>(null);
  const zoom = useZoomedScroll(scroller);
  const [width, setWidth] = useState(0);
  useEffect(() => {
    if (!scroller.current) return;
    // Pages are only created once this has reported a width above 0, as their scale depends on it.
    const observer = new ResizeObserver(([entry]) => entry && setWidth(entry.contentRect.width));
    observer.observe(scroller.current);
    return () => observer.disconnect();
  }, []);
  return (
    <div ref={scroller} className="min-h-0 flex-1 touch-pan-x touch-pan-y overflow-auto overscroll-contain bg-surface">
      <div className="flex w-max flex-col gap-8">
        {width > 0 &&
          Array.from({ length: pdf.numPages }, (_, index) => (
            <PdfPage key={index} pdf={pdf} number={index + 1} width={width} zoom={zoom} />
          ))}
      </div>
    </div>
  );
}

interface PdfPageProps {
  pdf: PDFDocumentProxy;
  number: number;
  /** The width of the whole page in pixels, before zooming. */
  width: number;
  zoom: number;
}

function PdfPage({ pdf, number, width, zoom }: PdfPageProps) {
  const [page, setPage] = useState<Awaited<ReturnType<PDFDocumentProxy["getPage"]>> | null>(null);
  const picture = useRef<HTMLDivElement>(null);
  const text = useRef<HTMLDivElement>(null);
  // A page that fails to load stays a blank sheet, without affecting the others.
  useEffect(() => void pdf.getPage(number).then(setPage, () => {}), [pdf, number]);

  // Built once per page at scale 1. Zooming only changes `--total-scale-factor`, so the text layer
  // stays in place and a selection isn't lost to a rebuild.
  useEffect(() => {
    if (!page || !text.current) return;
    const container = text.current;
    const layer = new TextLayer({
      textContentSource: page.streamTextContent(),
      container,
      viewport: page.getViewport({ scale: 1 }),
    });
    layer.render().catch(() => {});
    return () => {
      layer.cancel();
      container.replaceChildren();
    };
  }, [page]);

  // drawn again for each zoom, so that small print is sharp; until then, the last picture is stretched
  useEffect(() => {
    if (!page) return;
    const whole = page.getViewport({ scale: 1 });
    // An A4 page 390 pixels wide, at zoom 1 and 3 device pixels per CSS pixel, needs 1170 / 595 ≈
    // 1.97. At zoom 3 it would need 5.90, but the pixel limit caps it at about 5.65.
    const wanted = (width * zoom * devicePixelRatio) / whole.width;
    const viewport = page.getViewport({
      scale: Math.min(wanted, Math.sqrt(maxPixels / (whole.width * whole.height))),
    });
    const canvas = Object.assign(document.createElement("canvas"), { width: viewport.width, height: viewport.height });
    const drawing = page.render({ canvas, viewport });
    drawing.promise.then(
      () => picture.current?.replaceChildren(canvas),
      () => {},
    );
    // Cancelling rejects the promise, so an outdated canvas doesn't replace a newer one.
    return () => drawing.cancel();
  }, [page, width, zoom]);

  // Until the page has loaded, A4 proportions reserve its space: 390 pixels wide gives about 552
  // high.
  const { width: ownWidth, height } = page?.getViewport({ scale: 1 }) ?? a4;
  const style: CSSProperties & { "--total-scale-factor": string } = {
    width: `calc(${width}px * var(--zoom))`,
    aspectRatio: `${ownWidth} / ${height}`,
    "--total-scale-factor": `calc(${width / ownWidth} * var(--zoom))`,
  };
  return (
    <div className="relative bg-white" style={style}>
      <div ref={picture} className="*:size-full" />
      <div ref={text} className="pdf-text" />
    </div>
  );
}

const a4 = { width: 595, height: 842 };
/** On some iPhones, a canvas with more than about 16 million pixels stays empty. */
const maxPixels = 16_000_000;
