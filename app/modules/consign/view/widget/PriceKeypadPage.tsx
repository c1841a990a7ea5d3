/*
 * Lets the seller type a price digit by digit and puts it into the form only on "Simpan". Until
 * then the digits live in this page alone, and both the buttons and the hardware keyboard go
 * through the same `type` and `erase`. The fee line is calculated from a copy of the form's state
 * with the typed price, so leaving the page without saving changes nothing. The estimate is
 * requested on opening and arrives through the form's state.
 */
import EraseIcon from "icon:backspace";
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { valueIn } from "@/core/loaded";
import { pushSheet } from "@/core/navigator";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { Button } from "@/ui/buttons/Button";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { readTyped } from "@/ui/fields/textFieldKind";
import { formatRupiah } from "@/ui/format/numbers";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { type ConsignBloc, ConsignEvent } from "../../consign.bloc";
import { priceProblem } from "../../consignDetails";
import { feeOf } from "../../feeOfForm";

export const openPriceKeypad = (form: ConsignBloc) =>
  pushSheet("price-keypad", () => <PriceKeypadPage form={form} />, "Harga Produk");

/** A keypad for the price; a hardware keyboard works, too. The fee and the proceeds follow each digit. */
function PriceKeypadPage({ form }: { form: ConsignBloc }) {
  const page = usePage();
  // Starts empty even if the form has a price, so a new price is typed from scratch. "Simpan"
  // stays disabled until there is a digit.
  const [digits, setDigits] = useState("");
  // `void` drops the promise, because an effect may return only a cleanup function.
  useEffect(() => void form.add(ConsignEvent.getEstimatedPrice()), [form]);

  // `readTyped` gets the whole new text, not just the digit: with "12" typed, a 5 passes "125".
  // The updater form makes quick taps build on each other instead of on an outdated text.
  const type = (digit: string) => setDigits((typed) => readTyped("currency", typed + digit));
  const erase = () => setDigits((typed) => typed.slice(0, -1));
  // An effect event sees the current render's values, so the listener below can be registered once
  // and still act on the latest page.
  const pressKey = useEffectEvent(({ key }: KeyboardEvent) => {
    // The listener sits on the document and also hears keys meant for a page or sheet on top of
    // this one.
    if (!page.isOnTop) return;
    // The anchors admit one digit only, so a key named "F1" types nothing.
    if (/^\d$/.test(key)) type(key);
    else if (key === "Backspace") erase();
  });
  useEffect(() => {
    const follow = (event: KeyboardEvent) => pressKey(event);
    document.addEventListener("keydown", follow);
    return () => document.removeEventListener("keydown", follow);
  }, []);
  // An invalid price returns before any event is added, and the digits stay for correction. The
  // order of the two events matters: `countFee` carries no price, so the new one has to be put
  // into the form first. The page closes without waiting for the count.
  const save = () => {
    const problem = priceProblem(digits);
    if (problem) return showMessageSheet({ title: "Harga tidak valid", message: problem });
    form.add(ConsignEvent.change({ price: Number(digits) }));
    form.add(ConsignEvent.countFee());
    page.close();
  };
  return (
    <div className="flex size-full moves-up flex-col bg-black text-white">
      <AppTopBar title="Harga Produk" color="white" background="black" />
      <div className="flex min-h-0 flex-1 flex-col items-center justify-center gap-8 px-16 text-center">
        <output aria-label="Harga" className="font-semibold text-24">
          {formatRupiah(digits)}
        </output>
        <Proceeds form={form} price={Number(digits)} />
      </div>
      <Estimate form={form} />
      <div className="grid grid-cols-3 px-42 py-8">
        {["1", "2", "3", "4", "5", "6", "7", "8", "9"].map((digit) => (
          <Key key={digit} label={digit} onPress={() => type(digit)} />
        ))}
        <span />
        <Key label="0" onPress={() => type("0")} />
        <Key label="Hapus angka" onPress={erase}>
          <EraseIcon className="size-24" />
        </Key>
      </div>
      <div className="px-16 pt-8 pb-[calc(16*var(--u)+var(--safe-bottom))]">
        <Button label="Simpan" variant="light" enabled={digits !== ""} onPress={save} />
      </div>
    </div>
  );
}

const Key = ({ label, onPress, children = label }: { label: string; onPress: () => void; children?: ReactNode }) => (
  <button
    type="button"
    aria-label={label}
    onClick={onPress}
    className="flex h-52 items-center justify-center rounded-8 font-semibold text-18 active:bg-white/20"
  >
    {children}
  </button>
);

function Proceeds({ form, price }: { form: ConsignBloc; price: number }) {
  const [state] = useBloc(form);
  // Only the copy gets the typed price. Empty digits arrive here as 0, for which no text is shown;
  // the paragraph stays and keeps its minimum height.
  const fee = feeOf(state.copyWith({ details: state.details.copyWith({ price }) }));
  return (
    <p className="min-h-18 text-12 text-ink-100">
      {price > 0 && fee && `Fee ${formatRupiah(fee.finalFee)} · Dana diterima ${formatRupiah(fee.forYou)}`}
    </p>
  );
}

/** Shows the price range of similar products, if the marketplace knows it. */
function Estimate({ form }: { form: ConsignBloc }) {
  const [{ estimatedPrice, details }] = useBloc(form);
  // The defaults turn a missing estimate into nulls, so that waiting, failed and unknown all end
  // in the same check below.
  const { min = null, max = null } = valueIn(estimatedPrice) ?? {};
  // The empty box reserves room above the keys. Only null counts as unknown here, so a minimum of
  // 0 is still shown.
  if (!details.productName || min === null || max === null) return <div className="h-48 shrink-0" />;
  // Equal limits give one amount: 50,000 and 50,000 show once, 50,000 and 80,000 show as a range.
  const range = min === max ? formatRupiah(min) : `${formatRupiah(min)} - ${formatRupiah(max)}`;
  return (
    <div className="px-16 text-ink">
      <SideStatusCard type="success">
        Estimasi harga {details.productName} di Velunda adalah sekitar {range}
      </SideStatusCard>
    </div>
  );
}
