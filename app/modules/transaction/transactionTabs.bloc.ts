import { Bloc, type EventOf, events } from "@/core/bloc";
import { type RecordOf, record, value } from "@/core/record";

/** The lists of the tab "Transaksi", in their order. */
export const transactionTabs = ["Penjualan", "Pembelian"] as const;

export const TransactionTabsEvent = events<{ setTabIndexTransaction: { index: number } }>("TransactionTabsEvent");
export const TransactionTabsState = record("TransactionTabsState", {
  /** Null until somebody has chosen. */
  defaultTabTransaction: value<number | null>(null),
});
export type TransactionTabsState = RecordOf<typeof TransactionTabsState>;

/** Which of them shows. Whoever leads to an order's list chooses it. */
export class TransactionTabsBloc extends Bloc<EventOf<typeof TransactionTabsEvent>, TransactionTabsState> {
  protected readonly handlers = this.define({
    setTabIndexTransaction: ({ index }, { emit }) => emit(this.state.copyWith({ defaultTabTransaction: index })),
  });

  constructor() {
    super(TransactionTabsState());
  }
}
