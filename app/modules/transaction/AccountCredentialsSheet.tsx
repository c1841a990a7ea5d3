import EyeIcon from "icon:eye";
import HiddenIcon from "icon:eye-slash";
import { useState } from "react";
import { isLoading, type Loaded } from "@/core/loaded";
import { useBlockBack } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import type { AdditionalDataModel } from "@/modules/product/product.model";
import { Button } from "@/ui/buttons/Button";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { FieldButton, TextField } from "@/ui/fields/TextField";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormResult } from "@/ui/forms/useFormResult";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { OrderEvent } from "./order.bloc";
import { statusOf } from "./orderStatus";
import type { TransactionModel } from "./transaction.model";
import { type ShownOrder, useOrderForm } from "./useOrderForm";

/**
 * Shows the login data of a sold game account. The seller can fill it in while the order has the status `waitDelivery`.
 * Otherwise, the data can only be read.
 */
export function showAccountCredentials(shown: ShownOrder) {
  return showBottomSheetView<string>(() => <AccountCredentialsSheet shown={shown} />);
}

function AccountCredentialsSheet({ shown }: { shown: ShownOrder }) {
  const { key, order } = shown;
  const [processing, bloc] = useBloc(useOrderForm(shown), (state) => state.processing);
  const isViewOnly = key.isPurchase || statusOf(order) !== "waitDelivery";
  const send = (listData: readonly AdditionalDataModel[]) =>
    void bloc.add(OrderEvent.processSaleAccountItem({ listData }));
  return <AccountForm order={order} recipient="pembeli" sending={processing} onSend={isViewOnly ? undefined : send} />;
}

interface AccountFormProps {
  order: TransactionModel;
  /** Who receives the login data. */
  recipient: "pembeli" | "penjual";
  /** The state of the request that sends the data. The sheet closes when the server has confirmed it. */
  sending: Loaded<string> | null;
  /** If missing, the login data is read-only. */
  onSend?: (lines: readonly AdditionalDataModel[]) => void;
}

/** The bottom sheet with an account's login data, either to fill in or only to read. */
export function AccountForm({ order, recipient, sending, onSend }: AccountFormProps) {
  useFormResult(sending);
  useBlockBack(isLoading(sending));

  const [lines, setLines] = useState(order.productOrders?.[0]?.tradingData ?? []);
  const [isHidden, setHidden] = useState(true);
  const change = (index: number, value: string) =>
    setLines(lines.map((line, place) => (place === index ? line.copyWith({ value }) : line)));

  const answers = lines.map(withoutSpaces);
  const button = onSend && (
    <Button
      label="Kirim Credential Akun"
      enabled={answers.every(({ value }) => value)}
      loading={isLoading(sending)}
      onPress={() => onSend(answers)}
    />
  );
  return (
    <SheetFrame title="Credential Akun" footer={button}>
      <FormFields saving={sending} className="flex flex-col gap-12 pb-8">
        {onSend && (
          <SideStatusCard type="warning">Data ini dikirim ke {recipient}. Jangan isi PIN Velunda kamu.</SideStatusCard>
        )}
        {lines.map(({ type, label, value, placeholder }, index) => (
          <TextField
            key={index}
            label={label ?? ""}
            value={value ?? ""}
            hint={placeholder ?? ""}
            kind={type === "number" ? "numberOnly" : type === "password" ? "password" : "defaultType"}
            compact
            readOnly={!onSend}
            onChange={(text) => change(index, text)}
            // login data must stay exactly as typed, and the phone must not remember it
            autoCapitalize="none"
            autoComplete="off"
            autoCorrect="off"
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
      </FormFields>
    </SheetFrame>
  );
}

/** Removes the space that keyboards add to a suggested e-mail address or user name. A password stays as typed. */
const withoutSpaces = (line: AdditionalDataModel) =>
  line.type === "password" ? line : line.copyWith({ value: line.value?.trim() });
