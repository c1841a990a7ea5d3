/*
 * Shows game top-ups and vouchers in two tabs, below a link to the catalogue and one for phone
 * top-ups. Both lists live in `VoucherTopupBloc` and are requested by the same event, so switching
 * tabs only picks the other list.
 */
import RightIcon from "icon:caret-right";
import ControllerIcon from "icon:game-controller-fill";
import { useRef, useState } from "react";
import { waiting } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { PhoneTopupLink } from "@/modules/topup/PhoneTopupLink";
import { TopupStrip, WaitingTopups } from "@/modules/topup/TopupStrip";
import { VoucherTopupBloc, VoucherTopupEvent } from "@/modules/topup/topup.bloc";
import { TabBar } from "@/ui/bars/tabs";
import { LoadedView } from "@/ui/loading/LoadedView";
import { useInView } from "@/ui/useInView";
import { retryHome, useHomeFailure } from "./homeFailure";

/** Top-ups and vouchers for games, with a link to the whole catalogue. */
export function TopupSection() {
  const section = useRef<HTMLElement>(null);
  const [{ topup, voucher }, bloc] = useBloc(VoucherTopupBloc);
  const [tab, setTab] = useState(0);
  // Requests the lists when a tenth of the section is in view, but only if there are no top-ups in
  // the state yet, so scrolling past again doesn't load them anew.
  useInView(section, 0.1, () => topup || void bloc.add(VoucherTopupEvent.started()), bloc);
  // This is "section" even when nothing has failed, so it says who may show a message, not that
  // there is one. Hence the status is checked as well before the box is hidden.
  const failure = useHomeFailure("topup");
  const catalogue = (tab ? voucher : topup) ?? waiting;
  // If another section already reports the outage, only the white box with the tabs disappears;
  // the links above it stay usable. The key on the view remounts the list when the tab changes.
  return (
    <section ref={section} aria-label="Top up dan voucher" className="px-16">
      <div className="rounded-8 bg-linear-to-br from-[#1d2f6f] to-brand p-8">
        <button
          type="button"
          onClick={() => pushNamedRoute("topup-view")}
          className="relative flex h-80 w-full items-center justify-between overflow-hidden px-12 text-left font-semibold text-18 text-white leading-135"
        >
          <span>
            Top Up & <br />
            Voucher Game
          </span>
          <ControllerIcon className="-rotate-12 absolute -top-12 right-32 size-120 text-white/15" />
          <RightIcon className="size-20" />
        </button>
        <div className="pb-8">
          <PhoneTopupLink />
        </div>
        <div hidden={catalogue.status === "failed" && !failure} className="overflow-hidden rounded-6 bg-white">
          <TabBar labels={["Topup Game", "Voucher Game"]} index={tab} onChange={setTab} color="brand" />
          <LoadedView key={tab} of={catalogue} retry={retryHome} skeleton={<WaitingTopups />} failure={failure}>
            {(categories) => <TopupStrip categories={categories} isVoucher={tab === 1} />}
          </LoadedView>
        </div>
      </div>
    </section>
  );
}
