/*
 * Draws the checkout of one product and turns the buyer's input into events for its bloc.
 * `CheckoutPage` looks up the checkout that was begun for this page and passes it to `Checkout`,
 * which creates the bloc from it. Changes of quantity, address, courier and insurance go to the
 * bloc, and the cards are drawn again from its new state. Payment starts from that same state,
 * once the form check passes and the state yields a purchase.
 */
import { useEffect } from "react";
import { goToNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { DeliveryAddress } from "@/modules/address/DeliveryAddress";
import { beginPayment } from "@/modules/payment/beginPayment";
import { DarkTopBar } from "@/ui/bars/DarkTopBar";
import { TotalBar } from "@/ui/bars/TotalBar";
import { Card } from "@/ui/content/Card";
import { QuantityStepper } from "@/ui/fields/QuantityStepper";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { useRenewal } from "@/ui/loading/useRenewal";
import { pageBody } from "@/ui/pages/pageBody";
import { checkouts, type ProductCheckout } from "../checkout.bloc";
import { groupProductServices } from "../groupedServices";
import { ParcelOptions } from "../ParcelOptions";
import { PurchaseBreakdown } from "../PurchaseBreakdown";
import { PurchasedGoods } from "../PurchasedGoods";
import { hasCourier, isPending } from "../parcel";
import { ProductCheckoutBloc, ProductCheckoutEvent } from "../productCheckout.bloc";
import { purchaseOf, totalsOf } from "../productPurchase";
import { quantityRange } from "../quantityRange";

/**
 * Needed here only for the way back to the product. The checkout itself takes its product and
 * variant from `begun`.
 */
interface CheckoutPageProps {
  product_id: number;
  product_variant_id: number | null;
}

/** The checkout for a single product. A reloaded page has lost the buyer's choices, and leads back to the product. */
export default function CheckoutPage({ product_id, product_variant_id }: CheckoutPageProps) {
  const begun = checkouts.at(usePage());
  // Navigation is a side effect, so it waits until React has rendered. Meanwhile the page draws
  // nothing.
  useEffect(() => {
    if (!begun) goToNamedRoute("product", { product_id, product_variant_id });
  }, [begun, product_id, product_variant_id]);
  return begun && <Checkout begun={begun} />;
}

function Checkout({ begun }: { begun: ProductCheckout }) {
  const [state, bloc] = useBloc(usePageBloc(() => new ProductCheckoutBloc(begun)));
  const { checkoutData, selectedAddress, productVariantId, quantity, parcel } = state;
  const { id, name, images, price, minimumBuy, stock } = checkoutData.productModel;
  // Worked out from the state on each render, so the breakdown and the bar at the bottom can't
  // show different sums.
  const totals = totalsOf(state);
  const { form, errors, isReady } = useFormCheck({
    courier: hasCourier(parcel) ? undefined : "Pilih kurir pengiriman terlebih dahulu.",
  });

  // `pieces` is a difference, not the new quantity: at a quantity of 3, the minus button sends 2.
  // The limits aren't checked here. The stepper gets them from `quantityRange`.
  const change = (pieces: number) =>
    void bloc.add(ProductCheckoutEvent.changeQuantity({ quantity: quantity + pieces }));
  const refresh = () => bloc.add(ProductCheckoutEvent.refresh());
  // the price or the stock may have changed meanwhile, and the server may have refused the order because of that
  useRenewal(() => selectedAddress && refresh());
  // The button looks only at the total and the parcel's loading state, so a missing courier is
  // caught here, on the tap. `isReady` comes first, so that the form is checked even if there is
  // no purchase yet. Without a purchase, the tap does nothing more.
  const pay = () => {
    const purchase = purchaseOf(state);
    if (isReady() && purchase) beginPayment(purchase);
  };
  // `form` encloses the cards, which include the courier error, but not the bar with the button.
  // The breakdown takes a list of parcels, so the only parcel is wrapped in one.
  return (
    <>
      <DarkTopBar title="Beli Sekarang" />
      <div ref={form} className={`${pageBody} relative gap-12 p-16 pt-8`}>
        <Card>
          <PurchasedGoods
            id={id}
            productVariantId={productVariantId}
            name={name}
            price={price}
            imageUrl={images?.[0]?.imagePath}
            qty={quantity}
          />
          <div className="flex items-center justify-between text-12">
            Qty
            <QuantityStepper
              value={quantity}
              {...quantityRange(minimumBuy, stock)}
              onMinus={() => change(-1)}
              onPlus={() => change(1)}
            />
          </div>
        </Card>
        <Card>
          <DeliveryAddress
            address={selectedAddress}
            onChange={(address) => void bloc.add(ProductCheckoutEvent.setSelectedAddress({ address }))}
          />
        </Card>
        <Card>
          <h2 className="font-semibold text-14">Kurir</h2>
          <ParcelOptions
            parcel={parcel}
            group={groupProductServices}
            error={errors.courier}
            askForOffers={refresh}
            askForInsurances={() => void bloc.add(ProductCheckoutEvent.getInsuranceFees())}
            onChoose={(choice) => void bloc.add(ProductCheckoutEvent.choose(choice))}
            onWoodPacking={(isWoodPacking) => bloc.add(ProductCheckoutEvent.setWoodPacking({ isWoodPacking }))}
            insuranceInfo="Khusus barang yang memiliki nilai tinggi & barang yang rawan rusak disarankan menggunakan Asuransi."
            woodenPackingFee={checkoutData.woodenPackingFee}
            wayOn="Pilih alamat lain ya."
          />
        </Card>
        <Card>
          <PurchaseBreakdown
            totals={totals}
            parcels={[parcel]}
            labels={{
              goods: `Total Harga (${quantity} barang)`,
              delivery: "Biaya Pengiriman",
              insurance: "Asuransi",
            }}
            refresh={refresh}
          />
        </Card>
      </div>
      <TotalBar
        total={totals.total}
        button={{
          label: "Pilih Pembayaran",
          enabled: totals.total !== null,
          loading: isPending(parcel),
          onPress: pay,
        }}
      />
    </>
  );
}
