/*
 * Lays out the home page and starts its reloads. The sections take their content from blocs, most
 * of them through `useSection`, which requests a section once it comes into view, so the page
 * itself passes no data down. The header, the promo, the open tasks and the product categories are
 * in the first render, and `RestOfPage` follows in a deferred one. Pulling down runs `refresh`,
 * which only sends events; the sections then redraw from their blocs' new state.
 */
import { type RefObject, useDeferredValue, useRef } from "react";
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { useBloc } from "@/core/useBloc";
import { useIsMember } from "@/core/useIsMember";
import { BrandCategoryStrip } from "@/modules/category/BrandCategoryStrip";
import { LocationStrip, WaitingLocations } from "@/modules/location/LocationStrip";
import { ToDoStrip } from "@/modules/needResponse/ToDoStrip";
import { HeaderShortcuts } from "@/modules/notification/HeaderShortcuts";
import { NotificationBloc, NotificationEvent } from "@/modules/notification/notification.bloc";
import { renewProfile } from "@/modules/profile/profile.bloc";
import { openSearch } from "@/modules/search/openSearch";
import { VoucherTopupBloc, VoucherTopupEvent } from "@/modules/topup/topup.bloc";
import { useScrolledPast } from "@/ui/bars/useScrolledPast";
import { SearchField } from "@/ui/fields/SearchField";
import { LoadedSection } from "@/ui/loading/LoadedSection";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { useRenewal } from "@/ui/loading/useRenewal";
import { WaitingStrip } from "@/ui/loading/WaitingStrip";
import { ExploreBloc, ExploreEvent, isCollection, shownSections } from "./explore.bloc";
import { ProductCategorySection, SpecialCategorySection } from "./view/widget/CategorySections";
import { ConsignPromoBanner } from "./view/widget/ConsignPromoBanner";
import { HomeHeader } from "./view/widget/HomeHeader";
import { CollectionSection, LastSeenSection } from "./view/widget/ProductSection";
import { TopupSection } from "./view/widget/TopupSection";
import { TradingCardSection } from "./view/widget/TradingCardSection";
import { useSection } from "./view/widget/useSection";

/** The home page. Its lower part loads as the user scrolls down. */
export default function ExploreScreen() {
  // One ref goes to both children, so that the floating search field follows the scroll position
  // of the same element that pull to refresh works on.
  const scroller = useRef<HTMLDivElement>(null);
  // the visible top of the page is rendered first, the rest of the page after it
  const isTopDrawn = useDeferredValue(true, false);
  return (
    <>
      <FloatingSearch scrollRef={scroller} />
      <PullToRefresh scrollRef={scroller} onRefresh={refresh}>
        <div className="flex flex-col gap-28 pb-64">
          <div className="flex flex-col gap-16">
            <HomeHeader />
            <ConsignPromoBanner />
            <NeedResponseSection />
          </div>
          <ProductCategorySection />
          {isTopDrawn && <RestOfPage />}
        </div>
      </PullToRefresh>
    </>
  );
}

/**
 * The order here is the order on screen, and `tellers` in homeFailure.ts repeats it for the
 * sections that can show an error. When sections move, that list has to move with them, or the
 * message no longer appears in the topmost failed section.
 */
function RestOfPage() {
  return (
    <>
      <BrandCategorySection />
      <SpecialCategorySection />
      <TradingCardSection />
      <TopupSection />
      <LastSeenSection />
      <UnrolledSections />
    </>
  );
}

function UnrolledSections() {
  const [sections] = useBloc(ExploreBloc, shownSections);
  // A name that isn't a collection is drawn as the location strip, so a further kind of section
  // needs its own branch here. The name is also the key: it must be unique in the list, and
  // sections already on the page keep their state when the list grows.
  return sections.map((section) =>
    isCollection(section) ? (
      <CollectionSection key={section} collection={section} />
    ) : (
      <TopLocationSection key={section} />
    ),
  );
}

/** Reloads the page. Doesn't wait for the responses, since each section shows its own response. */
function refresh() {
  renewProfile();
  read(ExploreBloc).add(ExploreEvent.started());
  read(NotificationBloc).add(NotificationEvent.started());
  // Top-ups are drawn from the state of their own bloc, not from `ExploreBloc`, hence the separate
  // event. A section backed by yet another bloc has to be added here to take part in pull to
  // refresh.
  read(VoucherTopupBloc).add(VoucherTopupEvent.started());
}

/** A second search field, which appears at the top when the user scrolls down. */
function FloatingSearch({ scrollRef }: { scrollRef: RefObject<HTMLElement | null> }) {
  const isShown = useScrolledPast(scrollRef, 40);
  // The field stays mounted while hidden, so that it can slide both in and out. `invisible` is
  // needed beside the opacity: it also keeps the hidden buttons out of reach of taps and the tab
  // key.
  return (
    <div
      className={`absolute inset-x-0 top-0 z-20 flex items-center gap-8 bg-white px-16 pt-[calc(8*var(--u)+var(--safe-top))] pb-8 shadow-card transition-all duration-300 ${isShown ? "" : "invisible -translate-y-full opacity-0"}`}
    >
      <SearchField value="" editable={false} look="simple" onPress={openSearch} />
      <HeaderShortcuts set="cart" />
    </div>
  );
}

function NeedResponseSection() {
  const section = useSection("needResponse");
  // Tasks without an expiry drop out, because flatMap flattens their empty array away: expiries a,
  // none and b give [a, b]. Until the section has a value, `times` is undefined.
  const times = valueIn(section.of)?.flatMap(({ expiredAt }) => expiredAt ?? []);
  // The login is checked when the renewal runs, not when the page renders, so nothing is requested
  // for someone who has logged out in between.
  const renew = () => session.isLoggedIn && read(ExploreBloc).add(ExploreEvent.getSection({ section: "needResponse" }));
  // after the member has dealt with a task, it disappears when the page is seen again
  useRenewal(renew, { about: "anything", times });
  // Guests get `false` as the skeleton, so no space is held for tasks they can't have.
  // `useIsMember` is a hook and must stay the first operand, where it runs on each render.
  return (
    <LoadedSection
      {...section}
      title="Perlu Ditanggapi"
      skeleton={useIsMember() && <WaitingStrip gap={8} box="h-78 w-288 rounded-8" />}
    >
      {(items) => <ToDoStrip items={items} />}
    </LoadedSection>
  );
}

function BrandCategorySection() {
  return (
    <LoadedSection
      {...useSection("brandCategories")}
      title="Brand Category"
      skeleton={<WaitingStrip box="h-127 w-170 rounded-8" />}
    >
      {(brands) => <BrandCategoryStrip brands={brands} />}
    </LoadedSection>
  );
}

/**
 * Waits until more than 17% of the section is in view instead of the default 10%: at a height of
 * 200 that means 34 rather than 20.
 */
function TopLocationSection() {
  return (
    <LoadedSection
      {...useSection("topLocations", 0.17)}
      title="Cari Berdasarkan Lokasi"
      onSeeAll={() => pushNamedRoute("see-all-location")}
      skeleton={<WaitingLocations />}
    >
      {(locations) => <LocationStrip locations={locations} />}
    </LoadedSection>
  );
}
