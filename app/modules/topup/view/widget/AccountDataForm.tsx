/*
 * Builds the account step of a game's checkout from the fields that its category lists. The
 * answers are in the bloc by the position of their field: a change goes out as `setAdditionalData`
 * with that position and comes back as the field's `value`. A field of type "option" opens a sheet
 * with its choices, and the others are typed. The category's own warning text is used if it has
 * one, otherwise a fixed text.
 */
import DownIcon from "icon:caret-down";
import { useBloc } from "@/core/useBloc";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { TextField } from "@/ui/fields/TextField";
import { showListBottomSheet } from "@/ui/popups/showListBottomSheet";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { type GameTopupBloc, GameTopupEvent } from "../../gameTopup.bloc";
import type { AdditionalDatum, VoucherTopupCategoryModel } from "../../topup.model";
import { TopupStepHeader } from "./TopupStepHeader";

interface AccountDataFormProps {
  bloc: GameTopupBloc;
  category: VoucherTopupCategoryModel;
}

/** The fields that identify the player's account in the game. */
export function AccountDataForm({ bloc, category: { additionalData: fields, instruction } }: AccountDataFormProps) {
  // Answers and fields are matched by index, so both must keep the same order. A field without an
  // answer gets an empty text.
  const [answers] = useBloc(bloc, (state) => state.additionalData);
  // The title joins the labels of the fields: "User ID" and "Server ID" give "Masukkan User ID &
  // Server ID".
  return (
    <section className="flex flex-col gap-16 p-16">
      <TopupStepHeader
        step="Step 1"
        title={`Masukkan ${fields.map(({ label }) => label).join(" & ")}`}
        onTitleTap={explainAccuracy}
      />
      <SideStatusCard type="warning">
        <h3 className="font-bold">{instruction?.alertTitle ?? "Pastikan Data Akurat"}</h3>
        <p className="mt-4 text-grey-mid">
          {instruction?.alertMessage ??
            "Cek lagi User ID dan Server ID sebelum lanjut. Data yang salah bisa menyebabkan transaksi gagal."}
        </p>
      </SideStatusCard>
      {/* two fields in a row; if their number is odd, the last field has the whole row */}
      <div className="grid grid-cols-2 gap-12 *:last:odd:col-span-2">
        {fields.map((field, index) => (
          <AccountDataField
            key={index}
            field={field}
            value={answers[index] ?? ""}
            onChange={(text) => void bloc.add(GameTopupEvent.setAdditionalData({ field: index, text }))}
          />
        ))}
      </div>
    </section>
  );
}

/**
 * `void` drops the result of the sheet, so the tap handler returns nothing.
 */
const explainAccuracy = () =>
  void showMessageSheet({
    title: "Pastikan Data Akurat",
    message: "Cek ulang User ID sebelum lanjut. Data yang salah bisa menyebabkan transaksi gagal.",
    align: "start",
  });

interface AccountDataFieldProps {
  field: AdditionalDatum;
  value: string;
  onChange: (value: string) => void;
}

function AccountDataField({ field, value, onChange }: AccountDataFieldProps) {
  const { label, placeholder, type, options } = field;
  // Shared by both variants below, so a list field and a typed field look alike.
  const about = { label, hint: placeholder, compact: true, autoComplete: "off" };
  if (type === "option") {
    const choose = () =>
      showListBottomSheet({
        title: label,
        entries: options.map((option) => ({
          label: option.label,
          onPress(close) {
            // An option without a value can't be an answer, so a tap on it changes nothing and
            // leaves the sheet open.
            if (option.value === null) return;
            onChange(option.value);
            close();
          },
        })),
      });
    // The answer is the option's value, but the field shows its label. With an option labelled
    // "Asia" whose value is "1", a tap stores "1" and the field shows "Asia". If no option
    // matches, the field stays empty.
    const chosen = options.find((option) => option.value === value);
    return (
      <TextField
        {...about}
        readOnly
        value={chosen?.label ?? ""}
        onPress={choose}
        suffix={<DownIcon className="size-16" />}
      />
    );
  }
  // Only "number" and "password" have a kind of their own here. "phone" keeps the default kind and
  // just asks for the telephone keypad through `inputMode`.
  return (
    <TextField
      {...about}
      kind={type === "number" ? "numberOnly" : type === "password" ? "password" : "defaultType"}
      // the name of a game account must stay exactly as typed
      autoCapitalize="none"
      autoCorrect="off"
      {...(type === "phone" && { inputMode: "tel" })}
      value={value}
      onChange={onChange}
    />
  );
}
