import ArrowIcon from "icon:caret-right";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import type { OrderBloc } from "@/modules/transaction/order.bloc";
import { statusOf } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";

/**
 * Asks a buyer what the complaint is about: goods that have not arrived, or goods that have arrived with a problem.
 * Only the choice that fits the order's status is enabled. While the parcel is on its way, the sheet updates when the
 * status changes. If the order has arrived, pass it as `arrived`: the sheet then ignores later changes.
 */
export function chooseComplaintType(bloc: OrderBloc, arrived?: TransactionModel) {
  return showBottomSheetView<TransactionModel>((close) => (
    <ComplaintTypeSheet bloc={bloc} arrived={arrived} onChosen={close} />
  ));
}

interface ComplaintTypeSheetProps {
  bloc: OrderBloc;
  arrived?: TransactionModel;
  onChosen: (order: TransactionModel) => void;
}

function ComplaintTypeSheet({ bloc, arrived, onChosen }: ComplaintTypeSheetProps) {
  const [current] = useBloc(bloc, (state) => valueIn(state.order));
  const order = arrived ?? current;
  if (!order) return null;
  const isUnderway = statusOf(order) === "onDelivery";
  const choices = [
    { label: "Barang Belum Sampai", isTrue: isUnderway },
    { label: "Barang Sampai Tapi Bermasalah", isTrue: !isUnderway },
  ];
  return (
    <SheetFrame title="Pilih Jenis Komplain" showClose>
      <ul className="divide-y divide-line pb-8">
        {choices.map(({ label, isTrue }) => (
          <li key={label}>
            <button
              type="button"
              disabled={!isTrue}
              onClick={() => onChosen(order)}
              className="flex w-full items-center justify-between py-14 text-left font-medium text-12 active:bg-surface disabled:text-grey"
            >
              {label}
              <ArrowIcon className="size-16" />
            </button>
          </li>
        ))}
      </ul>
    </SheetFrame>
  );
}
