/*
 * Lays out samples of the content components in named `Piece` blocks, so that their variants can
 * be compared side by side. Data only flows downwards: texts, counts, icons and colours are fixed
 * values in the markup, and no sample changes another. Several components appear more than once
 * with different props, because a change that suits one layout or count can spoil another. The
 * wrappers around some samples belong to the sample, since they supply the background or spacing
 * that it is shown with.
 */
import BellIcon from "icon:bell";
import ChatIcon from "icon:chat-circle-dots";
import ClockIcon from "icon:clock-counter-clockwise";
import HandoverIcon from "icon:hand-arrow-down";
import LockIcon from "icon:lock-simple";
import PackageIcon from "icon:package";
import CartIcon from "icon:shopping-cart-simple";
import StoreIcon from "icon:storefront";
import TruckIcon from "icon:truck";
import { TextLink } from "../buttons/TextLink";
import { Piece } from "../gallery/GalleryPage";
import { BulletList } from "./BulletList";
import { CountBadgeIcon } from "./CountBadge";
import { CountTile } from "./CountTile";
import { DashedBorder } from "./DashedBorder";
import { DividerLine, SectionBand, UprightLine } from "./DividerLine";
import { GradientLabel } from "./GradientLabel";
import { IconTextRow } from "./IconTextRow";
import { IllustratedMessage } from "./IllustratedMessage";
import { LabelValueRow } from "./LabelValueRow";
import { LockedFeatureBanner } from "./LockedFeatureBanner";
import { MenuRow } from "./MenuRow";
import { SectionHeader } from "./SectionHeader";
import { SideStatusCard } from "./SideStatusCard";
import { TaggedText } from "./TaggedText";

/**
 * Stands in wherever a sample takes a handler. Tapping such a sample therefore calls a function
 * without any effect, and the page stays as it is.
 */
const nothing = () => {};

/**
 * Takes no props and keeps no state, so each render gives the same samples. To show another state
 * of a component, add a further element with other props beside the existing ones. The fragment
 * lets the blocks stand directly in whatever element surrounds this component, without a wrapper
 * of their own.
 */
export default function Content() {
  // Counts range from 0 and a missing count up to 250, which covers one, two and three digits. The
  // sample with `light` stands on a dark background, and the locked banner's wrapper uses a
  // negative margin of 16 to cancel an equal side padding around it. The "custom" card needs both
  // colours, whereas the other three types refuse them. In the `TaggedText` sample, "kartu"
  // matches twice and splits the text into "", "Kartu", " Koleksi (", "Kartu" and " Langka)", so
  // parts 1 and 3 become bold and keep their capital letters.
  return (
    <>
      <Piece name="IllustratedMessage">
        <IllustratedMessage
          image="image/success.svg"
          title="Akun Registered"
          message="Data diri akun ini sudah terdaftar."
        />
      </Piece>
      <Piece name="Rows">
        <SectionHeader title="Kategori Produk" onSeeAll={nothing} />
        <MenuRow icon={StoreIcon} title="Toko" subtitle="Alamat dan Pengiriman" onPress={nothing} />
        <MenuRow icon={PackageIcon} title="Transaksi" count={7} onPress={nothing} />
        <MenuRow icon={PackageIcon} title="Hapus Cache Aplikasi" note="1.50 MB" onPress={nothing} />
        <MenuRow icon={ChatIcon} title="Chat" count={120} onPress={nothing} />
        <IconTextRow icon={LockIcon} text="Transaksi aman sampai barang tiba" />
        <LabelValueRow label="Nama" value="Velunda" />
        <LabelValueRow layout="spread" label="Biaya Pengiriman" value="Rp18.000" />
        <LabelValueRow layout="spread" label="Kode Voucher" value="VLD-2210" copyable />
        <LabelValueRow layout="column" label="Kurir" value="Kurir Kilat" onPress={nothing} />
        <LabelValueRow layout="column" label="Alamat" value="Jl. Kenanga No. 12, Kebayoran Baru, Jakarta Selatan" />
        <LabelValueRow layout="stacked" label="E-mail" value="rani@contoh.id" />
      </Piece>
      <Piece name="LockedFeatureBanner">
        <div className="-mx-16 bg-brand p-16">
          <LockedFeatureBanner onRegister={nothing} />
        </div>
      </Piece>
      <Piece name="Counts">
        <div className="flex gap-12">
          <CountBadgeIcon icon={BellIcon} label="Notifikasi" onPress={nothing} />
          <CountBadgeIcon icon={CartIcon} label="Keranjang" count={7} onPress={nothing} />
          <CountBadgeIcon icon={CartIcon} label="Keranjang" count={250} onPress={nothing} />
          <span className="flex rounded-4 bg-ink px-8">
            <CountBadgeIcon icon={CartIcon} label="Keranjang" count={99} light onPress={nothing} />
          </span>
        </div>
        <div className="flex gap-8">
          <CountTile icon={ChatIcon} label="Diskusi" count={3} onPress={nothing} />
          <CountTile icon={PackageIcon} label="Komplain" count={0} onPress={nothing} />
        </div>
        <div className="flex gap-4">
          <CountTile layout="stacked" icon={ClockIcon} label="Diproses" count={150} onPress={nothing} />
          <CountTile layout="stacked" icon={TruckIcon} label="Dikirim" count={0} onPress={nothing} />
          <CountTile layout="stacked" icon={HandoverIcon} label="Sampai" count={2} onPress={nothing} />
        </div>
      </Piece>
      <Piece name="SideStatusCard">
        <SideStatusCard type="success">Ruang chat ini diawasi oleh admin Velunda.</SideStatusCard>
        <SideStatusCard type="warning">
          Harap isi berat barang dengan benar. <TextLink onPress={nothing}>Pelajari</TextLink>
        </SideStatusCard>
        <SideStatusCard type="danger">Transaksi aman hanya di Velunda.</SideStatusCard>
        <SideStatusCard type="custom" backgroundColor="#edf6ff" sideColor="#0065c2">
          Pembayaran sedang dalam perbaikan.
        </SideStatusCard>
      </Piece>
      <Piece name="Texts and lines">
        <p className="font-semibold text-14">
          Temukan <GradientLabel text="Kartu" colors={["#ffe99a", "#ff9060", "#ff5f5f"]} /> terbaik
        </p>
        <p className="text-12">
          <TaggedText text="Kartu Koleksi (Kartu Langka)" tagged="kartu" />
        </p>
        <div className="text-12 text-grey">
          <BulletList
            items={["Foto barang dari semua sisi.", "Tulis kondisi barang dengan jujur, termasuk cacat yang kecil."]}
          />
        </div>
        <DividerLine verticalMargin={8} />
        <SectionBand />
        <p className="flex items-center gap-8 text-12">
          Jakarta <UprightLine /> 4.8
        </p>
        <div className="flex items-center gap-16">
          <DashedBorder color="brand">
            <p className="p-12 text-12">Kode: VLD-2210</p>
          </DashedBorder>
          <DashedBorder color="danger" shape="circle">
            <div className="p-12">
              <LockIcon className="size-40" />
            </div>
          </DashedBorder>
        </div>
      </Piece>
    </>
  );
}
