import { useEffect, useEffectEvent, useRef, useState } from "react";
import { type Failed, failed, there } from "@/core/loaded";
import { onStackChange } from "@/core/navigator";
import { usePage } from "@/core/page";
import { openWebView } from "@/platform/webView";
import { LoadedView } from "../loading/LoadedView";

interface WebPageViewProps {
  title: string;
  /** Must be an https address, except in the sandbox. */
  address: string;
  /** Called with each address that the web view opens, including the first. Browsers don't report this. */
  onVisit?: (url: string) => void;
}

/**
 * Shows a web page. The caller draws an `AppTopBar` with the same title above it. On phones, a separate web view covers
 * the app as soon as the web page can be read. Closing the web view does the same as "back".
 */
export function WebPageView(page: WebPageViewProps) {
  const [failure, setFailure] = useState<Failed | null>(null);
  return (
    <LoadedView of={failure ?? there(null)} retry={() => setFailure(null)}>
      {() => <View {...page} onFailure={(reason) => setFailure(failed(reason))} />}
    </LoadedView>
  );
}

function View({ title, address, onVisit, onFailure }: WebPageViewProps & { onFailure: (reason: unknown) => void }) {
  const page = usePage();
  const place = useRef<HTMLDivElement>(null);
  const [progress, setProgress] = useState(0);
  const fail = useEffectEvent(onFailure);
  const visit = useEffectEvent((url: string) => onVisit?.(url));

  useEffect(() => {
    if (!place.current) return;
    const view = openWebView(place.current, {
      title,
      url: address,
      onProgress: setProgress,
      onFailure: (reason) => fail(reason),
      onClose: () => page.back(),
      onVisit: (url) => visit(url),
    });
    const stop = onStackChange(() => view.setShown(!page.isCovered));
    return () => {
      stop();
      view.close();
    };
  }, [title, address, page]);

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
