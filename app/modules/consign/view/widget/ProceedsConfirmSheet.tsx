import { isLoading } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { ButtonPair } from "@/ui/Button";
import { DividerLine } from "@/ui/DividerLine";
import { formatRupiah } from "@/ui/format/numbers";
import { PriceRows } from "@/ui/PriceBreakdown";
import { SheetFrame, showBottomSheetView } from "@/ui/sheet";
import { type ConsignBloc, ConsignEvent } from "../../consign.bloc";
import { isGameProduct, type SubCategoryModel } from "../../consign.model";
import type { ConsignFee } from "../../consignFee";

/** Shows a seller what the sale will bring him, before the product is saved. */
export const showProceedsConfirmSheet = (form: ConsignBloc, fee: ConsignFee) =>
  showBottomSheetView(() => <ProceedsConfirmSheet form={form} fee={fee} />);

function ProceedsConfirmSheet({ form, fee }: { form: ConsignBloc; fee: ConsignFee }) {
  const page = usePage();
  const [{ details, saving }] = useBloc(form);
  const save = async () => {
    await form.add(ConsignEvent.save());
    // a refusal leaves the seller here
    if (form.state.step > 1) page.close();
  };
  return (
    <SheetFrame
      title="Dana Yang Diterima"
      footer={
        <ButtonPair
          gap={16}
          left={{ label: "Batal", onPress: () => page.back() }}
          right={{ label: "Lanjut", loading: isLoading(saving), onPress: save }}
        />
      }
    >
      <div className="flex flex-col gap-8 pb-8 text-12">
        <PriceRows
          rows={[
            { label: "Harga Produk", amount: details.price },
            { label: "Fee", amount: `-${formatRupiah(fee.finalFee)}` },
          ]}
        />
        <DividerLine verticalMargin={4} />
        <div className="font-medium">
          <PriceRows
            rows={[{ label: proceedsLabel(details.selectedSubCategory), amount: fee.forYou, color: "success-dark" }]}
          />
        </div>
      </div>
    </SheetFrame>
  );
}

/** What is sent by a courier brings its postage, too. */
export const proceedsLabel = (category: SubCategoryModel | null) =>
  isGameProduct(category) ? "Dana Diterima" : "Dana Diterima (exc. Ongkir)";
