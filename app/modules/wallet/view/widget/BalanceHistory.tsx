/*
 * Renders one tab of the wallet's history as a paged list that is read from WithdrawBloc. The
 * filter selects both the state field to show and the list that the events load, extend or renew,
 * so the tabs share one bloc without mixing their rows. A row opens the details page only if its
 * movement has a withdrawal id.
 */
import { useEffect } from "react";
import { parseDateOrNow } from "@/core/clock";
import { useBloc } from "@/core/useBloc";
import { TabTop } from "@/ui/bars/CollapsingTabs";
import { formatDate } from "@/ui/format/dates";
import { PagedListView } from "@/ui/lists/PagedListView";
import { EmptyState } from "@/ui/loading/EmptyState";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { openWithdrawDetail } from "../../openWithdrawDetail";
import { historyFields, WithdrawBloc, WithdrawEvent } from "../../withdraw.bloc";
import { type BalanceHistoryFilter, type UserWithdrawModel, withdrawalIdOf } from "../../withdraw.model";
import { MovementAmount, MovementStatus } from "./Movement";

interface BalanceHistoryProps {
  filter: BalanceHistoryFilter;
  /** Called when the list is pulled down, to renew the balance as well. */
  onRefresh: () => unknown;
}

/** One tab of the wallet's history. */
export function BalanceHistory({ filter, onRefresh }: BalanceHistoryProps) {
  // For example, the filter "sale" reads the field historySale, which is the list that events with
  // the filter "sale" fill.
  const [movements, bloc] = useBloc(WithdrawBloc, (state) => state[historyFields[filter]]);
  // Starts again at the first page. The result of add is returned so that the pull-down can wait
  // for it together with the balance.
  const refresh = () => bloc.add(WithdrawEvent.getWithdraw({ filter }));
  // The void keeps the result of add from being returned to React, which accepts only a cleanup
  // function from an effect.
  useEffect(() => void bloc.add(WithdrawEvent.getWithdraw({ filter })), [bloc, filter]);
  // Renews the pages already loaded instead of going back to the first one, so a member who has
  // scrolled down keeps the longer list.
  useRenewal(() => bloc.add(WithdrawEvent.renewWithdraw({ filter })));
  return (
    <PullToRefresh onRefresh={() => Promise.all([refresh(), onRefresh()])}>
      <TabTop />
      <PagedListView
        of={movements}
        keyOf={({ id }) => id}
        refresh={refresh}
        loadMore={() => bloc.add(WithdrawEvent.getMoreWithdraw({ filter }))}
        skeleton={(count) => <Skeleton preset="rows" count={count} lines={3} />}
        empty={<EmptyState picture="image/rekening.svg" noun="Withdraw History" />}
      >
        {(movement) => <BalanceHistoryItem movement={movement} />}
      </PagedListView>
    </PullToRefresh>
  );
}

function BalanceHistoryItem({ movement }: { movement: UserWithdrawModel }) {
  const { createdAt, title, description } = movement;
  // A movement of type "success" has no details and becomes a plain div, which can't be focused or
  // pressed. One of type "withdraw" with balanceableId 7 becomes a button. openWithdrawDetail uses
  // the same function, so a row that looks pressable has a page to open.
  const Row = withdrawalIdOf(movement) === null ? "div" : "button";
  return (
    <Row
      {...(Row === "button" && { type: "button", onClick: () => openWithdrawDetail(movement) })}
      className="flex w-full ring-inside flex-col gap-4 border-line border-b px-16 py-12 text-left text-12 leading-135"
    >
      <span className="flex justify-between gap-12">
        <span className="text-ink-300">{createdAt ? formatDate(parseDateOrNow(createdAt), "longTime") : "-"}</span>
        <MovementAmount of={movement} />
      </span>
      <span className="font-medium">{title}</span>
      {description && <span className="break-words text-ink-300">{description}</span>}
      <MovementStatus of={movement} />
    </Row>
  );
}
