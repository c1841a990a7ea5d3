/*
 * Lets the seller choose the courier services of the store and saves their ids. The form starts
 * from the services that are already chosen, checks the new choice and adds an event to
 * `StoreFormBloc`. After a successful save there are three ways on: a welcome for a store whose
 * registration is now complete, closing the page if there were couriers before, or the seller's
 * profile if there were none.
 */
import { useState } from "react";
import { isLoading } from "@/core/loaded";
import { goToNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { openNewProduct } from "@/modules/consign/openConsignForm";
import type { StoreSellerModel } from "@/modules/product/store.model";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { useFormResult } from "@/ui/forms/useFormResult";
import { pageBody } from "@/ui/pages/pageBody";
import { askToConfirm } from "@/ui/popups/askToConfirm";
import { showSnackBar } from "@/ui/popups/snackBar";
import { chosenServices, courierProblem, inCourierOrder } from "../courierChoice";
import { StoreFormBloc, StoreFormEvent } from "../storeForm.bloc";
import { CourierChoice, CourierChoiceHead } from "./widget/CourierChoice";
import { OwnStore } from "./widget/OwnStore";

export default function StoreCourierPage() {
  return (
    <>
      <AppTopBar title="Pengiriman" />
      <OwnStore>{(store) => <StoreCourierForm store={store} />}</OwnStore>
    </>
  );
}

/**
 * The choice is a set of service ids. `inCourierOrder` turns it into the list to send, so the
 * order in which the boxes were ticked is not what decides the order of the ids.
 */
function StoreCourierForm({ store }: { store: StoreSellerModel }) {
  const page = usePage();
  // This is read once, at mount, and kept. The success handler needs the services from before the
  // save, and reading `store.courier` at that time could already give the new ones.
  const [before] = useState(() => chosenServices(store.courier));
  const [saving, bloc] = useBloc(
    usePageBloc(() => new StoreFormBloc(store)),
    (state) => state.saving,
  );
  useFormResult(saving, (message) => {
    // the registration is complete only if the store also has an address
    if (bloc.store.status === 0 && bloc.store.address) return welcomeSeller();
    // A newly completed store does not get here: the line above returns first, so the seller sees
    // the welcome and not this short message as well.
    showSnackBar(message, { kind: "success" });
    // If there were no couriers before, the address form may have opened this page. The address is already saved, so the
    // seller does not return to that form.
    if (before.length) page.close();
    else goToNamedRoute("seller-profile");
  });

  // The set is a copy, so ticking boxes leaves `before` untouched.
  const [chosen, setChosen] = useState<ReadonlySet<number>>(() => new Set(before));
  const rule = "Pilih minimal tiga kurir.";
  const { form, errors, isReady } = useFormCheck({ couriers: courierProblem(store.courier, chosen, rule) });
  // `isReady()` comes first, and an invalid choice ends here without an event.
  const save = () =>
    isReady() && bloc.add(StoreFormEvent.submitCourierService({ serviceIds: inCourierOrder(store.courier, chosen) }));
  // One error drives both parts: the head shows its text in place of the rule, and the empty boxes
  // turn red. A store with a null courier list gets an empty choice.
  return (
    <>
      <FormFields saving={saving} ref={form} className={`${pageBody} gap-12 p-16`}>
        <CourierChoiceHead title="Jenis Kurir Yang Dipakai" rule={rule} errorText={errors.couriers} />
        <CourierChoice
          couriers={store.courier ?? []}
          chosen={chosen}
          onChange={setChosen}
          isWrong={!!errors.couriers}
        />
      </FormFields>
      <BottomActionBar>
        <Button label="Simpan" loading={isLoading(saving)} onPress={save} />
      </BottomActionBar>
    </>
  );
}

/** Congratulates the new seller, whose store is now complete, and offers to upload a first product. */
async function welcomeSeller(): Promise<void> {
  // The route changes before the question is asked, so a seller who answers "Nanti Saja" is
  // already at the profile and no further step is needed.
  goToNamedRoute("seller-profile");
  const wantsToSell = await askToConfirm({
    picture: "image/success.svg",
    title: "Pendaftaran Seller Berhasil!",
    message: "Selamat, kamu sudah bisa menjual barang!",
    yes: "Upload Produk",
    no: "Nanti Saja",
  });
  if (wantsToSell) openNewProduct();
}
