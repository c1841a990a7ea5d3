/*
 * Gives the buyer two ways to go on from a complaint. Changing it sends nothing: the sheet closes
 * and the form for a new solution opens. Cancelling adds an event to the sheet's own
 * `ComplaintActionBloc`, whose `acting` state feeds the fields, the spinner, the back block and
 * the result handling. It doesn't use `ActionSheet`, because the two choices are large buttons in
 * the body and not a "no" and "yes" pair in the footer.
 */
import ArrowIcon from "icon:caret-right";
import DetailIcon from "icon:note-pencil";
import CancelIcon from "icon:x-circle";
import type { ReactNode } from "react";
import { isLoading } from "@/core/loaded";
import { useBlockBack, usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { orderNumber } from "@/modules/transaction/transaction.service";
import { Spinner } from "@/ui/buttons/Button";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormResult } from "@/ui/forms/useFormResult";
import type { Icon } from "@/ui/icon";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { SheetFrame } from "@/ui/popups/sheet";
import { ComplaintActionBloc, ComplaintActionEvent } from "../../complaintAction.bloc";
import { openChangeSolution } from "../../openChangeSolution";

/** Asks before a complaint is cancelled, and offers to change it instead. */
export function CancelComplaintSheet({ order }: { order: TransactionModel }) {
  const page = usePage();
  // `isPurchase` is true because the buyer cancels. The sheets in which the seller accepts use the
  // same order number with false.
  const [acting, bloc] = useBloc(
    usePageBloc(() => new ComplaintActionBloc({ id: orderNumber(order), isPurchase: true })),
    (state) => state.acting,
  );
  useFormResult(acting);
  // Back stays blocked while the cancellation is loading, so the buyer can't leave before its
  // result is known.
  useBlockBack(isLoading(acting));
  // The sheet closes first, so that it isn't left open beneath the form.
  const change = () => {
    page.close();
    openChangeSolution(order);
  };
  return (
    <SheetFrame>
      <FormFields
        saving={acting}
        className="flex flex-col items-center gap-8 px-2 pb-16 text-center text-12 leading-135"
      >
        <AssetImage path="image/img_illustration_cancel.svg" height={140} />
        <h2 className="font-semibold text-14">Konfirmasi Batalkan Komplain</h2>
        <p className="pb-8 text-ink-300">Apakah kamu yakin akan membatalkan komplain ini?</p>
        <Choice icon={DetailIcon} title="Ganti Detail Komplain" onPress={change}>
          Perbaiki detail komplain, <b>kembali mengisi form alasan dan solusi komplain.</b>
        </Choice>
        <Choice
          icon={CancelIcon}
          title="Batalkan Komplain"
          isDangerous
          isBusy={isLoading(acting)}
          onPress={() => void bloc.add(ComplaintActionEvent.cancelComplaint({ seen: order }))}
        >
          Transaksi akan dianggap selesai dan <b>kamu tidak dapat mengajukan komplain lagi.</b>
        </Choice>
      </FormFields>
    </SheetFrame>
  );
}

interface ChoiceProps {
  icon: Icon;
  title: string;
  /**
   * Only colours the icon red. It adds no further question before `onPress`.
   */
  isDangerous?: boolean;
  /**
   * Replaces the arrow with a spinner while the action runs.
   */
  isBusy?: boolean;
  onPress: () => void;
  /**
   * The explanation below the title. Its `b` elements appear semibold through the class on the
   * surrounding span.
   */
  children: ReactNode;
}
/**
 * The icon is renamed with a capital letter because JSX would treat a lower-case tag as an HTML
 * element. The `aria-label` makes the title alone the button's accessible name, without the longer
 * explanation.
 */
const Choice = ({ icon: ChoiceIcon, title, isDangerous, isBusy, onPress, children }: ChoiceProps) => (
  <button
    type="button"
    aria-label={title}
    onClick={onPress}
    className="flex w-full items-center gap-12 rounded-8 bg-white p-12 text-left shadow-card active:bg-surface"
  >
    <ChoiceIcon className={`size-24 shrink-0 ${isDangerous ? "text-danger" : "text-brand"}`} />
    <span className="flex min-w-0 flex-1 flex-col gap-2">
      <span className="font-medium">{title}</span>
      <span className="text-10 text-ink-300 [&_b]:font-semibold">{children}</span>
    </span>
    {isBusy ? <Spinner /> : <ArrowIcon className="size-16 shrink-0" />}
  </button>
);
