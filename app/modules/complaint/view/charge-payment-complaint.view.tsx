/*
 * Takes a seller from an unpaid fine to the payment flow. FinePaymentBloc loads the fine with its
 * order and payment data and holds the chosen return address. The page then narrows the case step
 * by step: no fine, a payment that has already begun, no payment data, and finally a fine that can
 * be paid. Only the last case calls beginPayment, which gets one callback that checks for changes
 * and another that places the payment. Both callbacks read the fine again from the server, because
 * it may have changed since the page was loaded.
 */
import { resolveOutcome, tryTwice } from "@/core/api";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { changeOfAddress } from "@/modules/address/changeOfAddress";
import { DeliveryAddress } from "@/modules/address/DeliveryAddress";
import { beginPayment, type OrderPayment } from "@/modules/payment/beginPayment";
import { type ComplaintChargeModel, getComplaintCharge } from "@/modules/transaction/complaintCharge";
import { DarkTopBar } from "@/ui/bars/DarkTopBar";
import { TotalBar } from "@/ui/bars/TotalBar";
import { Card } from "@/ui/content/Card";
import { PriceBreakdown } from "@/ui/content/PriceBreakdown";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { pageBody } from "@/ui/pages/pageBody";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { payComplaintCharge } from "../complaint.service";
import { canStartFinePayment, continueFinePayment, fineAmount, fineInvoice, useIsFineBegun } from "../fine";
import { type Fine, FinePaymentBloc, FinePaymentEvent } from "../finePayment.bloc";
import { ComplaintOrderProductCard } from "../showComplainedProducts";

/** The page where a seller starts to pay the fine, and chooses the address for the returned goods. */
export default function ChargePaymentComplaintView({ transaction_id: orderId }: { transaction_id: number }) {
  const bloc = usePageBloc(() => new FinePaymentBloc(orderId));
  const [fine] = useBloc(bloc, (state) => state.fine);
  // The same load serves the retry button and the renewal for this order's complaint.
  const load = () => bloc.add(FinePaymentEvent.getPaymentCharges());
  useRenewal(load, { about: "complaint", id: orderId });
  return (
    <>
      <DarkTopBar title="Pembayaran Denda Komplain" />
      <LoadedView of={fine} retry={load} skeleton={<Skeleton preset="cards" heights={[72, 123, 79]} />}>
        {(fine) => <FinePayment bloc={bloc} {...fine} />}
      </LoadedView>
    </>
  );
}

/**
 * The check for a missing charge stands in its own component, so that OpenFine and its hooks run
 * only with a charge that exists.
 */
function FinePayment({ charge, ...fine }: Fine & { bloc: FinePaymentBloc }) {
  if (!charge)
    return <EmptyState title="Tidak Ada Denda" message="Kamu tidak perlu membayar apa pun untuk komplain ini." />;
  return <OpenFine charge={charge} {...fine} />;
}

interface OpenFineProps extends Fine {
  bloc: FinePaymentBloc;
  charge: ComplaintChargeModel;
}
function OpenFine({ bloc, order, charge, paymentChargeData }: OpenFineProps) {
  const [returnAddress] = useBloc(bloc, (state) => state.returnAddress);
  // This test comes before the one for payment data, so a seller with a begun payment can continue
  // it even if that data is absent. Both hooks stand above the early returns; a hook added below
  // them would break React's fixed order of hooks.
  if (useIsFineBegun(charge)) return <BegunPayment charge={charge} />;
  if (!paymentChargeData) return <NoAddress />;

  // The product's type takes precedence, and the order's type is used only if the product or its
  // type is null or undefined.
  const isAccountItem = (paymentChargeData.product?.type ?? order.type) === "account_item";
  // An account goes back without a parcel, so any address in the bloc is ignored: the address card
  // is hidden, the address check is skipped and addressId is sent as null.
  const returnTo = isAccountItem ? null : returnAddress;
  const fine = fineAmount(charge);
  const begin = () => {
    if (!isAccountItem && !returnTo) {
      const message = "Silahkan pilih alamat terlebih dahulu";
      return void showMessageSheet({ title: "Perhatian!", message });
    }
    // The button is already disabled for an unknown amount. This test also narrows fine to a
    // number for the totals below.
    if (fine === null) return;
    const pay = async (payment: OrderPayment) => {
      const request = payComplaintCharge(charge.id, { ...payment, addressId: returnTo?.id ?? null });
      // Tells resolveOutcome whether the payment exists after all. A fine that can no longer start
      // a payment is returned as evidence of it; a fine that still can, or no fine, gives
      // undefined.
      const begun = async () => {
        const present = await getComplaintCharge(bloc.orderId);
        return present && !canStartFinePayment(present) ? present : undefined;
      };
      return fineInvoice(await resolveOutcome(request, begun), payment.paymentMethod);
    };
    // The fine takes the place of the goods in the totals and the other costs are zero, so a fine
    // of 25,000 gives goods of 25,000 and a total of 25,000.
    beginPayment({
      kind: "complaint",
      totals: { goods: fine, delivery: 0, woodPacking: 0, insurance: 0, total: fine },
      goodsCount: 1,
      user: paymentChargeData.user,
      paymentMethods: paymentChargeData.payments,
      latestPaymentMethod: paymentChargeData.latestPaymentMethod,
      changes: async (signal) => {
        // A change of the address is reported first, and the fine is then not read at all. Without
        // a return address this step is skipped.
        const moved = returnTo && (await changeOfAddress(returnTo, signal));
        if (moved) return moved;
        const present = await tryTwice(() => getComplaintCharge(bloc.orderId, signal));
        // The fine must still exist, still be payable and still have the amount that the seller
        // saw. If 25,000 was shown and the server now says 30,000, the seller is asked to check
        // again.
        const isSame = present && canStartFinePayment(present) && fineAmount(present) === fine;
        return isSame ? "" : "Denda ini baru saja berubah. Cek lagi sebelum membayar ya.";
      },
      order: pay,
    });
  };

  const product = order.productOrders?.[0];
  return (
    <>
      <div className={`${pageBody} relative gap-12 p-16 pt-8`}>
        {product && (
          <div className="shrink-0 rounded-8 bg-white">
            <ComplaintOrderProductCard line={product} />
          </div>
        )}
        {!isAccountItem && (
          <Card>
            <DeliveryAddress
              title="Alamat Retur"
              address={returnTo}
              onChange={(address) => void bloc.add(FinePaymentEvent.setReturnAddress({ address }))}
            />
          </Card>
        )}
        <Card>
          <PriceBreakdown rows={[{ label: "Denda", amount: fine }]} />
        </Card>
      </div>
      <TotalBar total={fine} button={{ label: "Pilih Pembayaran", enabled: fine !== null, onPress: begin }} />
    </>
  );
}

/** Shown if a payment was already started, perhaps on another phone: the fine must not be paid twice. */
const BegunPayment = ({ charge }: { charge: ComplaintChargeModel }) => (
  <EmptyState
    title="Pembayaran Denda Sudah Dibuat"
    message="Lanjutkan pembayaran yang sudah kamu buat ya."
    button={{ label: "Lanjut Bayar", onPress: () => continueFinePayment(charge) }}
  />
);

/** Shown to a seller without an address, because the returned goods need one. */
const NoAddress = () => (
  <EmptyState
    picture="image/address.svg"
    title="Belum Ada Alamat Pengiriman"
    message="Tambah alamat pengiriman kamu."
    button={{ label: "Tambah Alamat", onPress: () => void pushNamedRoute("add-address") }}
  />
);
