/*
 * Shows the sender, the parcel and some reminders, and sends the pickup request. The order and its
 * bloc come from `ShippingPage`, while the sender's data come from `ProfileBloc`. The button only
 * adds an event to the order's bloc; the state `requestingPickup` then comes back and controls the
 * button's loading display, the lock on going back and the end of the form.
 */
import CopyIcon from "icon:copy";
import type { ReactNode } from "react";
import { isLoading, valueIn } from "@/core/loaded";
import { useBlockBack } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { ownStoreOf } from "@/modules/store/ownStore";
import { type OrderBloc, OrderEvent } from "@/modules/transaction/order.bloc";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { tapArea } from "@/ui/buttons/tapArea";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { useFormResult } from "@/ui/forms/useFormResult";
import { pageBody } from "@/ui/pages/pageBody";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { NoImage } from "@/ui/pictures/NoImage";
import { marketplacePictureUrl } from "@/ui/pictures/pictureUrl";
import { copyWithNotice } from "@/ui/popups/copyWithNotice";
import { ShippingPage } from "./widget/ShippingPage";

/** Shows the sender and the parcel once more before the seller requests the pickup. */
export default function PickupRequestView({ transaction_id: id }: { transaction_id: number }) {
  return (
    <ShippingPage title="Konfirmasi Request Pickup" id={id}>
      {(order, bloc) => <PickupForm order={order} bloc={bloc} />}
    </ShippingPage>
  );
}

/**
 * Has no input of its own, so there is nothing to check before sending. The event carries no data
 * either: the bloc passed in is the one that belongs to this order, and it must stay that one for
 * the request to reach the right parcel.
 */
function PickupForm({ order, bloc }: { order: TransactionModel; bloc: OrderBloc }) {
  const [requesting] = useBloc(bloc, (state) => state.requestingPickup);
  // No callback is given here, so the page adds no step of its own after a success. The receipt
  // form, in contrast, passes a callback and closes its page there.
  useFormResult(requesting);
  // Going back is possible again as soon as the request is no longer loading, also after a
  // failure.
  useBlockBack(isLoading(requesting));
  return (
    <>
      <div className={`${pageBody} gap-20 p-16`}>
        <Part title="Lokasi Penjemputan">
          <Sender />
        </Part>
        <Part title="Detail Pengajuan Pick-up Pesanan">
          <Parcel order={order} />
        </Part>
        <SideStatusCard type="warning">
          <strong className="font-medium">Perhatian</strong>
          <ol className="mt-4 flex list-decimal flex-col gap-4 pl-16">
            {reminders.map((reminder) => (
              <li key={reminder}>{reminder}</li>
            ))}
          </ol>
        </SideStatusCard>
      </div>
      <BottomActionBar>
        <Button
          label="Kirim Request Pick-up"
          loading={isLoading(requesting)}
          onPress={() => bloc.add(OrderEvent.requestPickup())}
        />
      </BottomActionBar>
    </>
  );
}

/**
 * Numbered by the list's own style, in the order given here. Each text is also its React key and
 * must therefore be unique.
 */
const reminders = [
  "Paket sudah siap kirim dan dikemas rapi.",
  "Sudah print dan menempel label pengiriman di kemasan paket.",
  "Tidak perlu memberikan ongkir ke kurir.",
  "Cek ulang identitats kurir, pastikan sesuai dengan aplikasi.",
];

/**
 * A titled box. The `aria-label` gives the section a name, which makes it a region that screen
 * readers can announce and jump to.
 */
const Part = ({ title, children }: { title: string; children: ReactNode }) => (
  <section aria-label={title} className="flex flex-col gap-8">
    <h2 className="font-semibold text-14">{title}</h2>
    <div className="rounded-8 border border-line p-12">{children}</div>
  </section>
);

/**
 * Combines two sources: the name and the phone number belong to the user's profile, the address to
 * the user's own store. A user without a store address therefore sees a dash only in the last row.
 */
function Sender() {
  const [profile] = useBloc(ProfileBloc, ({ user }) => user);
  // As long as no profile is loaded, `user` is null and all three rows show a dash. The rest of
  // the page doesn't wait for the profile.
  const user = valueIn(profile) ?? null;
  return (
    <div className="-mb-12">
      <div className="flex gap-12 *:flex-1">
        <LabelValueRow layout="stacked" label="Nama Pengirim" value={user?.name ?? "-"} />
        <LabelValueRow layout="stacked" label="Nomor Hp" value={user?.phone ?? "-"} />
      </div>
      <LabelValueRow layout="stacked" label="Alamat" value={ownStoreOf(user)?.address ?? "-"} />
    </div>
  );
}

/**
 * Sums up what the courier will collect. The sender's courier name takes precedence over
 * `courierName`, and a dash is shown if both are missing.
 */
function Parcel({ order }: { order: TransactionModel }) {
  const { courierImage, senderCourierName, courierName, productOrders, invoiceNumber } = order;
  // The quantity is that of the first product order, or 1 if there is no product order or no
  // quantity. `??` replaces only null and `undefined`, so a quantity of 0 would be shown as 0. The
  // invoice row, with its copy button, is left out if there is no invoice number.
  return (
    <div className="flex items-center gap-12 text-12 leading-135">
      <NetworkImageView
        url={marketplacePictureUrl(courierImage)}
        fit="contain"
        className="size-58 rounded-4 text-10 text-ink-300"
        error={<NoImage />}
      />
      <div className="flex min-w-0 flex-1 flex-col gap-4">
        <span className="font-medium">{senderCourierName ?? courierName ?? "-"}</span>
        <span className="text-ink-300">Jumlah: {productOrders?.[0]?.qty ?? 1}</span>
        {invoiceNumber && (
          <span className="flex items-center gap-8 font-bold">
            <span className="min-w-0 break-all">{invoiceNumber}</span>
            <button
              type="button"
              aria-label="Salin Nomor Invoice"
              onClick={() => copyWithNotice(invoiceNumber, "Invoice berhasil disalin.")}
              className={`shrink-0 text-brand ${tapArea}`}
            >
              <CopyIcon className="size-14" />
            </button>
          </span>
        )}
      </div>
    </div>
  );
}
