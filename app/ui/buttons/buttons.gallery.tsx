/*
 * Draws the buttons of this folder in their variants, one `Piece` for each group, with sample
 * texts. Most of them do nothing when pressed. The chips are the exception, as they need a
 * selection to show: `Buttons` keeps one for the `SelectableChip` rows, and `Filter` keeps its own
 * for `FilterChips`. The two selections don't affect each other.
 */
import ChatIcon from "icon:chat-circle-dots";
import FingerprintIcon from "icon:fingerprint";
import LockIcon from "icon:lock-key";
import PlusIcon from "icon:plus";
import CartIcon from "icon:shopping-cart-simple";
import { useState } from "react";
import { NewsDot } from "../content/NewsDot";
import { Piece } from "../gallery/GalleryPage";
import { BorderedTapBox } from "./BorderedTapBox";
import { Button, ButtonPair } from "./Button";
import { FilterChips } from "./FilterChips";
import { IconLabelTile } from "./IconLabelTile";
import { IconTextLink } from "./IconTextLink";
import { InfoTip } from "./InfoTip";
import { MoreButton } from "./MoreButton";
import { SelectableChip } from "./SelectableChip";

/**
 * One handler for the samples whose press has no effect. It also fits `MoreButton`, which passes
 * its element, since a function may ignore arguments.
 */
const nothing = () => {};

/**
 * The outlined and light samples, the disabled ones and the loading one stand side by side, so
 * that a change to a shared style can be compared at once. `InfoTip` appears in both modes, first
 * beside a label of its own and then drawing its title itself.
 */
export default function Buttons() {
  // Both rows of chips, "brand" and "filled", read this one state, so a tap in either row changes
  // both. The start value has to equal one of the labels, because a chip is selected by comparing
  // its label with it.
  const [chip, setChip] = useState("Semua");
  return (
    <>
      <Piece name="Button">
        <Button label="Beli Sekarang" onPress={nothing} />
        <Button label="Keranjang" variant="outlined" icon={CartIcon} onPress={nothing} />
        <Button label="Batal" variant="light" onPress={nothing} />
        <Button label="Belum bisa" enabled={false} onPress={nothing} />
        <Button label="Belum bisa" variant="outlined" enabled={false} onPress={nothing} />
        <Button label="Menyimpan" loading onPress={nothing} />
      </Piece>
      <Piece name="ButtonPair">
        <ButtonPair left={{ label: "Tutup", onPress: nothing }} right={{ label: "Simpan", onPress: nothing }} />
      </Piece>
      <Piece name="SelectableChip">
        {(["brand", "filled"] as const).map((look) => (
          <div key={look} className="flex gap-8">
            {["Semua", "Belum Dibayar", "Dikirim"].map((label) => (
              <SelectableChip
                key={label}
                look={look}
                label={label}
                selected={label === chip}
                onPress={() => setChip(label)}
              />
            ))}
          </div>
        ))}
      </Piece>
      <Piece name="InfoTip">
        <span className="flex items-center text-12">
          Nomor HP <InfoTip title="Perhatian" text="Nomor HP digunakan untuk pendaftaran sebagai seller." />
        </span>
        <InfoTip
          mode="tooltip"
          title="Biaya Lainnya"
          text="Biaya pengiriman barang dan biaya packing kayu (bila ada)"
        />
      </Piece>
      <Piece name="IconTextLink, BorderedTapBox, MoreButton, NewsDot, IconLabelTile">
        <div className="flex gap-24">
          <IconTextLink icon={PlusIcon} label="Tambah" onPress={nothing} tinted />
          <IconTextLink icon={PlusIcon} label="Tambah" onPress={nothing} />
        </div>
        <div className="flex gap-8">
          <BorderedTapBox label="Chat" onPress={nothing}>
            <ChatIcon className="size-20 text-brand" />
          </BorderedTapBox>
          <BorderedTapBox label="Chat" borderColor="line" onPress={nothing}>
            <ChatIcon className="size-20" />
            <NewsDot label="Ada pesan baru" onCorner />
          </BorderedTapBox>
          <MoreButton onPress={nothing} />
          <MoreButton height={32} onPress={nothing} />
        </div>
        <div className="flex gap-8">
          <IconLabelTile icon={<FingerprintIcon className="size-20" />} label="Fingerprint" onPress={nothing} />
          <IconLabelTile icon={<LockIcon className="size-20" />} label="PIN" onPress={nothing} />
        </div>
      </Piece>
      <Piece name="FilterChips">
        <Filter />
      </Piece>
    </>
  );
}

/**
 * A component of its own, so that a tap on a filter renders only this piece again and not the
 * whole gallery.
 */
function Filter() {
  // Holds the value of a choice, not its index. `FilterChips` looks up the index itself: "Expired"
  // gives 3, and the chip at 3 is scrolled to the middle.
  const [selected, select] = useState("Semua");
  // The array is new on each render, which is harmless: `FilterChips` scrolls only when the index
  // of the selected choice changes, not when the array does. The labels must differ, as they are
  // the keys of the chips.
  const choices = ["Semua", "Under Review", "Downprice", "Expired", "Ditolak"].map((value) => ({
    value,
    label: value,
  }));
  // The values are strings, so `T` is string here and the state setter can be passed as it is.
  return <FilterChips choices={choices} selected={selected} onSelect={select} />;
}
