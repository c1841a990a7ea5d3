/*
 * Loads the courier booking of one order with useTracking and hands it, together with the retry
 * function, to TrackingPage. Both render functions receive the unwrapped booking, so the summary,
 * the driver, the steps and the bottom bar need no loading checks of their own. A tap on the bar
 * sends the map address through openMap into the route parameters.
 */
import { pushNamedRoute } from "@/core/navigator";
import { courierStatusTexts, sameDayDriver, sameDayStatus, sameDaySteps } from "../liveTracking";
import { TrackingEvent } from "../tracking.bloc";
import { useTracking } from "./useTracking";
import { CourierSteps, DriverCard, LiveTrackingBar } from "./widget/LiveTracking";
import { ParcelSummary, TrackingPage } from "./widget/TrackingPage";

/** Tracks an order that is delivered by motorcycle on the same day. */
export default function SameDayTrackingPage({ transaction_id: id }: { transaction_id: number }) {
  const [booking, retry] = useTracking(id, TrackingEvent.getGoSendTracking(), "trackingGoSend");
  const openMap = (address: string) => void pushNamedRoute("live-tracking", { transaction_id: id, address });
  return (
    <TrackingPage
      title="Lacak Pesanan"
      news={booking}
      retry={retry}
      foot={({ liveTrackingUrl }) => <LiveTrackingBar address={liveTrackingUrl} open={openMap} />}
    >
      {(booking) => {
        // The driver card depends on the steps: with an empty list it is left out, while
        // CourierSteps still renders without entries.
        const steps = sameDaySteps(booking);
        return (
          <>
            <ParcelSummary number={booking.orderNo} status={courierStatusTexts[sameDayStatus(booking)]} />
            {steps.length > 0 && <DriverCard driver={sameDayDriver(booking)} />}
            <CourierSteps steps={steps} />
          </>
        );
      }}
    </TrackingPage>
  );
}
