/*
 * Shows one withdrawal, using the movement tapped in the history at once and loading its details
 * behind it. The amount, description and status come from the tapped movement, with the status
 * brought up to date by the details; the list of steps comes only from the details. Without a
 * tapped movement, the whole page waits for the details. Pulling down, retrying and renewing all
 * send the same event to the page's bloc.
 */
import type { ReactNode } from "react";
import { parseDateOrNow } from "@/core/clock";
import { valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { DividerLine } from "@/ui/content/DividerLine";
import { PriceRows } from "@/ui/content/PriceBreakdown";
import { formatDate } from "@/ui/format/dates";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { Timeline } from "@/ui/progress/Timeline";
import { tappedWithdrawals } from "../openWithdrawDetail";
import { movementOf, type UserWithdrawModel, withNews } from "../withdraw.model";
import { WithdrawDetailBloc, WithdrawDetailEvent } from "../withdrawDetail.bloc";
import { MovementAmount, MovementStatus } from "./widget/Movement";

/** The details of one withdrawal, such as its amount and status. */
export default function WithdrawDetailView({ withdraw_id }: { withdraw_id: number }) {
  return (
    <>
      <AppTopBar title="Detail Penarikan Saldo" />
      <WithdrawDetail withdrawalId={withdraw_id} />
    </>
  );
}

function WithdrawDetail({ withdrawalId }: { withdrawalId: number }) {
  // Stored per page entry, so several open details pages each keep their own movement. It is
  // missing if the page was opened in a way other than by tapping the history.
  const tapped = tappedWithdrawals.at(usePage());
  // The bloc belongs to this page and sends its first event in its constructor, so no effect is
  // needed here to start loading.
  const [detail, bloc] = useBloc(
    usePageBloc(() => new WithdrawDetailBloc(withdrawalId)),
    (state) => state.detailWithdrawHistory,
  );
  const retry = () => bloc.add(WithdrawDetailEvent.started());
  // the bank may have paid out the money in the meantime
  useRenewal(retry);
  // If the list said "pending" and the details say "completed", the status changes to "Berhasil".
  // With other words in the details, or none yet, the status from the list stays.
  const known = valueIn(detail);
  // the movement from the list already has the amount, the description and the status; only the status may have changed
  const withdrawal = tapped ? withNews(tapped, known) : known;
  // Reached only without a tapped movement and before the details are known. LoadedView then shows
  // the skeleton or the failure for the whole page. Its child draws nothing, because a loaded
  // value would already have led to the page below.
  if (!withdrawal)
    return (
      <LoadedView of={detail} retry={retry} skeleton={<Skeleton preset="tracking" />}>
        {() => null}
      </LoadedView>
    );

  // From here on, a failed request affects only "Riwayat Status", which has its own LoadedView and
  // retry; the rest stays readable. The fee is a fixed 0, so the amount withdrawn and the amount
  // transferred are the same number.
  return (
    <PullToRefresh onRefresh={retry}>
      <div className="flex flex-col gap-16 px-16 py-16 text-12 leading-135">
        <div className="flex flex-col gap-4">
          <span className="text-16">
            <MovementAmount of={withdrawal} />
          </span>
          {withdrawal.description && <span className="break-words text-ink-300">{withdrawal.description}</span>}
        </div>
        <DividerLine />
        <Titled title="Status">
          <MovementStatus of={withdrawal} />
        </Titled>
        <Titled title="Riwayat Status">
          <LoadedView
            of={detail}
            retry={retry}
            failure="section"
            skeleton={<Skeleton preset="cardList" count={1} cardHeight={80} gapAbove={false} padded={false} />}
          >
            {({ history }) => <Timeline entries={history.map(stepOf)} />}
          </LoadedView>
        </Titled>
        <DividerLine />
        <Titled title="Rincian Penarikan">
          <PriceRows
            rows={[
              { label: "Jumlah Penarikan", amount: movementOf(withdrawal).amount },
              { label: "Biaya Penarikan", amount: 0 },
            ]}
          />
          <DividerLine />
          <div className="font-medium">
            <PriceRows rows={[{ label: "Jumlah yang Ditransfer", amount: movementOf(withdrawal).amount }]} />
          </div>
        </Titled>
      </div>
    </PullToRefresh>
  );
}

/**
 * Keeps the order of the server, newest step first. A step without a date gets no time line,
 * instead of passing the missing date to parseDateOrNow.
 */
const stepOf = ({ title, desc, date }: UserWithdrawModel["history"][number]) => ({
  title,
  text: desc,
  below: date && <span className="text-10 text-ink-300">{formatDate(parseDateOrNow(date), "longTime")}</span>,
});

const Titled = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className="flex flex-col gap-8">
    <h2 className="font-semibold text-14">{title}</h2>
    {children}
  </section>
);
