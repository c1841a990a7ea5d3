/*
 * Shows the full list of open tasks with filter chips above it. The page has its own bloc, which
 * starts loading when it is created. A tap on a chip goes to the bloc as an event, and the list is
 * filtered from the state on each render. Pulling, retrying and renewing all run the same load.
 */
import { valueIn } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { FilterChips } from "@/ui/buttons/FilterChips";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { chosenResponses, ResponseBloc, type ResponseChoice, ResponseEvent } from "../needResponse.bloc";
import { type NeedResponseModel, namesOf } from "../needResponse.model";
import { ToDoCard } from "./widget/ToDoCard";

const choices: readonly { value: ResponseChoice; label: string }[] = [
  { value: "all", label: "Semua" },
  { value: "products", label: "Produk" },
  { value: "transactions", label: "Transaksi" },
];

/** All open tasks of the member, the most urgent first. */
export default function NeedResponsePage() {
  const [{ selectedStatus, needResponses }, bloc] = useBloc(usePageBloc(() => new ResponseBloc()));
  const load = () => bloc.add(ResponseEvent.getNeedResponses());
  // Collects the deadlines of all tasks, including those that the filter hides. The empty array
  // makes `flatMap` drop a task without a deadline, and `times` is undefined as long as there is
  // no list.
  const times = valueIn(needResponses)?.flatMap(({ expiredAt }) => expiredAt ?? []);
  useRenewal(load, { about: "anything", times });
  return (
    <>
      <AppTopBar title="Perlu Ditanggapi" />
      <FilterChips
        choices={choices}
        selected={selectedStatus}
        onSelect={(status) => bloc.add(ResponseEvent.setSelectedStatus({ status }))}
      />
      <PullToRefresh onRefresh={load}>
        <LoadedView
          of={needResponses}
          retry={load}
          skeleton={<Skeleton preset="cardList" count={6} cardHeight={78} gap={8} gapAbove={false} />}
        >
          {(all) => <ToDoList items={chosenResponses(all, selectedStatus)} />}
        </LoadedView>
      </PullToRefresh>
    </>
  );
}

/**
 * Keeps the order in which the tasks arrive, as neither the filter nor this list sorts them. The
 * empty message also appears when only the chosen filter has no tasks.
 */
function ToDoList({ items }: { items: readonly NeedResponseModel[] }) {
  if (!items.length) {
    return (
      <EmptyState
        picture="image/success.svg"
        title="Semua Beres"
        message="Belum ada yang perlu kamu tanggapi."
        bottomSpace
      />
    );
  }
  // Identical tasks have the same status, so a filter keeps or drops them together. A task
  // therefore has the same key under each choice that shows it.
  const names = namesOf(items);
  return (
    <ul className="flex flex-col gap-8 px-16 pb-8">
      {items.map((item, index) => (
        <li key={names[index]}>
          <ToDoCard item={item} />
        </li>
      ))}
    </ul>
  );
}
