import { Bloc, type EventOf, events } from "@/core/bloc";
import { type RecordOf, record, value } from "@/core/record";

/** The two lists in the main screen's tab "Transaksi", from left to right. */
export const transactionTabs = ["Penjualan", "Pembelian"] as const;

export const TransactionTabsEvent = events<{ setTabIndexTransaction: { index: number } }>("TransactionTabsEvent");
export const TransactionTabsState = record("TransactionTabsState", {
  /** Null until the member or the app has chosen a tab. */
  defaultTabTransaction: value<number | null>(null),
});
export type TransactionTabsState = RecordOf<typeof TransactionTabsState>;

/** Knows which of the two lists was chosen: by the member, or by code that leads to a list on the main screen. */
export class TransactionTabsBloc extends Bloc<EventOf<typeof TransactionTabsEvent>, TransactionTabsState> {
  protected readonly handlers = this.define({
    setTabIndexTransaction: ({ index }, { emit }) => emit(this.state.copyWith({ defaultTabTransaction: index })),
  });

  constructor() {
    super(TransactionTabsState());
  }
}
