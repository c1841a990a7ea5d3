/*
 * Lets the user fill in an address and sends it to AddressFormBloc to be saved. The typed values
 * live in details, which useCorrection starts from the given address or from begun; every field
 * writes back through change. The problems are worked out anew from details on each render and
 * reach the fields as error texts. Pressing the save button first asks isReady, and only a true
 * answer sends the save event, with both the details and known. The bloc's saving state then
 * drives the fields, the button's loading mark and useFormResult.
 */
import OpenIcon from "icon:caret-down";
import type { ReactNode } from "react";
import { useCorrection } from "@/core/correction";
import { isLoading } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { PinField } from "@/modules/map/PinField";
import type { AddressModel } from "@/modules/profile/address.model";
import { pickRegion } from "@/modules/region/pickRegion";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { SectionBand } from "@/ui/content/DividerLine";
import { CheckboxRow } from "@/ui/fields/CheckboxRow";
import { TextField } from "@/ui/fields/TextField";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { useFormResult } from "@/ui/forms/useFormResult";
import { pageBody } from "@/ui/pages/pageBody";
import { type AddressDetails, correctedAddress, detailsOf, moveTo, problemsOf } from "../../addressDetails";
import { AddressFormBloc, AddressFormEvent } from "../../addressForm.bloc";

/**
 * Both properties may be left out: the form then treats the address as new and gets no prepared
 * values.
 */
interface AddressFormProps {
  /** Null for a new address. */
  address?: AddressModel | null;
  /** What the form for a new address starts with, if not with empty fields. */
  begun?: AddressDetails;
}

/** Adds an address, or changes an existing one. */
export function AddressForm({ address = null, begun }: AddressFormProps) {
  // The bloc learns from the id whether an address exists already: null stands for a new one.
  const [saving, bloc] = useBloc(
    usePageBloc(() => new AddressFormBloc(address?.id ?? null)),
    (state) => state.saving,
  );
  useFormResult(saving);

  // The third value, known, isn't shown in the form. It travels with the save event beside the
  // details, so it must come from the same call.
  const [details, setDetails, known] = useCorrection(address, detailsOf, correctedAddress, begun);
  // Merges into the last details and not into those of this render, so two changes made before the
  // next render are both kept.
  const change = (changes: Partial<AddressDetails>) => setDetails((last) => ({ ...last, ...changes }));
  const { form, errors, isReady } = useFormCheck(problemsOf(details));
  // Builds the properties of a plain text field from one name, which picks the value, the key to
  // change and the error alike. The region is excluded because its value is an object that is
  // picked and not typed.
  const textOf = (name: Exclude<keyof typeof errors, "region">) => ({
    value: details[name],
    onChange: (text: string) => change({ [name]: text }),
    errorText: errors[name],
  });
  const chooseRegion = async () => {
    const region = await pickRegion();
    // If the picker yields no region, the details stay as they were.
    if (region) change(moveTo(region, details));
  };

  return (
    <>
      <FormFields saving={saving} ref={form} className={pageBody}>
        <Group>
          <PinField
            pin={details.pin}
            onChange={(pin) => change({ pin })}
            emptyText="Kamu belum pin alamat (optional)"
          />
        </Group>
        <SectionBand />
        <Group>
          <TextField label="Label Alamat" hint="Contoh: Rumah" {...textOf("addressAlias")} />
        </Group>
        <SectionBand />
        <Group>
          <TextField label="Nama Penerima" kind="name" {...textOf("receipientAs")} />
          <TextField label="No HP" kind="numberOnly" {...textOf("receipientPhone")} />
        </Group>
        <SectionBand />
        <Group>
          <TextField label="Alamat Lengkap" maxLines={4} {...textOf("addressName")} />
          <TextField
            label="Wilayah"
            value={details.region?.name ?? ""}
            errorText={errors.region}
            readOnly
            onPress={chooseRegion}
            suffix={<OpenIcon className="size-16" />}
          />
          <TextField label="Kode Pos" kind="numberOnly" {...textOf("postalCode")} />
        </Group>
        <SectionBand />
        <Group>
          <TextField label="Catatan (Opsional)" maxLines={4} {...textOf("notes")} />
          <CheckboxRow value={details.isPrimary} onChange={(isPrimary) => change({ isPrimary })}>
            Alamat Utama
          </CheckboxRow>
        </Group>
      </FormFields>
      <BottomActionBar liftAboveKeyboard>
        <Button
          label="Simpan"
          loading={isLoading(saving)}
          onPress={() => isReady() && bloc.add(AddressFormEvent.save({ known, formValues: details }))}
        />
      </BottomActionBar>
    </>
  );
}

const Group = ({ children }: { children: ReactNode }) => <div className="flex flex-col gap-16 p-16">{children}</div>;
