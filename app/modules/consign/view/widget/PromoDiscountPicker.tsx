/*
 * Lets the seller pick a voucher from a list or type a code, and applies one of them to the form's
 * voucher bloc. Both ways end in `picked`, the only value that "Terapkan" submits. A tap sets it
 * directly; a typed code gets there after a pause and a check by the bloc. The timer in `pause`
 * also tells whether a check is still the latest one, so an outdated answer can't replace a newer
 * choice. Failures stay in the sheet, which closes only after a successful submit.
 */
import RightIcon from "icon:check-circle-fill";
import CodeIcon from "icon:ticket";
import VoucherIcon from "icon:ticket-fill";
import WrongIcon from "icon:x-circle-fill";
import { useRef, useState } from "react";
import { isRefusal, messageOf, UserFacingError } from "@/core/api";
import { type Failed, failureOf, isLoading, type Loaded, valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { Button, Spinner } from "@/ui/buttons/Button";
import { TextField } from "@/ui/fields/TextField";
import { FormFields } from "@/ui/forms/FormFields";
import { LoadedView } from "@/ui/loading/LoadedView";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import type { ConsignBloc } from "../../consign.bloc";
import { VoucherEvent } from "../../voucher.bloc";
import type { VoucherModel } from "../../voucher.model";

/** Opens the sheet in which the seller chooses a voucher for the fee, or types a voucher code. */
export function openPromoPicker(form: ConsignBloc) {
  // Requested on each opening, before the sheet is shown, so the list is asked for anew every
  // time.
  form.vouchers.add(VoucherEvent.getVouchers());
  return showBottomSheetView(() => <PromoDiscountPicker form={form} />);
}

/**
 * Milliseconds without typing before a code is checked.
 */
const checkedAfter = 1500;

function PromoDiscountPicker({ form }: { form: ConsignBloc }) {
  const page = usePage();
  const [{ vouchers, checked, submitting }, bloc] = useBloc(form.vouchers);
  // The initializer runs once, so this stays the code that was in use on opening, and later
  // changes to the form don't overwrite what the seller types.
  const [inUse] = useState(() => form.state.details.voucher?.code ?? "");
  const [typed, setTyped] = useState(inUse);
  /** The voucher code that "Terapkan" applies. A typed code is not applied before it is checked. */
  const [picked, setPicked] = useState(inUse);
  // A failed submit. It takes precedence over the result of the check until the seller types or
  // taps a voucher.
  const [problem, setProblem] = useState<Failed | null>(null);
  // A ref, because `check` has to read the current timer after its await, where a state variable
  // would still hold the value from the render that started it.
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);

  // Besides choosing the code, this cancels a waiting check and makes a running one outdated,
  // since `pause` no longer holds its timer. Emptying the field here doesn't go through `type`, so
  // it starts no check.
  const pick = (code: string) => {
    clearTimeout(pause.current);
    pause.current = undefined;
    setTyped("");
    setPicked(code);
    setProblem(null);
  };
  // `pick("")` comes first: it stops the previous timer, disables "Terapkan" and clears the old
  // failure. The later `setTyped` wins over the empty text set inside it. Typing "AB" and then
  // "ABC" within the pause checks only "ABC".
  const type = (code: string) => {
    pick("");
    setTyped(code);
    // an empty field removes the voucher at once
    pause.current = setTimeout(() => check(code.trim()), code.trim() ? checkedAfter : 0);
  };
  const check = async (code: string) => {
    // The timer that started this check. `pause` keeps it after it has fired: if the seller types
    // during the check, a new timer takes its place, the comparison at the end fails and the
    // result is dropped.
    const asked = pause.current;
    await bloc.add(VoucherEvent.checkCode({ code }));
    // after the voucher is removed, the first voucher in the list is preselected
    const found = code ? valueIn(bloc.state.checked) : valueIn(bloc.state.vouchers)?.[0];
    // a code can still be applied if the check itself has failed, such as without a connection
    const isOpen = failureOf(bloc.state.checked) && !isWrong(bloc.state.checked);
    // the result no longer counts if the seller has typed another code or tapped a voucher during the check
    if (pause.current === asked) setPicked(found?.code ?? (isOpen ? code : ""));
  };
  // The outcome is read from the bloc's state after the await. A failure keeps the sheet open with
  // the choice intact, so the seller can tap again.
  const apply = async () => {
    await bloc.add(VoucherEvent.submitVoucher({ code: picked }));
    const failure = failureOf(bloc.state.submitting);
    if (failure) setProblem(failure);
    else page.close();
  };

  // The bloc's result counts only for the code now in the field. After one more letter, the mark
  // and message of the former code disappear at once, while spaces around the same code make no
  // difference.
  const isChecked = typed !== "" && bloc.state.voucherCode === typed.trim();
  const answer = isChecked ? checked : null;
  const found = valueIn(answer);
  const failure = problem ?? failureOf(answer);
  // The same words serve two places: as an error if the code is wrong, otherwise as plain help, so
  // that a lost connection doesn't mark the code as invalid.
  const words = failure ? messageOf(failure.reason) : undefined;
  return (
    <SheetFrame
      footer={<Button label="Terapkan" enabled={picked !== ""} loading={isLoading(submitting)} onPress={apply} />}
    >
      <FormFields saving={submitting} className="flex flex-col gap-16 pb-8">
        <LoadedView
          of={vouchers}
          retry={() => bloc.add(VoucherEvent.getVouchers())}
          failure="section"
          skeleton={<WaitingVoucher />}
        >
          {(all) => (all.length ? <Vouchers all={all} picked={picked} onPick={pick} /> : <NoVouchers />)}
        </LoadedView>
        <TextField
          label="Ada kode promo Velunda?"
          hint="Masukkan kode promo disini"
          icon={CodeIcon}
          value={typed}
          onChange={type}
          autoCapitalize="characters"
          autoCorrect="off"
          autoComplete="off"
          errorText={isWrong(failure) ? words : undefined}
          help={
            words ?? <span className="text-success-dark">{found && (found.description || "Kode Promo Berhasil")}</span>
          }
          suffix={<CheckMark of={answer} />}
        />
      </FormFields>
    </SheetFrame>
  );
}

/** False if the check itself has failed, such as after too many requests: the code may still be valid. */
const isWrong = (answer: Loaded<unknown> | null) =>
  answer?.status === "failed" && (isRefusal(answer.reason) || answer.reason instanceof UserFacingError);

/**
 * No mark appears without an answer, nor if the check itself has failed, because neither says
 * anything about the code.
 */
function CheckMark({ of: answer }: { of: Loaded<VoucherModel> | null }) {
  if (answer?.status === "waiting") return <Spinner label="Kode sedang dicek" />;
  if (isWrong(answer)) return <WrongIcon className="size-24 text-danger" label="Kode tidak berlaku" />;
  return answer?.status === "there" && <RightIcon className="size-24 text-success" label="Kode berlaku" />;
}

interface VouchersProps {
  all: readonly VoucherModel[];
  picked: string;
  onPick: (code: string) => void;
}
/**
 * The highlight compares codes, so a typed code that passes the check also marks its voucher in
 * the list.
 */
const Vouchers = ({ all, picked, onPick }: VouchersProps) => (
  <div className="flex flex-col gap-12">
    <div>
      <h2 className="font-semibold text-14 leading-135">Pilih Promo & Diskon</h2>
      <p className="text-12 leading-135">Nikmati potongan consign fee</p>
    </div>
    {all.map((voucher) => (
      <VoucherRow
        key={voucher.id}
        voucher={voucher}
        isPicked={voucher.code === picked}
        onPress={() => onPick(voucher.code)}
      />
    ))}
  </div>
);

interface VoucherRowProps {
  voucher: VoucherModel;
  isPicked: boolean;
  onPress: () => void;
}
/**
 * Tapping the chosen voucher again picks the same code and doesn't deselect it. The count appears
 * from two on: a stock of 3 shows "x3", a stock of 1 shows nothing.
 */
function VoucherRow({ voucher, isPicked, onPress }: VoucherRowProps) {
  const { discountTitle, discountSubtitle, stock, validEndMessage } = voucher;
  return (
    <button
      type="button"
      aria-pressed={isPicked}
      onClick={onPress}
      className={`rounded-8 border text-left leading-135 ${isPicked ? "border-brand bg-brand/5" : "border-line"}`}
    >
      <span className="flex h-56 items-center gap-12 px-12">
        <VoucherIcon className={`size-32 ${isPicked ? "text-brand" : "text-amber"}`} />
        <span className="flex min-w-0 flex-1 flex-col">
          <span className="truncate font-semibold text-12">{discountTitle}</span>
          <span className="truncate text-10">{discountSubtitle}</span>
        </span>
        {stock > 1 && (
          <span className="rounded-4 bg-brand/15 px-8 py-2 font-semibold text-12 text-brand">x{stock}</span>
        )}
      </span>
      <span className="flex h-28 items-center gap-4 border-line border-t border-dashed px-12 text-12 text-ink-300">
        Berakhir dalam <span className="font-medium">{validEndMessage}</span>
      </span>
    </button>
  );
}

/**
 * As high as the two parts of a `VoucherRow`, 56 + 28 = 84, so the field below hardly moves when a
 * single voucher arrives.
 */
const WaitingVoucher = () => (
  <SkeletonShimmer>
    <SkeletonBox className="h-84 rounded-8" />
  </SkeletonShimmer>
);

/**
 * Stands for a list that has loaded and is empty. A code can still be typed below it.
 */
const NoVouchers = () => (
  <div className="flex items-center gap-12">
    <AssetImage path="image/img_illustration_bonus.svg" width={80} />
    <div className="leading-135">
      <h2 className="font-semibold text-14">Promo & Diskon Tidak Tersedia</h2>
      <p className="text-12">
        Saat ini tidak ada promo & diskon yang tersedia, pantau terus info di instagram Velunda!
      </p>
    </div>
  </div>
);
