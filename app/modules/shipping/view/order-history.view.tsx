/*
 * Loads the status of an order, turns it into stages and shows these twice: as icons in a progress
 * card and as tiles with their history. Both parts use the same list from `orderStages`, which
 * runs from the first stage to the last; only the tiles reverse it.
 */
import DoneIcon from "icon:check-circle";
import ArrivedIcon from "icon:house";
import PackageIcon from "icon:package";
import TruckIcon from "icon:truck";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { pageBody } from "@/ui/pages/pageBody";
import { StageProgressCard } from "@/ui/progress/StepProgressCard";
import { orderStages } from "../orderStages";
import { TrackingEvent } from "../tracking.bloc";
import { useTracking } from "./useTracking";
import { OrderStageTile } from "./widget/OrderStageTile";

/** Shows the history of an order, with the newest stage on top. */
export default function OrderStatusTimelinePage({ transaction_id: id }: { transaction_id: number }) {
  const [status, retry] = useTracking(id, TrackingEvent.getDetailStatusTransaction(), "detailStatusData");
  return (
    <>
      <AppTopBar title="Detail Status" />
      <LoadedView of={status} retry={retry} skeleton={<Skeleton preset="cardList" count={5} cardHeight={70} />}>
        {(order) => {
          const stages = orderStages(order);
          // The order is finished once its last stage is reached. An empty list has no last stage
          // and counts as unfinished.
          const isFinished = stages.at(-1)?.isReached ?? false;
          // Until the order is finished, each stage gets a tile, even without history. After that,
          // stages without history are dropped: of four stages with one empty, three tiles remain.
          const told = stages.filter(({ history }) => history.length || !isFinished);
          return (
            <div className={`${pageBody} pb-16`}>
              <StageProgressCard
                items={stages.map(({ title, isReached, isCurrent }, index) => ({
                  title,
                  icon: icons[index] ?? PackageIcon,
                  current: isCurrent,
                  done: isReached,
                }))}
              />
              <div className="mt-8 flex flex-col gap-12 px-16">
                {told.toReversed().map((stage) => (
                  <OrderStageTile key={stage.title} stage={stage} />
                ))}
              </div>
            </div>
          );
        }}
      </LoadedView>
    </>
  );
}
/**
 * Matched to the stages by index, so the order must follow `orderStages`. A stage beyond the
 * fourth gets the package icon.
 */
const icons = [PackageIcon, TruckIcon, ArrivedIcon, DoneIcon];
