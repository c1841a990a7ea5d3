/*
 * Shows the products of a game in two columns and reports a tapped one to the bloc. The selection
 * comes back through `selectedProduct`, so the tiles hold no state of their own.
 */
import { useBloc } from "@/core/useBloc";
import { EmptyState } from "@/ui/loading/EmptyState";
import { type GameTopupBloc, GameTopupEvent, selectedProduct } from "../../gameTopup.bloc";
import type { VoucherTopupCategoryModel } from "../../topup.model";
import { NominalTile } from "./NominalTile";
import { TopupStepHeader } from "./TopupStepHeader";

interface NominalPickerProps {
  bloc: GameTopupBloc;
  category: VoucherTopupCategoryModel;
}

/** The step in which the buyer selects an amount. */
export function NominalPicker({ bloc, category: { products, additionalData } }: NominalPickerProps) {
  const [chosen] = useBloc(bloc, selectedProduct);
  // The page leaves out the account form under the same condition, so the step numbers fit
  // together. With two account fields this is "Step 2" with "Pilih Nominal Top Up"; with none it
  // is "Step 1" with "Pilih Nominal Voucher".
  const isOnlyStep = additionalData.length === 0;
  return (
    <section className="flex flex-col gap-20 p-16">
      <TopupStepHeader
        step={isOnlyStep ? "Step 1" : "Step 2"}
        title={`Pilih Nominal ${isOnlyStep ? "Voucher" : "Top Up"}`}
      />
      {products.length ? (
        <div className="grid auto-rows-fr grid-cols-2 gap-12">
          {products.map((product) => (
            <NominalTile
              key={product.id}
              product={product}
              selected={chosen?.id === product.id}
              onPress={() => void bloc.add(GameTopupEvent.setSelectedProduct({ productId: product.id }))}
            />
          ))}
        </div>
      ) : (
        <EmptyState title="Oops, Belum Ada Produk" message="Produk tidak ditemukan." />
      )}
    </section>
  );
}
