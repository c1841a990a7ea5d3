/*
 * Lets the member pay a purchase with the wallet, another method, or both. The choice is a draft
 * in local state until the button sends it to the purchase's bloc as one event and closes the
 * page; leaving in another way doesn't change the bloc. The amount, the balance and the methods
 * come from the bloc's current state, and the wallet's share of the amount decides whether another
 * method is needed.
 */
import { type ReactNode, useEffect, useState } from "react";
import { goToNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { lookUp } from "@/core/record";
import { useBloc } from "@/core/useBloc";
import type { PaymentModel } from "@/modules/payment/payment.model";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { SectionBand } from "@/ui/content/DividerLine";
import { RadioRow } from "@/ui/fields/RadioRow";
import { formatRupiah } from "@/ui/format/numbers";
import { pageBody } from "@/ui/pages/pageBody";
import { type PaymentBloc, PaymentEvent } from "../payment.bloc";
import { walletShare } from "../paymentAmount";
import { isWallet, paymentMethodNotice } from "../paymentMethods";
import { blocs } from "./openPaymentSelect";
import { PaymentLogo } from "./widget/PaymentLogo";
import { WalletBalanceTile } from "./widget/WalletBalanceTile";

/** The page with all payment methods. A choice takes effect only with "Selanjutnya". */
export default function PaymentSelectPage() {
  const bloc = blocs.at(usePage());
  // Without a bloc there is no purchase to show: nothing is drawn, and the effect leaves the page
  // after rendering. The hooks that need a bloc are in `PaymentMethods`, which is mounted only
  // with one.
  useEffect(() => {
    if (!bloc) goToNamedRoute("navigation");
  }, [bloc]);
  return bloc && <PaymentMethods bloc={bloc} />;
}

function PaymentMethods({ bloc }: { bloc: PaymentBloc }) {
  const page = usePage();
  const [{ paymentMethods, payInTotal, userModel, ...current }] = useBloc(bloc);
  // `useState` reads its argument only at the first render, so a later state of the bloc doesn't
  // overwrite the draft.
  const [useVlWallet, setUseVlWallet] = useState(current.useVlWallet);
  const [payment, setPayment] = useState(current.selectedPaymentMethod);
  // An unknown balance counts as 0, as in `walletShare`, so that the rest shown to the member
  // agrees with the share.
  const balance = userModel?.balance ?? 0;
  const share = walletShare({ payInTotal, useVlWallet, userModel });

  // A chosen method survives only if the wallet pays a part. With a balance of Rp100.000,
  // switching the wallet on for Rp150.000 keeps the method for the remaining Rp50.000, but for
  // Rp100.000 clears it. The amounts are compared here because `share` still belongs to the
  // previous position of the switch.
  const switchWallet = (isOn: boolean) => {
    setUseVlWallet(isOn);
    if (!isOn || payInTotal <= balance) setPayment(null);
  };
  const confirm = () => {
    // `payment` may be null here, but only if the wallet covers everything: otherwise, the button
    // needs a chosen method.
    bloc.add(PaymentEvent.setSelectedPaymentMethod({ payment, useVlWallet, isModal: true }));
    page.close();
  };

  // The wallet is offered only to a loaded member, and only if some method of the last section
  // isn't QRIS. This search includes the wallet itself, unlike the lists further down.
  const hasWallet =
    userModel && paymentMethods.some((method) => sectionOf(method) === others && method.category !== "QRIS");
  return (
    <>
      <AppTopBar title="Pilih Metode Pembayaran" />
      <div className={pageBody}>
        {hasWallet && (
          <Section title="Saldo Velunda">
            <WalletBalanceTile balance={userModel.balance} isOn={useVlWallet} onChange={switchWallet} />
            {share === "part" && (
              <p className="text-12 text-grey-mid leading-135">
                Sisa {formatRupiah(payInTotal - balance)} dibayar dengan metode lain. Pilih salah satu di bawah ini.
              </p>
            )}
          </Section>
        )}
        {/* If the wallet covers everything, no other method can be chosen. */}
        <div inert={share === "all"} className={`transition-opacity ${share === "all" ? "opacity-40" : ""}`}>
          {[...Object.values(sections), others].map((title) => {
            // the wallet has a section of its own
            const methods = paymentMethods.filter((method) => sectionOf(method) === title && !isWallet(method));
            if (!methods.length) return null;
            return (
              <Section key={title} title={title}>
                <div className="flex flex-col divide-y divide-line">
                  {methods.map((method) => (
                    <RadioRow
                      key={method.channelCode}
                      mark="end"
                      image={<PaymentLogo method={method} />}
                      label={method.name}
                      note={paymentMethodNotice(method, payInTotal) ?? undefined}
                      selected={method.channelCode === payment?.channelCode}
                      onPress={() => setPayment(method)}
                    />
                  ))}
                </div>
              </Section>
            );
          })}
        </div>
      </div>
      <BottomActionBar>
        <Button label="Selanjutnya" enabled={payment !== null || share === "all"} onPress={confirm} />
      </BottomActionBar>
    </>
  );
}

/** The titles of the sections, by the category of their methods. All other methods are in the section `others`. */
const sections = { VIRTUAL_ACCOUNT: "Virtual Account", CREDIT_CARD: "Kartu", RETAIL_OUTLET: "Retail Outlet" };
const others = "Lainnya";
/**
 * For example, "RETAIL_OUTLET" gives "Retail Outlet", whereas "QRIS" has no entry and ends up in
 * "Lainnya".
 */
const sectionOf = ({ category }: PaymentModel) => lookUp(sections, category) ?? others;

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <>
      <section className="flex flex-col gap-8 p-16">
        <h2 className="font-semibold text-14">{title}</h2>
        {children}
      </section>
      <SectionBand />
    </>
  );
}
