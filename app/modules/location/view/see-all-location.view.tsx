import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { PullToRefresh } from "@/ui/PullToRefresh";
import { SectionHeader } from "@/ui/SectionHeader";
import { Skeleton } from "@/ui/Skeleton";
import { LocationStrip } from "../LocationStrip";
import { LocationBloc, LocationEvent } from "../location.bloc";
import { LocationCard } from "./widget/LocationCard";

export default function SeeAllLocationView() {
  const [state, bloc] = useBloc(LocationBloc);
  const { isLoadingTopLocation, isLoadingOtherLocation, topLocationCategory, otherLocationCategory } = state;
  return (
    <>
      <AppTopBar title="Cari Berdasarkan Lokasi" />
      <PullToRefresh onRefresh={() => bloc.add(LocationEvent.started())}>
        <div className="flex flex-col gap-12 px-16 pt-8 pb-24">
          <SectionHeader title="Lokasi Populer" />
          <LocationStrip locations={isLoadingTopLocation ? null : topLocationCategory} />
          <SectionHeader title="Lainnya" />
          {isLoadingOtherLocation ? (
            <Skeleton preset="cardList" cardHeight={150} />
          ) : (
            otherLocationCategory.map((location, index) => <LocationCard key={index} location={location} />)
          )}
        </div>
      </PullToRefresh>
    </>
  );
}
