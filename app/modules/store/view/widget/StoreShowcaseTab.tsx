import { useRef } from "react";
import { TabTop } from "@/ui/CollapsingTabs";
import { PullToRefresh } from "@/ui/PullToRefresh";
import { type StoreFrontBloc, StoreFrontEvent } from "../../storeFront.bloc";
import { openShowcase } from "../openShowcase";
import { ShowcaseList } from "./ShowcaseList";

/** The store's showcases, each the way to what is in it. */
export function StoreShowcaseTab({ bloc }: { bloc: StoreFrontBloc }) {
  const scroller = useRef<HTMLDivElement>(null);
  return (
    <PullToRefresh scrollRef={scroller} onRefresh={() => bloc.add(StoreFrontEvent.refresh({ list: "showcases" }))}>
      <TabTop />
      <ShowcaseList bloc={bloc} scrollRef={scroller} onChoose={(showcase) => openShowcase(bloc, showcase)} />
    </PullToRefresh>
  );
}
