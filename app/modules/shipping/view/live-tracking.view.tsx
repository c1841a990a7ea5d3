import { AppTopBar } from "@/ui/bars/AppTopBar";
import { WebPageView } from "@/ui/documents/WebPageView";

/** Shows the courier's own web page, with the driver's position on a map. */
export default function LiveTrackingWebPage({ address }: { address: string }) {
  return (
    <>
      <AppTopBar title="Live Tracking" />
      <WebPageView title="Live Tracking" address={address} />
    </>
  );
}
