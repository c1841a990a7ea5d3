import { isLoading } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { showBottomSheetView } from "@/ui/popups/sheet";
import { AmountConfirmationSheet } from "../../AmountConfirmationSheet";
import { type ConsignBloc, ConsignEvent } from "../../consign.bloc";
import { isGameProduct, type SubCategoryModel } from "../../consign.model";
import type { ConsignFee } from "../../consignFee";

/** Shows what the seller will receive. The product is saved when the seller confirms. */
export const showProceedsConfirmSheet = (form: ConsignBloc, fee: ConsignFee) =>
  showBottomSheetView(() => <ProceedsConfirmSheet form={form} fee={fee} />);

function ProceedsConfirmSheet({ form, fee }: { form: ConsignBloc; fee: ConsignFee }) {
  const page = usePage();
  const [{ details, saving }] = useBloc(form);
  const save = async () => {
    await form.add(ConsignEvent.save());
    // after a failure, the sheet stays open
    if (form.state.step > 1) page.close();
  };
  return (
    <AmountConfirmationSheet
      title="Dana Yang Diterima"
      price={details.price}
      fee={fee.finalFee}
      proceedsLabel={proceedsLabel(details.selectedSubCategory)}
      isSending={isLoading(saving)}
      onConfirm={save}
    />
  );
}

/** The proceeds don't include the shipping costs, which the seller also receives for a shipped product. */
export const proceedsLabel = (category: SubCategoryModel | null) =>
  isGameProduct(category) ? "Dana Diterima" : "Dana Diterima (exc. Ongkir)";
