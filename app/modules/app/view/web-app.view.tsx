import { useEffect, useState } from "react";
import { settings } from "@/core/settings";
import { canReachInternet } from "@/platform/connectivity";
import { AppTopBar } from "@/ui/AppTopBar";
import { Spinner } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";

interface WebPageProps {
  title: string;
  /** The page on the marketplace's web site, and a place on it: "terms", "#komplain". */
  path: string;
  tag: string;
}

/** A page of the marketplace's web site inside the app. */
export default function WebPage({ title, path, tag }: WebPageProps) {
  const [attempt, setAttempt] = useState(1);
  const address = `${settings.webUrl}/${path}${tag}`;
  return (
    <>
      <AppTopBar title={title} />
      <WebFrame key={attempt} title={title} address={address} onRetry={() => setAttempt(attempt + 1)} />
    </>
  );
}

function WebFrame({ title, address, onRetry }: { title: string; address: string; onRetry: () => void }) {
  const [isReachable, setReachable] = useState<boolean>();
  const [isLoaded, setLoaded] = useState(false);
  // A frame "loads" the browser's own error page, too, and doesn't tell the two apart.
  useEffect(() => void canReachInternet(address).then(setReachable), [address]);

  if (isReachable === false) {
    return (
      <EmptyState
        picture="image/no_internet.svg"
        title="Halaman Gagal Dimuat"
        message="Cek internetmu dan coba lagi ya."
        button={{ label: "Coba Lagi", onPress: onRetry }}
      />
    );
  }
  const isShown = isReachable && isLoaded;
  return (
    <div className="relative flex min-h-0 flex-1">
      {!isShown && (
        <div className="absolute inset-x-0 top-24 flex justify-center text-brand">
          <Spinner />
        </div>
      )}
      <iframe
        title={title}
        src={address}
        onLoad={() => setLoaded(true)}
        // The browser or the phone asks the user; pages of other hosts, and without https, don't even get to ask.
        allow="camera; microphone; geolocation"
        // The page can do all that a page does, except taking the app's place.
        sandbox="allow-scripts allow-same-origin allow-forms allow-popups allow-popups-to-escape-sandbox allow-downloads"
        className={`flex-1 ${isShown ? "" : "invisible"}`}
      />
    </div>
  );
}
