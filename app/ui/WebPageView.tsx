import { useEffect, useRef, useState } from "react";
import { onStackChange } from "@/core/navigator";
import { usePage } from "@/core/page";
import { openWebView } from "@/platform/webView";
import { EmptyState } from "./EmptyState";

interface WebPageViewProps {
  title: string;
  /** Only secure pages open. */
  address: string;
  /** Each address that the page goes on to. */
  onVisit?: (url: string) => void;
}

/**
 * A page of the web, below a header with the same title. On phones it covers this page as soon as it can be read, and
 * leaving it leaves this page.
 */
export function WebPageView({ title, address, onVisit }: WebPageViewProps) {
  const page = usePage();
  const place = useRef<HTMLDivElement>(null);
  const visit = useRef(onVisit);
  const [progress, setProgress] = useState(0);
  const [hasFailed, setFailed] = useState(false);
  useEffect(() => {
    visit.current = onVisit;
  });

  useEffect(() => {
    if (hasFailed || !place.current) return;
    const view = openWebView(place.current, {
      title,
      url: address,
      onProgress: setProgress,
      onFailure: () => setFailed(true),
      onClose: () => page.back(),
      onVisit: (url) => visit.current?.(url),
    });
    const stop = onStackChange(() => view.setShown(!page.isCovered));
    return () => {
      stop();
      view.close();
    };
  }, [title, address, hasFailed, page]);

  if (hasFailed) {
    return (
      <EmptyState
        picture="image/no_internet.svg"
        title="Halaman Gagal Dimuat"
        message="Cek internetmu dan coba lagi ya."
        button={{ label: "Coba Lagi", onPress: () => setFailed(false) }}
      />
    );
  }
  return (
    <div className="relative min-h-0 flex-1">
      <div ref={place} className="size-full" />
      {progress < 1 && (
        <div
          role="progressbar"
          aria-label="Memuat"
          aria-valuenow={Math.round(progress * 100)}
          className="absolute inset-x-0 top-0 h-6 bg-white"
        >
          <div
            className="h-full origin-left bg-ink transition-transform duration-300"
            style={{ transform: `scaleX(${Math.max(progress, 0.1)})` }}
          />
        </div>
      )}
    </div>
  );
}
