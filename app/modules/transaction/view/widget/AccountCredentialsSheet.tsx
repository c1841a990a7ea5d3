/*
 * Shows the login data of a game account in a bottom sheet, where the seller can fill it in while
 * the order waits for delivery. Input stays in the sheet's own state until the button hands all
 * lines to the order's bloc as one event. The bloc's `processing` state then drives the button and
 * the hooks for the form's end and the way back.
 */
import EyeIcon from "icon:eye";
import HiddenIcon from "icon:eye-slash";
import { useState } from "react";
import { isLoading } from "@/core/loaded";
import { useBackWaits } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { Button } from "@/ui/Button";
import { SheetFrame, showBottomSheetView } from "@/ui/sheet";
import { FieldButton, TextField } from "@/ui/TextField";
import { useFormEnd } from "@/ui/useFormEnd";
import { OrderEvent } from "../../order.bloc";
import { statusOf } from "../../orderStatus";
import { type ShownOrder, useOrderForm } from "./useOrderForm";

/** What lets the buyer into his game account: the seller fills it in once, and then both can look at it. */
export function showAccountCredentials(shown: ShownOrder) {
  return showBottomSheetView<string>(() => <AccountCredentialsSheet shown={shown} />);
}

function AccountCredentialsSheet({ shown }: { shown: ShownOrder }) {
  const { key, order } = shown;
  const [processing, bloc] = useBloc(useOrderForm(shown), (state) => state.processing);
  useFormEnd(processing);
  useBackWaits(isLoading(processing));

  // Copied from the order's first product when the sheet opens. A later change of `shown` doesn't
  // replace what has been typed.
  const [lines, setLines] = useState(order.productOrders?.[0]?.tradingData ?? []);
  // One switch for all password fields: showing one shows them all.
  const [isHidden, setHidden] = useState(true);
  // The buyer can never edit, and the seller only with the status `waitDelivery`. Otherwise the
  // fields are read-only and the button is left out.
  const isViewOnly = key.isPurchase || statusOf(order) !== "waitDelivery";
  // Replaces one line by a changed copy, so the order's own records stay as they are. Lines are
  // never added or moved, which is why their index can serve as the key.
  const change = (index: number, value: string) =>
    setLines(lines.map((line, place) => (place === index ? line.copyWith({ value }) : line)));

  // Null and "" both keep the button disabled, so a half-filled form can't be sent.
  const send = (
    <Button
      label="Kirim Credential Akun"
      fullWidth
      enabled={lines.every(({ value }) => value)}
      loading={isLoading(processing)}
      onPress={() => void bloc.add(OrderEvent.processSaleAccountItem({ listData: lines }))}
    />
  );
  return (
    <SheetFrame title="Credential Akun" footer={!isViewOnly && send}>
      <div className="flex flex-col gap-12 pb-8">
        {lines.map(({ type, label, value, placeholder }, index) => (
          <TextField
            key={index}
            label={label ?? ""}
            value={value ?? ""}
            hint={placeholder ?? ""}
            kind={type === "number" ? "numberOnly" : "defaultType"}
            compact
            readOnly={isViewOnly}
            onChange={(text) => change(index, text)}
            // what gets somebody into an account is typed letter by letter, and no phone shall learn it
            autoCapitalize="none"
            autoComplete="off"
            autoCorrect="off"
            spellCheck={false}
            obscure={type === "password" && isHidden}
            suffix={
              type === "password" && (
                <FieldButton
                  icon={isHidden ? HiddenIcon : EyeIcon}
                  label={isHidden ? "Tampilkan password" : "Sembunyikan password"}
                  onPress={() => setHidden(!isHidden)}
                />
              )
            }
          />
        ))}
      </div>
    </SheetFrame>
  );
}
