import { AppTopBar } from "@/ui/AppTopBar";
import { WebPageView } from "@/ui/WebPageView";

/** The courier's own page, with his place on a map. */
export default function LiveTrackingWebPage({ address }: { address: string }) {
  return (
    <>
      <AppTopBar title="Live Tracking" />
      <WebPageView title="Live Tracking" address={address} />
    </>
  );
}
