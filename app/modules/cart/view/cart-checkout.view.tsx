/*
 * Renders the checkout page of the cart and passes the buyer's actions to the bloc as events. The
 * page takes its bloc from the initial data of the opened page and shows either a refusal, a
 * loading state or the loaded checkout. The loaded data goes down as the `checkout` prop, while
 * address and parcels are read from the bloc by the sections that need them. Each choice changes
 * the bloc's state, from which the totals are worked out again, and the pay button builds the
 * purchase from the state at the time of the press.
 */
import { memo } from "react";
import { isRefusal } from "@/core/api";
import { failureOf, isLoading, valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { DeliveryAddress } from "@/modules/address/DeliveryAddress";
import { groupStoreServices } from "@/modules/checkout/groupedServices";
import { ParcelOptions } from "@/modules/checkout/ParcelOptions";
import { PurchaseBreakdown } from "@/modules/checkout/PurchaseBreakdown";
import { PurchasedGoods } from "@/modules/checkout/PurchasedGoods";
import { hasCourier, isPending } from "@/modules/checkout/parcel";
import { beginPayment } from "@/modules/payment/beginPayment";
import { DarkTopBar } from "@/ui/bars/DarkTopBar";
import { TotalBar } from "@/ui/bars/TotalBar";
import { TextLink } from "@/ui/buttons/TextLink";
import { Card } from "@/ui/content/Card";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { pageBody } from "@/ui/pages/pageBody";
import { showFailure } from "@/ui/popups/showFailure";
import { StoreName } from "@/ui/products/StoreName";
import type { CartModel } from "../cart.model";
import { CartCheckoutBloc, CartCheckoutEvent, parcelOf } from "../cartCheckout.bloc";
import type { CartCheckoutModel } from "../cartCheckout.model";
import { purchaseOf, totalsOf } from "../cartPurchase";
import { cartPurchases } from "../openCartCheckout";

/** The checkout of the cart, where the buyer chooses the address, and the courier for each store's parcel. */
export default function CartCheckoutPage() {
  const page = usePage();
  // A page without initial data, such as a reloaded one, hands undefined to the bloc, which then
  // loads the checkout itself.
  const [cartCheckout, bloc] = useBloc(
    usePageBloc(() => new CartCheckoutBloc(cartPurchases.at(page))),
    (state) => state.cartCheckout,
  );
  // after a refusal, a retry would fail again: the buyer has to change the cart first
  const reason = failureOf(cartCheckout)?.reason;
  // The refusal is tested before `LoadedView` and replaces the whole content, with going back as
  // its only button. Other failures reach `LoadedView`, which gets a retry.
  return (
    <>
      <DarkTopBar title="Pengiriman" />
      {isRefusal(reason) ? (
        <EmptyState
          picture="image/img_illustration_alert_information.svg"
          title="Pesananmu Perlu Diubah"
          message={reason.message}
          button={{ label: "Kembali ke Keranjang", onPress: () => page.back() }}
        />
      ) : (
        <LoadedView
          of={cartCheckout}
          retry={() => bloc.add(CartCheckoutEvent.started())}
          skeleton={<Skeleton preset="cards" heights={[150, 300, 150]} />}
        >
          {(checkout) => <Checkout checkout={checkout} bloc={bloc} />}
        </LoadedView>
      )}
    </>
  );
}

interface CheckoutProps {
  /**
   * The loaded value itself, so the components below don't have to handle a checkout that is still
   * loading or has failed.
   */
  checkout: CartCheckoutModel;
  bloc: CartCheckoutBloc;
}

function Checkout({ checkout, bloc }: CheckoutProps) {
  const { cart } = checkout;
  // Null once the chosen address is deleted, and then `purchaseOf` returns null too. Choosing
  // another address also takes the courier from every parcel, so the stores become incomplete
  // again.
  const [selectedAddress] = useBloc(bloc, (state) => state.selectedAddress);
  // One boolean for each store, in the order of `cart`, because the form check below looks them up
  // by index.
  const [isComplete] = useBloc(bloc, (state) => cart.map((store) => hasCourier(parcelOf(state, store))));
  // The checks are keyed by store id, so that `errors[store.id]` finds the message of the right
  // section. Undefined marks a store that has its courier.
  const { form, errors, isReady } = useFormCheck(
    Object.fromEntries(
      cart.map(({ id }, index) => [id, isComplete[index] ? undefined : "Pilih kurir pengiriman terlebih dahulu."]),
    ),
  );
  // prices or stocks may have changed meanwhile, and the server may have refused the order because of that
  useRenewal(() => bloc.add(CartCheckoutEvent.started()));
  const pay = () => {
    const purchase = purchaseOf(bloc.state, checkout);
    // `isReady` has to come first: a missing courier makes `purchase` null, and with the operands
    // swapped the form check would be skipped in just that case.
    if (isReady() && purchase) beginPayment(purchase);
  };
  return (
    <>
      <div ref={form} className={`${pageBody} relative gap-12 p-16 pt-8`}>
        <Card>
          <DeliveryAddress
            address={selectedAddress}
            onChange={(address) => void bloc.add(CartCheckoutEvent.setSelectedAddress({ address }))}
          />
        </Card>
        {cart.map((store, index) => (
          <StoreSection
            key={store.id}
            store={store}
            number={index + 1}
            error={errors[store.id]}
            checkout={checkout}
            bloc={bloc}
          />
        ))}
        <Card>
          <Breakdown checkout={checkout} bloc={bloc} />
        </Card>
      </div>
      <Total checkout={checkout} bloc={bloc} onPay={pay} />
    </>
  );
}

interface StoreSectionProps extends CheckoutProps {
  store: CartModel;
  /**
   * The position in the cart, counted from 1 for the heading. It isn't the store's id.
   */
  number: number;
  error?: string;
}

/** One store's part of the checkout. It is memoised, so that a choice in one store doesn't render the others again. */
const StoreSection = memo(function StoreSection({ store, number, error, checkout, bloc }: StoreSectionProps) {
  const page = usePage();
  // A choice replaces the entry of one store and keeps the other parcels as the same objects, so a
  // selector for a single parcel fits the memoised section.
  const [parcel] = useBloc(bloc, (state) => parcelOf(state, store));
  // Without an argument the wooden crate stays as it is and the offers are renewed. True or false
  // switches the crate, and the courier has to be chosen again.
  const askForOffers = async (isWoodPacking?: boolean) => {
    await bloc.add(CartCheckoutEvent.getShippingDeliveryService({ store, isWoodPacking }));
    // Read from `bloc.state` after the wait, because `parcel` above still belongs to the render
    // that created this function.
    return valueIn(parcelOf(bloc.state, store).offers);
  };
  return (
    <div className={drawnWhenNear}>
      <Card label={`Pesanan ${number}`}>
        <h2 className="font-semibold text-14">Pesanan {number}</h2>
        <StoreName
          name={store.name}
          isCertified={store.certified === 1}
          isVerified={store.verificationIdentityStatus === 2}
        />
        {store.products.map(({ cartId, imageablePath, ...line }) => (
          <PurchasedGoods key={cartId} imageUrl={imageablePath} {...line} />
        ))}
        <ParcelOptions
          parcel={parcel}
          group={groupStoreServices}
          error={error}
          askForOffers={() => askForOffers()}
          askForInsurances={() => void bloc.add(CartCheckoutEvent.getInsuranceFees({ store }))}
          onChoose={(choice) => void bloc.add(CartCheckoutEvent.choose({ store, choice }))}
          onWoodPacking={askForOffers}
          insuranceInfo="Asuransi pengiriman barang adalah salah satu bentuk jaminan terhadap paket yang dikirim berupa ganti rugi sesuai nilai barang, apabila selama proses pengiriman paket tersebut mengalami kerusakan, tertukar bahkan hilang."
          woodenPackingFee={checkout.woodenPackingFee}
          wayOn={
            <>
              Pilih alamat lain atau <TextLink onPress={() => page.back()}>ubah keranjangmu</TextLink>.
            </>
          }
        />
      </Card>
    </div>
  );
});

/**
 * Makes the browser draw only the stores near the visible area, so that a long checkout stays fast.
 * `content-visibility` also clips the card, and the padding leaves room for its shadow.
 */
const drawnWhenNear = "-mx-16 -my-6 shrink-0 px-16 py-6 [contain-intrinsic-size:auto_400px] [content-visibility:auto]";

function Breakdown({ checkout, bloc }: CheckoutProps) {
  const refresh = async () => {
    await bloc.add(CartCheckoutEvent.started());
    // The outcome is taken from the present state, since a value from the last render would be
    // older than the reload that was just awaited.
    const failure = failureOf(bloc.state.cartCheckout);
    if (failure) showFailure(failure.reason);
  };
  // The goods and the crate fee come from `checkout`, the couriers and insurances from the state,
  // so each choice gives new totals without loading the checkout again.
  const [totals] = useBloc(bloc, (state) => totalsOf(state, checkout));
  const [parcels] = useBloc(bloc, (state) => checkout.cart.map((store) => parcelOf(state, store)));
  return (
    <PurchaseBreakdown
      totals={totals}
      parcels={parcels}
      labels={{ goods: "Total Harga", delivery: "Total Biaya Pengiriman", insurance: "Asuransi Pengiriman" }}
      refresh={refresh}
    />
  );
}

function Total({ checkout, bloc, onPay }: CheckoutProps & { onPay: () => void }) {
  const [total] = useBloc(bloc, (state) => totalsOf(state, checkout).total);
  // One pending parcel is enough: with 3 stores, the button keeps its loading state until none of
  // the three is pending and the checkout itself isn't loading either.
  const [isWaiting] = useBloc(
    bloc,
    (state) => isLoading(state.cartCheckout) || checkout.cart.some((store) => isPending(parcelOf(state, store))),
  );
  // `!!total` disables the button for a missing total and also for a total of 0.
  return (
    <TotalBar
      total={total}
      button={{ label: "Pilih Pembayaran", enabled: !!total, loading: isWaiting, onPress: onPay }}
    />
  );
}
