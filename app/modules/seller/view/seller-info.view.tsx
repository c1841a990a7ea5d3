/*
 * Edits the address and the couriers of the member's store and saves both with one event.
 * `OwnStore` hands the loaded store and a `renew` function to the form, which keeps the address
 * input in `useStoreAddress` and the chosen service ids in its own state. Pressing the button runs
 * the field checks, then asks for confirmation, and only then adds the event to the bloc. The
 * outcome comes back through `saving`: on success the address input is settled, the store is
 * loaded again and a message sheet opens.
 */
import OpenIcon from "icon:caret-down";
import { useState } from "react";
import { isLoading } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { PinField } from "@/modules/map/PinField";
import type { StoreSellerModel } from "@/modules/product/store.model";
import { pickRegion } from "@/modules/region/pickRegion";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { TextLink } from "@/ui/buttons/TextLink";
import { TextField } from "@/ui/fields/TextField";
import { FormFields } from "@/ui/forms/FormFields";
import { TermsLink } from "@/ui/forms/terms";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { useFormResult } from "@/ui/forms/useFormResult";
import { pageBody } from "@/ui/pages/pageBody";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { askToConfirm } from "@/ui/popups/askToConfirm";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { chosenServices, courierProblem, inCourierOrder } from "../courierChoice";
import { sellerInfoProblems, sellerInfoTexts } from "../sellerInfo";
import { moveTo, postalCodeOf } from "../storeAddress";
import { StoreFormBloc, StoreFormEvent } from "../storeForm.bloc";
import { CourierChoice, CourierChoiceHead } from "./widget/CourierChoice";
import { OwnStore } from "./widget/OwnStore";
import { useStoreAddress } from "./widget/useStoreAddress";

/**
 * The bar stands outside `OwnStore`, so the title is there while the store is still loading.
 */
export default function SellerInfoPage() {
  return (
    <>
      <AppTopBar title="Informasi Penjual" />
      <OwnStore>{(store, renew) => <SellerInfoForm store={store} renew={renew} />}</OwnStore>
    </>
  );
}

/** The address and the couriers in one form. */
function SellerInfoForm({ store, renew }: { store: StoreSellerModel; renew: () => void }) {
  const [saving, bloc] = useBloc(
    usePageBloc(() => new StoreFormBloc(store)),
    (state) => state.saving,
  );
  // A store without a postal code gets the wording for a registration, any other store the wording
  // for a change. The same choice supplies the confirmation question and the success sheet.
  const texts = sellerInfoTexts[store.postalCode ? "change" : "register"];
  // `known` travels with `details` in the submit event, so the bloc receives both the starting
  // address and the edited one.
  const { details, change, known, settle } = useStoreAddress(store);
  useFormResult(saving, () => {
    settle();
    renew();
    showMessageSheet({
      ...texts.success,
      image: <AssetImage path="image/success.svg" height={120} />,
    });
  });

  // The set is filled from the store once, when the form mounts. A later `store` prop, for example
  // after `renew`, does not overwrite the boxes that the seller has ticked.
  const [chosen, setChosen] = useState<ReadonlySet<number>>(() => new Set(chosenServices(store.courier)));
  // This text is both the hint under the title and the argument for `courierProblem`. The 3 is
  // only wording here: this component compares no count with it.
  const rule = "Pilih minimal 3 Kurir.";
  const { form, errors, isReady } = useFormCheck({
    ...sellerInfoProblems(details),
    couriers: courierProblem(store.courier, chosen, rule),
  });
  // Both parts may be missing until a region is picked. The field joins what exists: district
  // "Coblong" and city "Bandung" give "Coblong, Bandung", the city alone gives "Bandung", and
  // neither gives an empty field.
  const { city, district } = details.region;

  const chooseRegion = async () => {
    const region = await pickRegion();
    // A choice that ends without a region leaves the address as it was.
    if (region) change(moveTo(region, details));
  };
  const save = async () => {
    if (!isReady()) return;
    const isSure = await askToConfirm({ ...texts.question, no: "Kembali" });
    // `chosen` and `details` belong to the render in which the button was pressed, so the wait for
    // the answer does not change what is sent.
    const serviceIds = inCourierOrder(store.courier, chosen);
    if (isSure) bloc.add(StoreFormEvent.submit({ address: { known, formValues: details }, serviceIds }));
  };
  // The region and postal code fields are read-only. Both take their text from `details.region`,
  // so one pick updates them together and they cannot contradict each other.
  return (
    <>
      <FormFields saving={saving} ref={form} className={`${pageBody} gap-16 p-16`}>
        <h2 className="font-semibold text-14">Alamat Penjual</h2>
        <PinField pin={details.pin} onChange={(pin) => change({ pin })} emptyText="Kamu belum pin alamat (opsional)" />
        <TextField
          label="Alamat"
          maxLines={3}
          value={details.address}
          onChange={(address) => change({ address })}
          errorText={errors.address}
        />
        <TextField
          label="Kecamatan dan Kota"
          value={[district?.name, city?.name].filter(Boolean).join(", ")}
          errorText={errors.region}
          readOnly
          onPress={chooseRegion}
          suffix={<OpenIcon className="size-16" />}
        />
        <TextField label="Kode POS" value={postalCodeOf(details.region)} errorText={errors.postalCode} readOnly />
        <CourierChoiceHead title="Jenis Kurir yang dipakai" rule={rule} errorText={errors.couriers} />
        <CourierChoice
          couriers={store.courier ?? []}
          chosen={chosen}
          onChange={setChosen}
          isWrong={!!errors.couriers}
        />
      </FormFields>
      <BottomActionBar liftAboveKeyboard>
        <Button label="Simpan" loading={isLoading(saving)} onPress={save} />
        <p className="pt-8 text-center text-10 leading-135">
          Dengan menekan tombol submit diatas maka anda menyetujui <TermsLink>Syarat Ketentuan</TermsLink> dan{" "}
          <span className="text-brand">
            <TextLink onPress={() => pushNamedRoute("web-app", { title: "Privacy Policy", path: "privacy" })}>
              Kebijakan Privasi
            </TextLink>
          </span>
        </p>
      </BottomActionBar>
    </>
  );
}
