/*
 * Draws the kit's parts for states, rows, counts, progress and placeholders, each in a named
 * `Piece`, as the group `states`. The sample data is written in place or in constants next to its
 * user; only the checkout deadline is computed from the clock. `States` itself keeps no state.
 * What changes on a tap is held by `Progress`, or starts from a handler that opens a sheet or a
 * snack bar. The placeholders come last, drawn partly by hand and partly from a list of presets.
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
import { useState } from "react";
import { nowDateTime } from "@/core/clock";
import { failed, there, waiting } from "@/core/loaded";
import { NetworkError } from "@/platform/http";
import { Barcode } from "../Barcode";
import { BulletList } from "../BulletList";
import { Button } from "../Button";
import { CheckoutDeadlineLabel } from "../CheckoutDeadlineLabel";
import { CountBadgeIcon } from "../CountBadge";
import { CountTile } from "../CountTile";
import { DashedBorder } from "../DashedBorder";
import { DividerLine, SectionBand, UprightLine } from "../DividerLine";
import { EmptyState } from "../EmptyState";
import { GradientLabel } from "../GradientLabel";
import { IconTextRow } from "../IconTextRow";
import { IllustratedMessage } from "../IllustratedMessage";
import { LabelValueRow } from "../LabelValueRow";
import { LoadedSection } from "../LoadedSection";
import { LockedFeatureBanner } from "../LockedFeatureBanner";
import { MenuRow } from "../MenuRow";
import { NothingMatches } from "../NothingMatches";
import { PageDots } from "../PageDots";
import { SectionHeader } from "../SectionHeader";
import { SegmentedProgressBar } from "../SegmentedProgressBar";
import { SideStatusCard } from "../SideStatusCard";
import { Skeleton } from "../Skeleton";
import { StepIndicator } from "../StepIndicator";
import { StageProgressCard, StepProgressCard } from "../StepProgressCard";
import { SwipeActionWrapper } from "../SwipeActionWrapper";
import { showListBottomSheet } from "../showListBottomSheet";
import { showSnackBar } from "../snackBar";
import { TaggedText } from "../TaggedText";
import { TextLink } from "../TextLink";
import { Timeline } from "../Timeline";
import { WaitingStrip } from "../WaitingStrip";
import { Piece } from "./GalleryPage";

/**
 * Fills the handlers of samples that are only there to be looked at, such as the retry of the
 * failed section or the taps on menu rows. Samples whose effect should be seen, such as the swipe
 * wrapper and the button for the list sheet, have handlers of their own.
 */
const nothing = () => {};

/**
 * Has to be the default export, since `GalleryPage` hands the module to `lazy`, which draws its
 * default. `Progress` and `Skeletons` are separate components. As the page counter lives in
 * `Progress`, a tap on its button draws only that piece again, and the deadline further down is
 * not computed anew.
 */
export default function States() {
  // `LoadedSection` is drawn once for each state of a `Loaded` value. The status is the key, so a
  // second sample with the same status would need another key. The function inside receives the
  // loaded names and joins them to "Kartu, Figur". The checkout deadline lies 3,661,000
  // milliseconds ahead, which is 1 hour, 1 minute and 1 second, so hours, minutes and seconds all
  // have a value at the start. The entries of the list sheet are given `close` and call it
  // themselves. The timeline gets its entries with the latest first: 23:20 comes before 07:20.
  return (
    <>
      <Piece name="NothingMatches">
        <NothingMatches onReset={() => {}} />
      </Piece>
      <Piece name="EmptyState">
        <EmptyState noun="produk favorit" />
        <EmptyState
          title="Keranjang Kosong"
          message="Yuk, cari barang incaranmu."
          button={{ label: "Mulai Belanja", onPress: nothing }}
        />
      </Piece>
      <Piece name="LoadedSection">
        <div className="-mx-16 flex flex-col gap-16">
          {[waiting, failed(new NetworkError()), there(["Kartu", "Figur"])].map((of) => (
            <LoadedSection
              key={of.status}
              title="Koleksi"
              of={of}
              retry={nothing}
              skeleton={<WaitingStrip box="h-40 w-100" />}
            >
              {(names) => <p className="text-12">{names.join(", ")}</p>}
            </LoadedSection>
          ))}
        </div>
      </Piece>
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
      <Piece name="Timeline">
        <Timeline
          entries={[
            { title: "Rabu, 30 Des 2026", time: "23:20", text: "Paket diterima - Bandung" },
            { title: "Rabu, 30 Des 2026", time: "07:20", text: "Paket diberangkatkan - Hub Bandung" },
          ]}
        />
      </Piece>
      <Piece name="Barcode">
        <div className="h-56 w-200">
          <Barcode text="SP-7730-1182" label="SP-7730-1182" />
        </div>
      </Piece>
      <Piece name="SwipeActionWrapper">
        <SwipeActionWrapper onSwiped={() => showSnackBar("Balas pesan ini")}>
          <p className="rounded-4 bg-surface p-12 text-12">Geser untuk membalas</p>
        </SwipeActionWrapper>
      </Piece>
      <Progress />
      <Piece name="CheckoutDeadlineLabel">
        <div className="rounded-4 bg-ink p-12">
          <CheckoutDeadlineLabel deadline={new Date(nowDateTime().getTime() + 3_661_000).toISOString()} />
        </div>
      </Piece>
      <Piece name="showListBottomSheet">
        <Button
          label="Lainnya"
          onPress={() =>
            showListBottomSheet({
              title: "Lainnya",
              entries: [
                { label: "Edit Alamat", onPress: (close) => close() },
                { label: "Hapus Alamat", color: "danger", onPress: (close) => close() },
              ],
            })
          }
        />
      </Piece>
      <Skeletons />
    </>
  );
}

/**
 * A delivery on its second stage: the stage before it is done, and those after it are neither done
 * nor current. The two flags are set by hand, so to move the sample on, change both: the second
 * stage becomes done, and the third becomes current. `icon` holds the component itself, not a
 * drawn element, so the card that gets it decides how to draw it.
 */
const deliveryStages = [
  { title: "Menunggu Dikirim", icon: ClockIcon, current: false, done: true },
  { title: "Pengiriman", icon: TruckIcon, current: true, done: false },
  { title: "Sampai", icon: HandoverIcon, current: false, done: false },
  { title: "Selesai", icon: PackageIcon, current: false, done: false },
];

/**
 * Holds two kinds of samples. The step indicator and the two cards are fixed: the indicator takes
 * a number, while the cards read `current` and `done` from each item. The segmented bars and the
 * dots all follow the one `page` below, so a tap on the button moves them together, and their
 * variants can be compared on the same value.
 */
function Progress() {
  // Starts at 0 and goes up to 3. The button adds 1 and takes the remainder by 4, so that 3 is
  // followed by 0 again. This 4 matches the `count` of the dots and of two of the bars; if their
  // count changes, the remainder must change with it, or the value stops short of the end or runs
  // past it.
  const [page, setPage] = useState(0);
  // The bar with nine segments gets the same values from 0 to 3 as the others, so it never reaches
  // its last segments here. It shows how the bar looks with many segments, not a full run. The
  // bars also differ in `animateCurrent`, `cumulative`, color and segment width, while `current`
  // is the same for all of them at any moment.
  return (
    <Piece name="Progress">
      <StepIndicator steps={["Info Tutup Akun", "Alasan Tutup Akun", "Konfirmasi"]} current={2} />
      <div className="bg-surface">
        <StepProgressCard
          items={[
            { title: "Nama & Kategori", current: false, done: true },
            { title: "Foto Produk", current: true, done: false },
            { title: "Detail Produk", current: false, done: false },
          ]}
        />
      </div>
      <StageProgressCard items={deliveryStages} />
      <SegmentedProgressBar count={4} current={page} animateCurrent />
      <SegmentedProgressBar count={9} current={page} />
      <SegmentedProgressBar count={4} current={page} color="brand" segmentWidth={60} cumulative animateCurrent />
      <PageDots count={4} current={page} />
      <Button label="Halaman berikut" variant="outlined" onPress={() => setPage((page + 1) % 4)} />
    </Piece>
  );
}

/**
 * The presets that are drawn with no other props. Those that are given a count, heights, rows or a
 * picture are written out in `Skeletons` instead. `as const` keeps each entry as its exact text in
 * the type; otherwise, TypeScript would widen them to `string`, and a misspelled preset could not
 * be told from a valid one.
 */
const skeletons = [
  "cart",
  "chat",
  "productDetail",
  "detailPage",
  "discussion",
  "image",
  "noticePage",
  "cardStrip",
  "storeForm",
  "storeHeader",
  "tracking",
] as const;

/**
 * This constant stands below `States`, which uses it. That works because `States` is only drawn
 * after the whole module has run; used while the module is still loading, it would throw. In the
 * list at the end, the preset serves as key and as part of the name, so it may occur only once
 * there: `cart` becomes the piece "Skeleton cart", which `Piece` also writes to `data-piece`.
 */
const Skeletons = () => (
  <>
    <Piece name="Skeleton grid">
      <Skeleton preset="grid" count={4} tileHeight={120} />
    </Piece>
    <Piece name="Skeleton cardList">
      <Skeleton preset="cardList" count={2} cardHeight={70} />
    </Piece>
    <Piece name="Skeleton cards">
      <Skeleton preset="cards" heights={[70, 110]} />
    </Piece>
    <Piece name="Skeleton rows">
      <Skeleton preset="rows" count={2} picture="size-40 rounded-full" />
    </Piece>
    <Piece name="Skeleton horizontalGrid">
      <Skeleton preset="horizontalGrid" rows={2} />
    </Piece>
    <Piece name="Skeleton sectionBlock">
      <Skeleton preset="sectionBlock" height={100} />
    </Piece>
    {skeletons.map((preset) => (
      <Piece key={preset} name={`Skeleton ${preset}`}>
        <Skeleton preset={preset} />
      </Piece>
    ))}
  </>
);
