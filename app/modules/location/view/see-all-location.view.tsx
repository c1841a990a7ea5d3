/*
 * Shows the busiest locations as a strip of tiles and the others as stacked cards below. Both
 * sections read the same `LocationBloc`, but each has its own loading status, so one can show its
 * content while the other still waits or has failed.
 */
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { LoadedSection } from "@/ui/loading/LoadedSection";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { LocationStrip, WaitingLocations } from "../LocationStrip";
import { LocationBloc, LocationEvent } from "../location.bloc";
import { LocationCard } from "./widget/LocationCard";

export default function SeeAllLocationPage() {
  // No event is sent on mount, because the bloc starts loading in its constructor. Pulling down
  // adds `started` to reload both lists, whereas the retry of a section adds only the event for
  // its own list and leaves the other one untouched.
  const [{ topLocationCategory, otherLocationCategory }, bloc] = useBloc(LocationBloc);
  return (
    <>
      <AppTopBar title="Cari Berdasarkan Lokasi" />
      <PullToRefresh onRefresh={() => bloc.add(LocationEvent.started())}>
        <div className="flex flex-col gap-12 pt-8 pb-24">
          <LoadedSection
            title="Lokasi Populer"
            of={topLocationCategory}
            retry={() => bloc.add(LocationEvent.getTopLocation())}
            skeleton={<WaitingLocations />}
          >
            {(locations) => <LocationStrip locations={locations} />}
          </LoadedSection>
          <LoadedSection
            title="Lainnya"
            of={otherLocationCategory}
            retry={() => bloc.add(LocationEvent.getOtherLocation())}
            skeleton={<Skeleton preset="cardList" cardHeight={150} gap={12} gapAbove={false} padded={false} />}
          >
            {(locations) => (
              <div className="flex flex-col gap-12">
                {locations.map((location, index) => (
                  <LocationCard key={index} location={location} />
                ))}
              </div>
            )}
          </LoadedSection>
        </div>
      </PullToRefresh>
    </>
  );
}
