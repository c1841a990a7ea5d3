/*
 * Takes a receipt number, typed or scanned, and if needed another courier, and submits them
 * together. A seller's form is built straight from the order, while a buyer's return first waits
 * for the complaint charge and needs the id of the return. Both ways produce a `SentParcel` and
 * meet in `ReceiptForm`, which keeps the input in local state and gives the parcel to a
 * `ReceiptBloc`. That bloc supplies the couriers and carries out the submission, and its answer
 * closes the page.
 */
import OpenIcon from "icon:caret-right";
import ScanIcon from "icon:scan";
import { type ReactNode, useState } from "react";
import { isLoading } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBlockBack, usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { chooseSender, chooseSenderService } from "@/modules/checkout/courierSheets";
import type { ShippingDeliveryServiceModel } from "@/modules/checkout/shipping.model";
import { type OrderBloc, OrderEvent } from "@/modules/transaction/order.bloc";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { TextLink } from "@/ui/buttons/TextLink";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { SwitchRow } from "@/ui/fields/SwitchRow";
import { FieldButton, TextField } from "@/ui/fields/TextField";
import { containsEmoji, titleCaseWords } from "@/ui/format/texts";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { useFormResult } from "@/ui/forms/useFormResult";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { pageBody } from "@/ui/pages/pageBody";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { openSupportMail } from "@/ui/support";
import { ReceiptBloc, ReceiptEvent } from "../receipt.bloc";
import { returnedParcel, type SentParcel, soldParcel } from "../sentParcels";
import { ShippingPage } from "./widget/ShippingPage";

interface ReceiptInputProps {
  transaction_id: number;
  /** Whether a buyer returns goods because of a complaint. Otherwise, a seller sends an order. */
  is_complaint: boolean;
  /**
   * Decides where the id and the address of a return come from: the order itself if true, the
   * separately loaded charge if false. It matters only together with `is_complaint`.
   */
  is_certified: boolean;
}

/** The form for the receipt number of a parcel that a seller or a buyer has sent. */
export default function ReceiptInputView({ transaction_id: id, is_complaint, is_certified }: ReceiptInputProps) {
  return (
    <ShippingPage title="Input Resi" id={id} isPurchase={is_complaint}>
      {(order, bloc) =>
        is_complaint ? (
          <ReturnForm bloc={bloc} order={order} isCertified={is_certified} />
        ) : (
          <ReceiptForm parcel={soldParcel(order)}>
            <SideStatusCard type="warning">
              <strong className="font-medium">Perhatian!</strong>
              <p>
                Apabila kurir yang dipilih buyer tidak tersedia di area anda, silahkan gunakan kurir pilihan anda.
                Selisih harga pergantian kurir ditanggung penuh oleh seller.
              </p>
            </SideStatusCard>
          </ReceiptForm>
        )
      }
    </ShippingPage>
  );
}

interface ReturnFormProps {
  bloc: OrderBloc;
  order: TransactionModel;
  isCertified: boolean;
}
/**
 * Prepares a return for `ReceiptForm`. The form appears only after the charge has loaded, also for
 * a certified order, whose data come from `order`. A retry renews the whole order bloc.
 */
function ReturnForm({ bloc, order, isCertified }: ReturnFormProps) {
  const [charge] = useBloc(bloc, (state) => state.complaintCharge);
  return (
    <LoadedView
      of={charge}
      retry={() => bloc.add(OrderEvent.renew())}
      skeleton={<Skeleton preset="cardList" count={3} />}
    >
      {(charge) => {
        // `id` and `to` must be chosen by the same condition. Otherwise the receipt number could
        // be saved for one return while the page shows the address of another. Without an id there
        // is no return to attach a receipt to, so a message replaces the form.
        const summary = order.complainOfficialStore;
        const id = isCertified ? summary?.id : charge?.id;
        const to = isCertified ? summary?.complainReturn : charge;
        if (!id) return <EmptyState title="Belum Ada Retur" message="Penjual belum menyetujui retur barang ini." />;
        // `Number` gives `NaN` for a missing or unreadable code, and `||` turns both `NaN` and 0
        // into null. So "3171" becomes 3171, and a missing code becomes null.
        const parcel = returnedParcel(order, { id, isCertified, destination: Number(to?.regionCode) || null });
        // The address alone decides which block is shown. If only the receiver or the phone number
        // is missing, the section still appears, with a dash in that row.
        return (
          <ReceiptForm parcel={parcel} mustChooseCourier>
            {to?.address ? (
              <section aria-label="Alamat Retur" className="rounded-8 border border-line px-12 py-8">
                <LabelValueRow layout="column" label="Penerima Retur" value={to.receiver ?? "-"} />
                <LabelValueRow layout="column" label="Nomor HP" value={to.phone ?? "-"} />
                <LabelValueRow layout="column" label="Alamat Retur" value={to.address} />
              </section>
            ) : (
              <SideStatusCard type="warning">
                Alamat retur belum tercantum di sini.{" "}
                <TextLink onPress={() => openSupportMail(order.invoiceToko ?? undefined)}>Hubungi CS</TextLink> sebelum
                kamu mengirim barangnya ya.
              </SideStatusCard>
            )}
          </ReceiptForm>
        );
      }}
    </LoadedView>
  );
}

interface ReceiptFormProps {
  parcel: SentParcel;
  /** Whether the sender has to choose a courier. For a return, no courier has been chosen before. */
  mustChooseCourier?: boolean;
  /** Information for the sender. */
  children: ReactNode;
}
/**
 * The form for both kinds of senders. `mustChooseCourier` has three effects: the courier choice is
 * open from the start, the switch that could close it is hidden, and the button stays disabled
 * until a courier is chosen.
 */
function ReceiptForm({ parcel, mustChooseCourier = false, children }: ReceiptFormProps) {
  const page = usePage();
  const [{ couriers, submitting }, bloc] = useBloc(usePageBloc(() => new ReceiptBloc(parcel)));
  // Runs when the submission has succeeded. The answer is passed to `page.close` for whoever
  // opened the form, and the message comes after that, so that it outlasts the form.
  useFormResult(submitting, (answer) => {
    page.close(answer);
    showMessageSheet({
      title: "Input Nomor Resi Sukses",
      message: "Pesanan sudah dalam pengiriman.",
      image: <AssetImage path="image/guide-follow-parcel.svg" height={160} />,
    });
  });
  // Keeps the user on the page while the submission is running, so that its result still finds the
  // form open.
  useBlockBack(isLoading(submitting));

  const [receipt, setReceipt] = useState("");
  const [isOtherCourier, setOtherCourier] = useState(mustChooseCourier);
  const [courier, setCourier] = useState<ShippingDeliveryServiceModel | null>(null);
  // The problems are worked out anew at each render, and `undefined` means that a field is fine. A
  // missing courier is a problem only while the choice of another courier is open.
  const { form, errors, isReady } = useFormCheck({
    receipt: problemOf(receipt),
    courier: isOtherCourier && !courier ? "Pilih kurir pengganti dulu ya." : undefined,
  });
  // A scanned code replaces the whole text of the field. If the scanner is left without a code,
  // the text typed before is kept.
  const scan = async () => {
    const code = await pushNamedRoute<string>("scan-receipt");
    if (code) setReceipt(code);
  };
  // `courier` keeps its value when the switch is turned off again. If a seller chooses a courier
  // and then changes their mind, the old choice is still in the state, so null is sent in its
  // place to say that there is no other courier.
  const send = () => {
    if (isReady()) bloc.add(ReceiptEvent.submitReceipt({ receipt, courier: isOtherCourier ? courier : null }));
  };

  // The button's condition is looser than `isReady`. A seller who opens the courier choice but
  // picks nothing can still press the button; `isReady` then stops the submission, and the problem
  // is shown at the courier field.
  return (
    <>
      <FormFields ref={form} saving={submitting} className={`${pageBody} gap-16 p-16`}>
        <TextField
          label="Nomor Resi"
          hint="Nomor Resi"
          value={receipt}
          onChange={setReceipt}
          errorText={errors.receipt}
          autoCapitalize="characters"
          autoCorrect="off"
          autoComplete="off"
          suffix={<FieldButton icon={ScanIcon} label="Scan Resi" onPress={scan} />}
        />
        {children}
        {!mustChooseCourier && (
          <SwitchRow title="Ganti Kurir Pengiriman" value={isOtherCourier} onChange={setOtherCourier} />
        )}
        {isOtherCourier && (
          <LoadedView
            of={couriers}
            retry={() => bloc.add(ReceiptEvent.getCourierBy())}
            skeleton={<Skeleton preset="cardList" count={2} cardHeight={60} gap={12} gapAbove={false} padded={false} />}
            failure="section"
          >
            {(offers) => (
              <CourierChoice offers={offers} chosen={courier} onChoose={setCourier} problem={errors.courier} />
            )}
          </LoadedView>
        )}
      </FormFields>
      <BottomActionBar liftAboveKeyboard>
        <Button
          label="Submit"
          enabled={receipt !== "" && (!mustChooseCourier || courier !== null)}
          loading={isLoading(submitting)}
          onPress={send}
        />
      </BottomActionBar>
    </>
  );
}

/**
 * Returns the text of the first problem, or `undefined` if there is none. Trimming makes a receipt
 * number of three spaces count as missing. It is done only for this test and doesn't change the
 * input.
 */
function problemOf(receipt: string): string | undefined {
  if (!receipt.trim()) return "Nomor resi masih kosong";
  return containsEmoji(receipt) ? "Nomor resi tidak boleh mengandung emoji" : undefined;
}

interface CourierChoiceProps {
  offers: readonly ShippingDeliveryServiceModel[];
  chosen: ShippingDeliveryServiceModel | null;
  onChoose: (offer: ShippingDeliveryServiceModel) => void;
  problem?: string;
}
/**
 * Chooses in two steps, first the courier and then one of its services. Both sheets return a
 * complete offer, so either step replaces `chosen` as a whole. The second field needs a chosen
 * courier to start from and is hidden until there is one.
 */
function CourierChoice({ offers, chosen, onChoose, problem }: CourierChoiceProps) {
  // Handles the result of either sheet. If a sheet ends without an offer, the earlier choice
  // stays.
  const ask = async (question: PromiseLike<ShippingDeliveryServiceModel | undefined>) => {
    const offer = await question;
    if (offer) onChoose(offer);
  };
  return (
    <>
      <TextField
        label="Kurir"
        value={chosen?.courier ? titleCaseWords(chosen.courier) : "Silahkan Pilih Kurir"}
        readOnly
        errorText={problem}
        onPress={() => ask(chooseSender(offers, chosen))}
        suffix={<OpenIcon className="size-16" />}
      />
      {chosen && (
        <TextField
          label="Pilih Pengiriman"
          value={chosen.name ?? "-"}
          readOnly
          onPress={() => ask(chooseSenderService(offers, chosen))}
          suffix={<OpenIcon className="size-16" />}
        />
      )}
    </>
  );
}
