/*
 * Shows how the purchase will be paid, in a form that depends on how much the wallet covers. All
 * of it is read from the bloc's state, and a quick choice goes back to the bloc as an event. Every
 * other change is made on the page with all methods, which gets the same bloc, so its choice shows
 * up here too.
 */
import ArrowIcon from "icon:caret-right";
import WalletIcon from "icon:wallet";
import type { ReactNode } from "react";
import { useBloc } from "@/core/useBloc";
import type { PaymentModel } from "@/modules/payment/payment.model";
import { TextLink } from "@/ui/buttons/TextLink";
import { Card } from "@/ui/content/Card";
import { DividerLine } from "@/ui/content/DividerLine";
import { RadioRow } from "@/ui/fields/RadioRow";
import { formatRupiah } from "@/ui/format/numbers";
import { type PaymentBloc, PaymentEvent, type PaymentState } from "../../payment.bloc";
import { walletShare } from "../../paymentAmount";
import { openPaymentSelect } from "../openPaymentSelect";
import { PaymentLogo } from "./PaymentLogo";

/** Shows the chosen payment method or the quick choices, and leads to the page with all methods. */
export function PaymentMethodCard({ bloc }: { bloc: PaymentBloc }) {
  const [state] = useBloc(bloc);
  // Quick choices select a method directly, and the rows for a partial wallet payment have no
  // "Ganti", so both need this link to reach the other methods. Without it, the single row in the
  // card opens the full list itself.
  const hasOthers = state.latestPaymentMethods.length > 0 || walletShare(state) === "part";
  const openAll = () => openPaymentSelect(bloc);
  // A quick choice is sent with the wallet off. This changes nothing for the buyer, because quick
  // choices are only shown while the wallet pays no part.
  return (
    <Card>
      <div className="flex items-center justify-between">
        <h2 className="font-semibold text-14">Metode Pembayaran</h2>
        {hasOthers && (
          <span className="text-12 text-brand">
            <TextLink standalone onPress={openAll}>
              Lainnya
            </TextLink>
          </span>
        )}
      </div>
      <Chosen
        state={state}
        openAll={openAll}
        choose={(payment) =>
          void bloc.add(PaymentEvent.setSelectedPaymentMethod({ payment, useVlWallet: false, isModal: false }))
        }
      />
    </Card>
  );
}

interface ChosenProps {
  state: PaymentState;
  openAll: () => void;
  choose: (method: PaymentModel) => void;
}

function Chosen({ state, openAll, choose }: ChosenProps) {
  const { latestPaymentMethods, selectedPaymentMethod: method, userModel } = state;
  const toAll = { onPress: openAll, end: "Ganti" };
  // Without `change`, a chosen method is a plain row that can't be tapped. If no method is chosen,
  // the row opens the full list in either case, so the buyer can always go on.
  const chosen = (change?: typeof toAll) =>
    method ? (
      <Row picture={<PaymentLogo method={method} />} label={method.name} {...change} />
    ) : (
      <Row label="Pilih Metode Pembayaran" onPress={openAll} end={<ArrowIcon className="size-16 text-grey" />} />
    );
  switch (walletShare(state)) {
    case "all":
      return <Row picture={wallet} label="Saldo Velunda" {...toAll} />;
    case "part":
      return (
        <div className="flex flex-col gap-4">
          {chosen()}
          <DividerLine />
          <Row picture={wallet} label={`Saldo: ${formatRupiah(userModel?.balance)}`} />
        </div>
      );
    case "none":
      // Without quick choices, the card falls back to one row with the chosen method or the
      // request to choose one. With them, a chosen method that isn't among them leaves all radio
      // buttons unmarked.
      if (!latestPaymentMethods.length) return chosen(toAll);
      return (
        <div className="flex flex-col divide-y divide-line">
          {latestPaymentMethods.map((quick) => (
            <RadioRow
              key={quick.channelCode}
              mark="end"
              image={<PaymentLogo method={quick} />}
              label={quick.name}
              selected={quick.channelCode === method?.channelCode}
              onPress={() => choose(quick)}
            />
          ))}
        </div>
      );
  }
}

/**
 * One element for both wallet rows. It depends on no props, so it can be made once, outside the
 * components.
 */
const wallet = (
  <span className="flex size-32 items-center justify-center text-brand">
    <WalletIcon className="size-24" />
  </span>
);

function Row({
  picture,
  label,
  end,
  onPress,
}: {
  picture?: ReactNode;
  label: string;
  end?: ReactNode;
  onPress?: () => void;
}) {
  const content = (
    <>
      {picture}
      <span className="line-clamp-2 min-w-0 flex-1">{label}</span>
      <span className="shrink-0 font-semibold text-brand">{end}</span>
    </>
  );
  const className = "flex min-h-40 w-full items-center gap-12 text-left text-12 leading-135";
  // A row without an action is no button, so that keyboards and screen readers don't offer a
  // control that does nothing.
  if (!onPress) return <div className={className}>{content}</div>;
  return (
    <button type="button" onClick={onPress} className={className}>
      {content}
    </button>
  );
}
