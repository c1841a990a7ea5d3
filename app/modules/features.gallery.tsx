import { useEffect, useState } from "react";
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { useBloc } from "@/core/useBloc";
import { AppSearchBar } from "@/ui/AppSearchBar";
import { BulletList } from "@/ui/BulletList";
import { Button } from "@/ui/Button";
import { CheckboxRow } from "@/ui/CheckboxRow";
import { formatRupiah } from "@/ui/format/numbers";
import { Piece } from "@/ui/gallery/GalleryPage";
import { LabelValueRow } from "@/ui/LabelValueRow";
import { RadioRow } from "@/ui/RadioRow";
import { SheetFrame, showBottomSheetView } from "@/ui/sheet";
import { AddressChoiceSheet } from "./address/AddressChoiceSheet";
import type { AddressModel } from "./address/address.model";
import { showNoAddressSheet } from "./address/NoAddressSheet";
import { AppBloc, AppEvent } from "./app/app.bloc";
import { TransactionAlertBanner } from "./app/TransactionAlertBanner";
import { HeaderShortcuts } from "./notification/HeaderShortcuts";
import { PaymentModel } from "./payment/payment.model";
import { closeAccountConsequences } from "./profile/closeAccount";
import { ProfileBloc } from "./profile/profile.bloc";
import { confirmCloseAccount } from "./profile/view/widget/CloseAccountConfirmSheet";
import { UserSummaryCard } from "./profile/view/widget/UserSummaryCard";
import { VoucherTopupBloc, VoucherTopupEvent } from "./topup/topup.bloc";
import { showErrorSheetWithRetry } from "./topup/view/widget/checkoutSheets";

const nothing = () => {};

/** Pieces that live from a feature's bloc. Most of them want a member. */
export default function Features() {
  return (
    <>
      {!session.isLoggedIn && (
        <Piece name="Masuk dulu">
          <Button label="Masuk" onPress={() => pushNamedRoute("auth")} />
        </Piece>
      )}
      <Piece name="HeaderShortcuts">
        <AppSearchBar
          field={{ value: "", editable: false, onPress: nothing }}
          actions={<HeaderShortcuts set="cart" />}
        />
        <AppSearchBar field={{ value: "kartu" }} showBack actions={<HeaderShortcuts set="wishlist" />} />
      </Piece>
      <Piece name="TransactionAlertBanner">
        <TransactionAlertBanner />
        <Button label="Nyalakan pemberitahuan" variant="outlined" onPress={switchAlertOn} />
      </Piece>
      <Addresses />
      <CloseAccount />
      <Piece name="TopUp">
        <Button label="Isi pulsa" onPress={() => showBottomSheetView(() => <TopUp />)} />
        <Button label="Gagal dimuat" variant="outlined" onPress={() => showErrorSheetWithRetry(null, loadTopUps)} />
      </Piece>
    </>
  );
}

const loadTopUps = () =>
  read(VoucherTopupBloc).add(VoucherTopupEvent.voucherCategory({ categorySlug: "pulsa-nusasel" }));

function switchAlertOn() {
  const alertTransaction = { show: true, description: "Pembayaran lewat transfer bank sedang terganggu." };
  read(AppBloc).add(AppEvent.setAlertTransaction({ alertTransaction }));
}

function Addresses() {
  const [selected, setSelected] = useState<AddressModel | null>(null);
  const choose = () =>
    showBottomSheetView((close) => (
      <AddressChoiceSheet
        selected={selected}
        onSelected={(address) => {
          setSelected(address);
          close();
        }}
      />
    ));
  return (
    <Piece name="Address">
      <LabelValueRow layout="spread" label="Kirim ke" value={selected?.addressAlias ?? "-"} />
      <Button label="Pilih alamat" onPress={choose} />
      <Button label="Belum ada alamat" variant="outlined" onPress={showNoAddressSheet} />
      <Button label="Buku alamat" variant="outlined" onPress={() => pushNamedRoute("address")} />
    </Piece>
  );
}

function CloseAccount() {
  const [user] = useBloc(ProfileBloc, (state) => valueIn(state.user) ?? null);
  const [answer, setAnswer] = useState("Belum ditanya");
  const ask = async () => {
    const isSure = await confirmCloseAccount({ user, reason: "Saya punya akun lain." });
    setAnswer(isSure ? "Akun ditutup" : "Akun tetap ada");
  };
  return (
    <Piece name="CloseAccount">
      <UserSummaryCard user={user} />
      <div className="text-12 text-grey">
        <BulletList items={closeAccountConsequences} />
      </div>
      <Button label="Tutup akun" color="danger" onPress={ask} />
      <p className="text-12">{answer}</p>
    </Piece>
  );
}

const methods = [
  PaymentModel({ channelCode: "BCA_VA", name: "BCA Virtual Account" }),
  PaymentModel({ channelCode: "QRIS", name: "QRIS" }),
];

function TopUp() {
  const [{ category, selectedProduct, additionalData, orderModel, ...is }, bloc] = useBloc(VoucherTopupBloc);
  const [isUsingBalance, setUsingBalance] = useState(false);
  useEffect(() => void loadTopUps(), []);
  return (
    <SheetFrame title="Isi pulsa" showClose>
      <LabelValueRow layout="spread" label="Nomor" value={additionalData ?? "-"} />
      <Button
        label="Pilih dari kontak"
        variant="outlined"
        loading={is.isLoadingContact}
        onPress={() => bloc.add(VoucherTopupEvent.getListContacts())}
      />
      {valueIn(category)?.products.map(({ id, name, price }) => (
        <RadioRow
          key={id}
          label={`${name}, ${formatRupiah(price)}`}
          selected={id === selectedProduct?.id}
          onPress={() => id && bloc.add(VoucherTopupEvent.setSelectedProduct({ productId: id }))}
        />
      ))}
      <CheckboxRow value={isUsingBalance} onChange={setUsingBalance}>
        Pakai saldo Velunda
      </CheckboxRow>
      <div className="flex flex-col gap-8 pt-8">
        {methods.map((paymentMethod) => (
          <Button
            key={paymentMethod.name}
            label={`Bayar dengan ${paymentMethod.name}`}
            enabled={selectedProduct !== null}
            loading={is.isLoadingCheckout}
            onPress={() => bloc.add(VoucherTopupEvent.checkout({ paymentMethod, isUsingBalance }))}
          />
        ))}
        {orderModel && <p className="text-12">Pesanan {orderModel.id} dibuat.</p>}
      </div>
    </SheetFrame>
  );
}
