/*
 * Edits the pin, address and region of the member's store. The form gets the store from
 * `OwnStore`, keeps the input in `useStoreAddress` and sends it to `StoreFormBloc` once the checks
 * pass. Whether the store already has couriers decides both the label of the button and where the
 * seller goes after a successful save.
 */
import { isLoading } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { PinField } from "@/modules/map/PinField";
import type { StoreSellerModel } from "@/modules/product/store.model";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { TextField } from "@/ui/fields/TextField";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { useFormResult } from "@/ui/forms/useFormResult";
import { pageBody } from "@/ui/pages/pageBody";
import { showSnackBar } from "@/ui/popups/snackBar";
import { chosenServices } from "../courierChoice";
import { addressProblem, moveTo } from "../storeAddress";
import { StoreFormBloc, StoreFormEvent } from "../storeForm.bloc";
import { OwnStore } from "./widget/OwnStore";
import { RegionFields } from "./widget/RegionFields";
import { useStoreAddress } from "./widget/useStoreAddress";

export default function StoreAddressPage() {
  return (
    <>
      <AppTopBar title="Alamat Toko" />
      <OwnStore>{(store) => <StoreAddressForm store={store} />}</OwnStore>
    </>
  );
}

/** The form for the store's address. If the store has no couriers yet, the page to choose them opens after saving. */
function StoreAddressForm({ store }: { store: StoreSellerModel }) {
  const page = usePage();
  const [saving, bloc] = useBloc(
    usePageBloc(() => new StoreFormBloc(store)),
    (state) => state.saving,
  );
  // With at least one chosen service the button says "Simpan" and the page closes after saving.
  // With none it says "Selanjutnya" and the courier page follows.
  const hasCouriers = chosenServices(store.courier).length > 0;
  const { details, change, known, settle } = useStoreAddress(store);
  useFormResult(saving, (message) => {
    showSnackBar(message, { kind: "success" });
    // The input is settled in both cases, before the page closes or the next one opens.
    settle();
    if (hasCouriers) page.close();
    else pushNamedRoute("store-courier-info");
  });

  // if the field is empty, the saved address stays, however short it is, but not in another district
  const hasMoved = details.region.district?.id !== known.region.district?.id;
  // Suppose "Jl. Mawar 1" is saved in district 5 and the field is empty. In district 5 the result
  // is "Jl. Mawar 1"; after a move to district 7 it is "", which the check below then examines.
  // Typed text wins in both cases.
  const address = details.address || (hasMoved ? "" : known.address);
  // The address is checked only if it is what the field holds. When the saved address stands in
  // for an empty field, the two differ and the check is skipped. The region counts as complete
  // only with a village, its lowest level.
  const { form, errors, isReady } = useFormCheck({
    address: address === details.address ? addressProblem(address) : undefined,
    region: details.region.village ? undefined : "Lengkapi wilayah tokomu dulu ya.",
  });
  // The event carries `address` in place of `details.address`. Without this replacement an empty
  // field would be sent as an empty address, although the check had accepted the saved one.
  return (
    <>
      <FormFields saving={saving} ref={form} className={`${pageBody} gap-16 p-16`}>
        <PinField pin={details.pin} onChange={(pin) => change({ pin })} emptyText="Kamu belum pin alamat (opsional)" />
        <TextField
          label="Alamat"
          hint="Alamat"
          maxLines={4}
          value={details.address}
          onChange={(typed) => change({ address: typed })}
          errorText={errors.address}
        />
        <RegionFields
          region={details.region}
          onChange={(region) => change(moveTo(region, details))}
          errorText={errors.region}
        />
      </FormFields>
      <BottomActionBar liftAboveKeyboard>
        <Button
          label={hasCouriers ? "Simpan" : "Selanjutnya"}
          loading={isLoading(saving)}
          onPress={() =>
            isReady() && bloc.add(StoreFormEvent.submitStoreAddress({ known, formValues: { ...details, address } }))
          }
        />
      </BottomActionBar>
    </>
  );
}
