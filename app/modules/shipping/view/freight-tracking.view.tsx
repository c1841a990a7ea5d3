/*
 * Loads the delivery job of an order and shows its summary, driver and steps. `useTracking` gives
 * the loading state and a retry function to `TrackingPage`, which passes the loaded job to the
 * body and to the bar at the foot.
 */
import { openOutsideLink } from "@/platform/links";
import { courierStatusTexts, freightDriver, freightStatus, freightSteps } from "../liveTracking";
import { TrackingEvent } from "../tracking.bloc";
import { useTracking } from "./useTracking";
import { CourierSteps, DriverCard, LiveTrackingBar } from "./widget/LiveTracking";
import { ParcelSummary, TrackingPage } from "./widget/TrackingPage";

interface FreightTrackingProps {
  transaction_id: number;
  /**
   * If null, the page shows the order number of the job instead.
   */
  receipt_number: string | null;
}

/** Tracks an order that is delivered by truck. The map opens outside the app. */
export default function FreightTrackingPage({ transaction_id: id, receipt_number: receipt }: FreightTrackingProps) {
  // The event and the field name must match: the handler of `getDelivereeTracking` writes to
  // `trackingDeliveree`, and another field would stay at `waiting`.
  const [job, retry] = useTracking(id, TrackingEvent.getDelivereeTracking(), "trackingDeliveree");
  return (
    <TrackingPage
      title="Lacak Pesanan"
      news={job}
      retry={retry}
      foot={({ trackingUrl }) => <LiveTrackingBar address={trackingUrl} open={openOutsideLink} />}
    >
      {(job) => (
        <>
          <ParcelSummary
            label="No Resi"
            number={receipt ?? job.jobOrderNumber}
            status={courierStatusTexts[freightStatus(job)]}
          />
          {job.driver && <DriverCard driver={freightDriver(job.driver)} />}
          <CourierSteps steps={freightSteps(job)} />
        </>
      )}
    </TrackingPage>
  );
}
