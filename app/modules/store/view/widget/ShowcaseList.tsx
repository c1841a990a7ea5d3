/*
 * Lists a store's showcases from the bloc, page by page, and reports the tapped one through
 * `onChoose`. The list knows nothing of what a choice does, so it also serves places other than
 * the sheet. In the sheet, a choice goes back to the same bloc as the id to filter by, and the
 * sheet then closes.
 */
import { useRef } from "react";
import { useBloc } from "@/core/useBloc";
import { TextLink } from "@/ui/buttons/TextLink";
import { PagedListView } from "@/ui/lists/PagedListView";
import { ScrollerContext } from "@/ui/lists/scroller";
import { EmptyState } from "@/ui/loading/EmptyState";
import { Skeleton } from "@/ui/loading/Skeleton";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import type { StoreShowcaseModel } from "../../showcase.model";
import { type StoreFrontBloc, StoreFrontEvent } from "../../storeFront.bloc";
import { ShowcaseFace } from "./ShowcaseFace";

interface ShowcaseListProps {
  bloc: StoreFrontBloc;
  /**
   * Gets the whole showcase and not just its id, so that a page opened from here can show the name
   * and picture at once.
   */
  onChoose: (showcase: StoreShowcaseModel) => void;
}

export function ShowcaseList({ bloc, onChoose }: ShowcaseListProps) {
  const [showcases] = useBloc(bloc, (state) => state.listShowcase);
  return (
    <PagedListView
      of={showcases}
      keyOf={({ id }) => id}
      refresh={() => bloc.add(StoreFrontEvent.getShowcaseSeller())}
      loadMore={() => bloc.add(StoreFrontEvent.getNextShowcases())}
      skeleton={(count) => <Skeleton preset="rows" count={count} lines={1} picture="size-42 rounded-8" />}
      empty={<EmptyState noun="etalase" message="Etalase tidak ditemukan." />}
    >
      {(showcase) => <ShowcaseRow showcase={showcase} onPress={() => onChoose(showcase)} />}
    </PagedListView>
  );
}

function ShowcaseRow({ showcase, onPress }: { showcase: StoreShowcaseModel; onPress: () => void }) {
  return (
    <button type="button" onClick={onPress} className="w-full text-left">
      <ShowcaseFace showcase={showcase} />
    </button>
  );
}

/**
 * Lets the buyer choose a showcase, to see only its products. With `canReset`, the sheet has a button that shows the
 * products of the whole store again.
 */
export function openShowcaseSheet(bloc: StoreFrontBloc, { canReset = false } = {}) {
  // A null `storefrontId` stands for the products of the whole store. The Reset link passes null
  // for the showcase, and a showcase whose own id is null ends up the same way.
  const choose = (showcase: StoreShowcaseModel | null) =>
    bloc.add(StoreFrontEvent.setSelectedStoreFront({ storefrontId: showcase?.id ?? null }));
  showBottomSheetView(
    (close) => (
      <ShowcaseFilterSheet
        bloc={bloc}
        canReset={canReset}
        onChoose={(showcase) => {
          // The choice travels through the bloc and not through the sheet's result, since `close`
          // gets no value. Callers therefore see it as a change of the bloc's state and have
          // nothing to await.
          choose(showcase);
          close();
        }}
      />
    ),
    { maxHeight: "50%" },
  );
}

interface ShowcaseFilterSheetProps {
  bloc: StoreFrontBloc;
  canReset: boolean;
  onChoose: (showcase: StoreShowcaseModel | null) => void;
}

/**
 * Subscribes to the bloc through the list inside it, so showcases that finish loading while the
 * sheet is open still appear.
 */
function ShowcaseFilterSheet({ bloc, canReset, onChoose }: ShowcaseFilterSheetProps) {
  // The list scrolls inside this box and not with the page. The context hands the box to the list,
  // so that paging can go by the element that really scrolls.
  const scroller = useRef<HTMLDivElement>(null);
  return (
    <SheetFrame
      title="Etalase"
      action={
        canReset && (
          <TextLink standalone onPress={() => onChoose(null)}>
            Reset
          </TextLink>
        )
      }
    >
      <div ref={scroller} className="-mx-16 max-h-320 overflow-y-auto">
        <ScrollerContext value={scroller}>
          <ShowcaseList bloc={bloc} onChoose={onChoose} />
        </ScrollerContext>
      </div>
    </SheetFrame>
  );
}
