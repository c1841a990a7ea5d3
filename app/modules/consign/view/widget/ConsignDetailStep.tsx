/*
 * Collects the last details of a product and starts its submission. The category decides what is
 * asked: game products have no condition or warranty, and some products need proof of the account.
 * The input lives in the form's bloc, except for the warranty switch, which this step holds
 * because both the check and the warranty fields need it. "Upload" passes through the check, the
 * confirmation and then `sendProduct`.
 */
import CalendarIcon from "icon:calendar-blank";
import { useState } from "react";
import { nowDateTime, parseDateOrNow } from "@/core/clock";
import { valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { openMediaPickerSheet } from "@/services/media";
import { InfoTip } from "@/ui/buttons/InfoTip";
import { SelectableChip } from "@/ui/buttons/SelectableChip";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { PhotoSlot } from "@/ui/fields/PhotoSlot";
import { pickDate } from "@/ui/fields/pickDate";
import { TextField } from "@/ui/fields/TextField";
import { formatDate } from "@/ui/format/dates";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { type ConsignBloc, ConsignEvent } from "../../consign.bloc";
import { isGameProduct } from "../../consign.model";
import { asksForIdentity, lastProblems } from "../../consignDetails";
import { sendProduct } from "../sendProduct";
import { DetailField } from "./DetailField";
import { FieldLabel } from "./FieldLabel";
import { FormStep } from "./FormStep";
import { confirmUpload } from "./UploadConfirmSheet";

/** The last step: the description, and details that depend on the category. "Upload" submits the product for review. */
export function ConsignDetailStep({ form }: { form: ConsignBloc }) {
  const page = usePage();
  // The details can't express "on, but no date yet", since they hold only the date. The switch
  // therefore has its own state, and starts as on if a date is stored.
  const [isWarrantyOn, setWarrantyOn] = useState(() => form.state.details.warranty !== null);
  const [{ isGame, needsIdentity, problems }] = useBloc(form, ({ details, salesTypeIds }) => {
    const isGame = isGameProduct(details.selectedSubCategory);
    // The warranty counts only if its fields are visible. If it was switched on and the product is
    // a game product, a missing date would otherwise block the upload with an error that the
    // seller can't see.
    const problems = lastProblems(details, isWarrantyOn && !isGame, valueIn(salesTypeIds));
    return { isGame, needsIdentity: asksForIdentity(details), problems };
  });
  const { form: fields, errors, isReady } = useFormCheck(problems);
  // The order matters: the seller is asked to confirm only when the fields are complete. The
  // result of the upload isn't awaited here, because the form page reacts to it.
  const upload = async () => {
    if (isReady() && (await confirmUpload())) sendProduct(form, page, ConsignEvent.uploadProduct({ isDraft: false }));
  };
  return (
    <FormStep
      form={form}
      fields={fields}
      buttons={[
        { label: "Sebelumnya", onPress: () => form.add(ConsignEvent.previousStep()) },
        { label: "Upload", onPress: upload },
      ]}
    >
      <div className="flex flex-col gap-16 p-16">
        {!isGame && (
          <>
            <ConditionChoice form={form} />
            <WarrantyChoice form={form} isOn={isWarrantyOn} onChange={setWarrantyOn} error={errors.warranty} />
          </>
        )}
        <DetailField
          form={form}
          name="productDescription"
          label="Deskripsi Produk"
          errorText={errors.productDescription}
          minLines={4}
          maxLines={10}
        />
        {needsIdentity && <AccountIdentity form={form} />}
      </div>
    </FormStep>
  );
}

/**
 * The chips and the explanation come from the same list, which is empty until the references are
 * loaded. The chosen condition is compared by id, so it is also recognised if it is a different
 * object from the one in the list.
 */
function ConditionChoice({ form }: { form: ConsignBloc }) {
  const [{ conditions, chosen }] = useBloc(form, ({ references, details }) => ({
    conditions: valueIn(references)?.conditions ?? [],
    chosen: details.selectedCondition,
  }));
  return (
    <div className="flex flex-col gap-8">
      <div className="font-medium text-grey leading-12">
        <InfoTip
          mode="tooltip"
          title="Kondisi Barang"
          text={conditions
            .map(({ name, description }) => [` • ${name}`, description].filter(Boolean).join("\n"))
            .join("\n\n")}
        />
      </div>
      <fieldset aria-label="Kondisi Barang" className="flex flex-wrap gap-8">
        {conditions.map((condition) => (
          <SelectableChip
            key={condition.id}
            label={condition.name}
            selected={condition.id === chosen?.id}
            onPress={() => form.add(ConsignEvent.change({ selectedCondition: condition }))}
          />
        ))}
      </fieldset>
    </div>
  );
}

/**
 * `isOn` comes from the step and not from the stored date, so that the date field can appear
 * before there is a date.
 */
interface WarrantyChoiceProps {
  form: ConsignBloc;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
  error?: string;
}
function WarrantyChoice({ form, isOn, onChange, error }: WarrantyChoiceProps) {
  const [warranty] = useBloc(form, ({ details }) => details.warranty);
  // Null is kept apart from the parsing, so that a missing date leaves the field empty and shows
  // the hint.
  const end = warranty === null ? null : parseDateOrNow(warranty);
  // Also deletes the date; otherwise, it would still be sent with the product although the
  // warranty is off. Switching on again therefore starts without a date.
  const switchOff = () => {
    onChange(false);
    form.add(ConsignEvent.change({ warranty: null }));
  };
  const chooseEnd = async () => {
    const today = nowDateTime();
    // Opens at the stored date, or today if there is none, and offers no day before today. The
    // upper limit has a fixed offset, so it is the same moment on each phone: 17:00 UTC on 31
    // December 2099.
    const date = await pickDate({ initial: end ?? today, first: today, last: new Date("2100-01-01T00:00:00+07:00") });
    // Closing the picker without a date leaves the earlier one as it was. The text holds midnight
    // without a time zone: 5 March 2030 becomes "2030-03-05T00:00:00.000".
    if (date) form.add(ConsignEvent.change({ warranty: `${formatDate(date, "iso")}T00:00:00.000` }));
  };
  return (
    <>
      <div className="flex flex-col gap-8">
        <FieldLabel>Garansi</FieldLabel>
        <div className="flex gap-6">
          <SelectableChip label="ON" fullLabel="Garansi ON" selected={isOn} onPress={() => onChange(true)} />
          <SelectableChip label="OFF" fullLabel="Garansi OFF" selected={!isOn} onPress={switchOff} />
        </div>
      </div>
      {isOn && (
        <div className="w-180">
          <TextField
            label="Tanggal Garansi"
            hint="DD-MM-YYYY"
            value={end ? formatDate(end, "long") : ""}
            readOnly
            onPress={chooseEnd}
            errorText={error}
            suffix={<CalendarIcon className="size-18" />}
          />
        </div>
      )}
    </>
  );
}

/** Asks for a photo and an e-mail address that prove that the game account belongs to the seller. */
function AccountIdentity({ form }: { form: ConsignBloc }) {
  // The photo is kept beside the details in the form's state, so it has an event of its own
  // instead of `change`; a null file removes it. The e-mail address is an ordinary detail.
  const [photo] = useBloc(form, ({ accountIdentityImage }) => accountIdentityImage);
  return (
    <>
      <SideStatusCard type="warning">
        Untuk penjualan akun game, diwajibkan melampirkan foto selfie sambil memperlihatkan akun yang dijual.
      </SideStatusCard>
      <div className="flex flex-col gap-8">
        <FieldLabel>Foto Selfie dan Akun</FieldLabel>
        <div className="w-100">
          <PhotoSlot
            label="Selfie"
            url={photo?.path}
            onAdd={() => openMediaPickerSheet((file) => form.add(ConsignEvent.setAccountIdentityImage({ file })))}
            onRemove={() => form.add(ConsignEvent.setAccountIdentityImage({ file: null }))}
          />
        </div>
      </div>
      <DetailField form={form} name="email" label="Email Akun Terdaftar" kind="email" />
    </>
  );
}
