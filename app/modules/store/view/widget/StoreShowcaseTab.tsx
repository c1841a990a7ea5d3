import { TabTop } from "@/ui/bars/CollapsingTabs";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { type StoreFrontBloc, StoreFrontEvent } from "../../storeFront.bloc";
import { openShowcase } from "../openShowcase";
import { ShowcaseList } from "./ShowcaseList";

/** The showcases of a store. A tap opens the products of a showcase. */
export function StoreShowcaseTab({ bloc }: { bloc: StoreFrontBloc }) {
  return (
    <PullToRefresh onRefresh={() => bloc.add(StoreFrontEvent.refresh({ list: "showcases" }))}>
      <TabTop />
      <ShowcaseList bloc={bloc} onChoose={(showcase) => openShowcase(bloc, showcase)} />
    </PullToRefresh>
  );
}
