/*
 * Renders the current step of the product form and ties the state of its bloc to the page around
 * it. The steps send events to the bloc, and the new state decides which step, menu or message
 * appears. Effects and result hooks do what rendering can't: greet the seller, react to the end of
 * an upload, and close the page if the product is gone. Until the references are there, neither
 * the steps nor the draft menu exist.
 */
import { useEffect } from "react";
import { isGone } from "@/core/api";
import { failureOf } from "@/core/loaded";
import { useBack, usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { SellersOnly } from "@/modules/store/SellersOnly";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { MoreButton } from "@/ui/buttons/MoreButton";
import { useFormResult } from "@/ui/forms/useFormResult";
import { LoadedView } from "@/ui/loading/LoadedView";
import { showFailure } from "@/ui/popups/showFailure";
import { closingFirst, showListBottomSheet } from "@/ui/popups/showListBottomSheet";
import { ConsignBloc, ConsignEvent } from "../consign.bloc";
import type { SaleTypeEnum } from "../consign.model";
import { greetUnfinished } from "./greetUnfinished";
import { sendProduct } from "./sendProduct";
import { showAmongProducts } from "./showAmongProducts";
import { showLeaveFormDialog } from "./showLeaveFormDialog";
import { ConsignDetailStep } from "./widget/ConsignDetailStep";
import { ConsignFormSkeleton } from "./widget/ConsignFormSkeleton";
import { ConsignNameCategoryStep } from "./widget/ConsignNameCategoryStep";
import { ConsignPhotoStep } from "./widget/ConsignPhotoStep";

interface ConsignFormProps {
  sale_type: SaleTypeEnum;
  /** The saved product to edit; null for a new product. */
  product_id: number | null;
}

/** The form that puts a product on sale: three steps, then the review by the staff. */
export default function ConsignFormPage({ sale_type: saleType, product_id: productId }: ConsignFormProps) {
  const page = usePage();
  const form = usePageBloc(() => new ConsignBloc({ productId, saleType }));
  const [{ references, isUnfinished, step, saving, uploading }] = useBloc(form, (state) => ({
    references: state.references,
    isUnfinished: state.isUnfinished,
    step: state.step,
    saving: state.saving,
    uploading: state.uploading,
  }));
  // Depends on the flag and not on the step, so that moving between steps doesn't greet the seller
  // again.
  useEffect(() => {
    if (isUnfinished) greetUnfinished(form, page);
  }, [isUnfinished, form, page]);
  useFormResult(saving, () => {}); // no message: the next step opens
  // Saving a draft and submitting both end here, because both send `uploadProduct`. The page must
  // still be on the stack at this point: `showAmongProducts` looks for the page beneath it before
  // closing it.
  useFormResult(uploading, (submission) => showAmongProducts(page, submission));

  const isOpen = references.status === "there";
  // True means that the form has dealt with "Back" itself: step 3 goes to 2, and step 1 asks
  // before leaving. While the references are loading or have failed, there is no input to protect,
  // so false lets the page close as usual.
  useBack(() => {
    if (isOpen && step > 1) form.add(ConsignEvent.previousStep());
    else if (isOpen) showLeaveFormDialog(form, page);
    return isOpen;
  });
  // Taken out of `references` so that the effect below depends on the reason alone.
  const loss = failureOf(references)?.reason;
  // Closes the page only for a reason that `isGone` accepts. After other failures the page stays
  // open, and the seller can retry.
  useEffect(() => {
    if (!isGone(loss)) return;
    showFailure(loss);
    page.close();
  }, [loss, page]);

  // The steps are separate components, so their local state ends with a change of step. What must
  // survive belongs in the bloc; the warranty switch, for example, is derived from the details
  // again.
  const Step = step === 1 ? ConsignNameCategoryStep : step === 2 ? ConsignPhotoStep : ConsignDetailStep;
  return (
    <>
      <AppTopBar title="Upload Produk" actions={isOpen && step === 3 && <DraftMenu form={form} />} />
      <SellersOnly>
        <LoadedView of={references} retry={() => form.add(ConsignEvent.started())} skeleton={<ConsignFormSkeleton />}>
          {() => <Step key={step} form={form} />}
        </LoadedView>
      </SellersOnly>
    </>
  );
}

/**
 * Saves through the same event as "Upload", but without the field check and the confirmation of
 * the last step, so a draft may be incomplete.
 */
function DraftMenu({ form }: { form: ConsignBloc }) {
  const page = usePage();
  const save = () => sendProduct(form, page, ConsignEvent.uploadProduct({ isDraft: true }), "Menyimpan Draft");
  const open = () =>
    showListBottomSheet({
      title: "Lainnya",
      entries: [{ label: "Simpan Sebagai Draft", onPress: closingFirst(save) }],
    });
  return <MoreButton height="bar" onPress={open} />;
}
