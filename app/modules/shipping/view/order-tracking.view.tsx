/*
 * Loads the courier's history of one parcel and shows it as a timeline. `parcel` selects both the
 * page title and the data that the event asks for. `newestFirst` arranges the histories before
 * each is turned into an entry.
 */
import { type TrackedParcel, trackedParcels } from "@/modules/transaction/trackedParcels";
import type { TrackingHistoryModel } from "@/modules/transaction/tracking.model";
import { formatDate } from "@/ui/format/dates";
import { Timeline } from "@/ui/progress/Timeline";
import { newestFirst } from "../courierHistory";
import { TrackingEvent } from "../tracking.bloc";
import { useTracking } from "./useTracking";
import { ParcelSummary, TrackingPage } from "./widget/TrackingPage";

/** Tracks a parcel by its airway bill. */
export default function AwbTrackingPage({
  transaction_id: id,
  parcel,
}: {
  transaction_id: number;
  parcel: TrackedParcel;
}) {
  const [tracking, retry] = useTracking(id, TrackingEvent.getTracking({ parcel }), "tracking");
  return (
    <TrackingPage title={trackedParcels[parcel]} news={tracking} retry={retry}>
      {({ status, summary, histories }) => (
        <>
          <ParcelSummary number={summary?.awb ?? null} status={status} />
          <Timeline entries={newestFirst(histories).map(entryOf)} />
        </>
      )}
    </TrackingPage>
  );
}

/**
 * Missing parts are filtered out before joining, so the dash stands only between two texts: "Tiba"
 * and "Jakarta" give "Tiba - Jakarta", while "Tiba" alone stays as it is. Without a date, the
 * title is a dash and the time is left out.
 */
const entryOf = ({ date, desc, location }: TrackingHistoryModel) => ({
  title: date ? formatDate(date, "weekday") : "-",
  time: date ? formatDate(date, "time") : undefined,
  text: [desc, location].filter(Boolean).join(" - "),
});
