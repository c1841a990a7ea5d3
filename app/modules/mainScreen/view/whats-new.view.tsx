/*
 * Shows the loaded news as pictures followed by HTML text, or an empty state when loading
 * succeeded but there is no news. The news is read from the state of `BottomNavigationBloc`, which
 * the main screen's panel uses too, so this page keeps no copy. A retry asks that bloc to load it
 * again.
 */
import { useRef } from "react";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { BottomNavigationBloc, BottomNavigationEvent } from "@/modules/navigation/navigation.bloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { useScrolledPast } from "@/ui/bars/useScrolledPast";
import { Button } from "@/ui/buttons/Button";
import { ServerHtml } from "@/ui/documents/ServerHtml";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { rememberWhatsNewClosed } from "../whatsNew";
import { WhatsNewPictures } from "./widget/WhatsNewPictures";

/** Shows the news in full. The top bar slides in when the page is scrolled. */
export default function WhatsNewPage() {
  const page = usePage();
  const [whatsNew, bloc] = useBloc(BottomNavigationBloc, (state) => state.whatsNew);
  const scroller = useRef<HTMLDivElement>(null);
  const isTitleShown = useScrolledPast(scroller, 10);
  // The write to storage isn't awaited, so the page closes at once. What it stores is the current
  // build number, which `useIsWhatsNewDue` compares when the panel mounts again.
  const close = () => {
    void rememberWhatsNewClosed();
    page.close();
  };
  // While the bar is slid out it is also `invisible`, which keeps its controls out of the focus
  // order and away from screen readers. The `sr-only` heading names the page during that time.
  return (
    <>
      <div
        className={`absolute inset-x-0 top-0 z-10 transition-[translate,visibility] duration-200 ${isTitleShown ? "" : "invisible -translate-y-[120%]"}`}
      >
        <AppTopBar title="What's New" elevated />
      </div>
      <div ref={scroller} className="flex min-h-0 flex-1 flex-col overflow-y-auto">
        {!isTitleShown && <h1 className="sr-only">What's New</h1>}
        <LoadedView of={whatsNew} retry={() => bloc.add(BottomNavigationEvent.getWhatsNew())}>
          {(news) =>
            news ? (
              <>
                <WhatsNewPictures images={news.image ?? []} height={230} alwaysWithBar />
                <ServerHtml html={news.text ?? ""} className="p-8 text-justify text-12 text-black" />
              </>
            ) : (
              <EmptyState noun="kabar terbaru" message="Kabar terbaru dari Velunda akan muncul di halaman ini." />
            )
          }
        </LoadedView>
      </div>
      <BottomActionBar shadow={false}>
        <Button label="Close" variant="outlined" onPress={close} />
      </BottomActionBar>
    </>
  );
}
