/*
 * Puts components of several features on a gallery page, connected to the app's own session,
 * blocs, navigator and sheets instead of to made-up data. A press therefore really navigates,
 * opens a sheet or adds an event to a bloc. Only two things are kept locally, the chosen address
 * and the last answer about closing the account, and both are lost when their piece unmounts.
 */
import { useState } from "react";
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { useBloc } from "@/core/useBloc";
import { AddressChoiceSheet } from "@/modules/address/AddressChoiceSheet";
import { showNoAddressSheet } from "@/modules/address/NoAddressSheet";
import { confirmCloseAccount } from "@/modules/closeAccount/CloseAccountConfirmSheet";
import { closeAccountConsequences } from "@/modules/closeAccount/consequences";
import { UserSummaryCard } from "@/modules/closeAccount/view/widget/UserSummaryCard";
import { HeaderShortcuts } from "@/modules/notification/HeaderShortcuts";
import type { AddressModel } from "@/modules/profile/address.model";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { TransactionAlertBanner } from "@/modules/transactionPages/view/widget/TransactionAlertBanner";
import { AppBloc, AppEvent } from "@/services/app.bloc";
import { AppSearchBar } from "@/ui/bars/AppSearchBar";
import { Button } from "@/ui/buttons/Button";
import { BulletList } from "@/ui/content/BulletList";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { Piece } from "@/ui/gallery/GalleryPage";
import { showBottomSheetView } from "@/ui/popups/sheet";

/**
 * Lets the read-only search bar take a press without leading anywhere.
 */
const nothing = () => {};

/** Components of several features. Some of them need a signed-in member. */
export default function Features() {
  // The sign-in piece comes first and only for a guest. The other pieces are rendered in either
  // case, so they have to cope with a missing member.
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
    </>
  );
}

/**
 * Reaches the bloc with `read` because this runs in a press handler, where a hook such as useBloc
 * may not be called. The banner gets no props here, and no button on this page sends `show:
 * false`.
 */
function switchAlertOn() {
  const alertTransaction = { show: true, description: "Pembayaran lewat transfer bank sedang terganggu." };
  read(AppBloc).add(AppEvent.setAlertTransaction({ alertTransaction }));
}

function Addresses() {
  // Null until an address is chosen. The row then shows "-", as it also does for an address whose
  // alias is null or undefined.
  const [selected, setSelected] = useState<AddressModel | null>(null);
  // The sheet receives the selection as it was when the button was pressed. That is enough,
  // because the first choice closes the sheet, and the next press passes the new selection.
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
  // A profile without a value becomes null, so the card and the confirmation both get either a
  // user or null, never undefined.
  const [user] = useBloc(ProfileBloc, (state) => valueIn(state.user) ?? null);
  const [answer, setAnswer] = useState("Belum ditanya");
  const ask = async () => {
    // The text below the button changes only once this promise resolves. Until then, or if it
    // rejects, the former answer stays.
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
