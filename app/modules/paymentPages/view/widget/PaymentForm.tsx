/*
 * Lets the buyer choose a payment method, see what the purchase costs and pay. The purchase
 * supplies the fixed price rows, while the bloc's state supplies the wallet's part, the fee, the
 * total and the progress of the payment. Choices and the tap on the pay button go to the bloc as
 * events, and the form is drawn again from the state that follows.
 */
import { valueIn } from "@/core/loaded";
import { useBlockBack, usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import type { Purchase, TopupFacts } from "@/modules/payment/beginPayment";
import { DarkTopBar } from "@/ui/bars/DarkTopBar";
import { TotalBar } from "@/ui/bars/TotalBar";
import { Card } from "@/ui/content/Card";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { PriceBreakdown, type PriceRow } from "@/ui/content/PriceBreakdown";
import { LoadedView } from "@/ui/loading/LoadedView";
import { pageBody } from "@/ui/pages/pageBody";
import { isPayable, PaymentBloc, PaymentEvent, type PaymentState, payableTotal } from "../../payment.bloc";
import { amountToCheck, walletShare } from "../../paymentAmount";
import { PaymentFeeInfo } from "./PaymentFeeInfo";
import { PaymentMethodCard } from "./PaymentMethodCard";

/** The content that the payment page for top-ups shares with the payment page for all other purchases. */
export function PaymentForm({ purchase }: { purchase: Purchase }) {
  const page = usePage();
  const bloc = usePageBloc(() => new PaymentBloc(purchase, page));
  const [state] = useBloc(bloc);
  const { selectedPaymentMethod: payment, useVlWallet, paymentFee, paying } = state;
  // Only "ordering" blocks "Back". The content below is inert and the button shows that it is
  // loading for every value of `paying` except null.
  useBlockBack(paying === "ordering");
  const { kind, topup } = purchase;
  const subject = kind === "complaint" ? " Denda" : "";
  const total = payableTotal(state);
  // Sends the current choice again, with the same method and wallet setting. It is the retry for a
  // fee that couldn't be loaded.
  const checkAgain = () =>
    void bloc.add(PaymentEvent.setSelectedPaymentMethod({ payment, useVlWallet, isModal: false }));
  // The LoadedView in the price card draws nothing for a loaded or a waiting fee, because the
  // breakdown already has a row for it. It is there for a failure and its retry.
  return (
    <>
      <DarkTopBar title={topup ? `Pembayaran ${topup.label}` : `Pembayaran${subject}`} />
      <div inert={paying !== null} className={`${pageBody} relative gap-12 p-16 pt-8`}>
        <PaymentMethodCard bloc={bloc} />
        {topup && <TopupCard topup={topup} />}
        <Card>
          <PriceBreakdown
            rows={[...priceRows(purchase), ...walletRow(state), ...feeRow(state)]}
            isWaiting={paymentFee?.status === "waiting"}
          />
          {paymentFee && (
            <LoadedView of={paymentFee} retry={checkAgain} failure="section" skeleton={null}>
              {() => null}
            </LoadedView>
          )}
        </Card>
      </div>
      <TotalBar
        total={total}
        button={{
          label: `Bayar${subject}`,
          enabled: isPayable(state),
          loading: paying !== null || paymentFee?.status === "waiting",
          onPress: () => void bloc.add(PaymentEvent.pay()),
        }}
      />
    </>
  );
}

/** Shows who gets the top-up. The buyer should check this, because a top-up for a wrong number is lost. */
const TopupCard = ({ topup: { name, recipient } }: { topup: TopupFacts }) => (
  <Card label="Tujuan">
    <div className="flex flex-col gap-4">
      <h2 className="mb-4 font-semibold text-14">{name}</h2>
      {recipient.map((fact) => (
        <LabelValueRow key={fact.label} layout="spread" {...fact} />
      ))}
    </div>
  </Card>
);

function priceRows({ kind, totals, goodsCount, topup }: Purchase): PriceRow[] {
  // A fine and a bid have a single price, so their row takes the whole total. The other purchases
  // start from the price of the goods.
  if (kind === "complaint") return [{ label: "Denda", amount: totals.total }];
  if (kind === "bid") return [{ label: "Harga Tikung", amount: totals.total }];
  if (topup) {
    const price = { label: `Harga Produk (${topup.label})`, amount: totals.goods };
    // A top-up fee of 0 or null gets no row.
    return topup.fee ? [price, { label: "Fee Velunda", amount: topup.fee }] : [price];
  }
  const fees = [
    { label: "Biaya Pengiriman", amount: totals.delivery },
    { label: "Biaya Asuransi", amount: totals.insurance },
    { label: "Packing Kayu", amount: totals.woodPacking },
  ];
  // Costs of exactly 0 are left out, but an unknown cost of null keeps its row.
  return [
    { label: `Harga Produk (${goodsCount} Barang)`, amount: totals.goods },
    ...fees.filter(({ amount }) => amount !== 0),
  ];
}

/** The row for the wallet's part. If the wallet pays everything, it is already shown above as the payment method. */
const walletRow = (state: PaymentState): PriceRow[] =>
  walletShare(state) === "part" ? [{ label: "Saldo Velunda", amount: amountToCheck(state) - state.payInTotal }] : [];

/** The row for the fee. There is none before a payment method is chosen. */
function feeRow(state: PaymentState): PriceRow[] {
  const { paymentFee } = state;
  // If the wallet pays everything, the row is shown although no fee was requested.
  if (!paymentFee && walletShare(state) !== "all") return [];
  // No fee request means a fee of 0 here, because only the wallet case gets this far without one.
  // A request that has no value yet gives null, so the fee isn't shown as 0 while it is unknown.
  const amount = !paymentFee ? 0 : (valueIn(paymentFee) ?? null);
  return [{ label: "Fee Pembayaran", amount, info: <PaymentFeeInfo /> }];
}
