/*
 * Shows the bars of this folder with sample data, in the states that differ most in look or
 * behaviour. Handlers of the fixed samples do nothing, so a tap there changes only what a
 * component keeps in its own state. The two tab samples are components of their own: each holds
 * the selected index and gets it back through `onChange`, from taps as well as swipes, so a change
 * of tab renders just that sample again.
 */
import CartIcon from "icon:shopping-cart-simple";
import { useState } from "react";
import { Button } from "../buttons/Button";
import { MoreButton } from "../buttons/MoreButton";
import { Card } from "../content/Card";
import { CountBadgeIcon } from "../content/CountBadge";
import { PriceBreakdown } from "../content/PriceBreakdown";
import { Piece } from "../gallery/GalleryPage";
import { PullToRefresh } from "../loading/PullToRefresh";
import { AppSearchBar } from "./AppSearchBar";
import { AppTopBar } from "./AppTopBar";
import { BottomActionBar } from "./BottomActionBar";
import { CollapsingTabs, PinnedBar, TabTop } from "./CollapsingTabs";
import { DarkTopBar } from "./DarkTopBar";
import { TotalBar } from "./TotalBar";
import { TabBar, TabPages } from "./tabs";

const nothing = () => {};
/**
 * Resolves after 1.5 seconds and never rejects, so a pull to refresh has a visible wait that ends
 * by itself.
 */
const wait = () => new Promise((done) => setTimeout(done, 1500));

/**
 * The wrapper around `DarkTopBar` is `relative` because the dark band is positioned absolutely and
 * would otherwise attach to an element further out. The card's wrapper is `relative` too, or the
 * band would be painted over it. The totals cover three cases: null while loading gives a
 * skeleton, 1_270_500 without rows is plain text, and 359_000 with rows is a button that unfolds
 * them.
 */
export default function Bars() {
  return (
    <>
      <Piece name="AppTopBar">
        <div className="-mx-16 flex flex-col gap-12">
          <AppTopBar
            title="Detail Transaksi"
            onBack={nothing}
            elevated
            actions={<MoreButton height="bar" onPress={nothing} />}
          />
          <AppTopBar title="Tanpa panah" showBack={false} />
          <AppTopBar title="Konfirmasi PIN" color="white" background="black" onBack={nothing} />
          <AppTopBar
            title="Judul yang terlalu panjang untuk satu baris di layar ponsel"
            onBack={nothing}
            bottom={<TabBar labels={["Aktif", "Selesai"]} index={0} onChange={nothing} />}
          />
        </div>
      </Piece>
      <Piece name="AppSearchBar">
        <AppSearchBar
          field={{ value: "", editable: false, onPress: nothing }}
          actions={<CountBadgeIcon icon={CartIcon} label="Keranjang" count={3} onPress={nothing} />}
        />
        <AppSearchBar field={{ value: "kartu" }} showBack onBack={nothing} elevated />
      </Piece>
      <Tabs />
      <HeadedTabs />
      <Piece name="BottomActionBar">
        <div className="-mx-16">
          <BottomActionBar>
            <Button label="Simpan" onPress={nothing} />
          </BottomActionBar>
        </div>
      </Piece>
      <Piece name="DarkTopBar, Card, PriceBreakdown, TotalBar">
        <div className="relative -mx-16">
          <DarkTopBar title="Pembayaran" />
          <div className="relative m-16">
            <Card>
              <PriceBreakdown
                isWaiting
                rows={[
                  { label: "Total Harga", amount: 1_220_000 },
                  { label: "Asuransi", amount: null },
                ]}
              />
            </Card>
          </div>
          <TotalBar total={null} button={{ label: "Pilih Pembayaran", loading: true, onPress: nothing }} />
          <TotalBar total={1_270_500} button={{ label: "Bayar", onPress: nothing }} />
          <TotalBar
            total={359_000}
            rows={[
              { label: "Total Harga", amount: 359_000 },
              { label: "Payment Fee", amount: "-" },
            ]}
            button={{ label: "Lanjut Bayar", onPress: nothing }}
          />
        </div>
      </Piece>
    </>
  );
}

/**
 * The labels are also React keys, so they must differ, and their order must match the pages in
 * `Tabs`.
 */
const tabs = ["Home", "Produk", "Etalase"];

/**
 * Both bars and the pages share one index, so a swipe moves both lines. A tap from "Home" to
 * "Etalase" goes from 0 to 2 and mounts page 2, but not page 1 on the way. The fixed height bounds
 * the pages, and the first one's content is taller, so that it can scroll.
 */
function Tabs() {
  const [tab, setTab] = useState(0);
  return (
    <Piece name="TabBar, TabPages, PullToRefresh">
      <TabBar labels={tabs} index={tab} onChange={setTab} />
      <TabBar labels={tabs} index={tab} onChange={setTab} color="brand" />
      <div className="flex h-240 flex-col">
        <TabPages labels={tabs} index={tab} onChange={setTab}>
          <PullToRefresh onRefresh={wait}>
            <div className="h-400 p-16 text-12">
              <p>Tarik ke bawah untuk memuat ulang</p>
            </div>
          </PullToRefresh>
          <p className="p-16 text-12">Produk</p>
          <p className="p-16 text-12">Etalase</p>
        </TabPages>
      </div>
    </Piece>
  );
}

const headedTabs = ["Pertama", "Kedua"];

/**
 * `TabTop` comes first and directly inside `PullToRefresh`, since its parent has to be the
 * scrolling element. If the head is 80 pixels high and the first tab is scrolled to 200, the head
 * is 80 away, and a second tab still at 0 is moved to 80 to leave no gap.
 */
function HeadedTabs() {
  const [tab, setTab] = useState(0);
  return (
    <Piece name="CollapsingTabs, TabTop, PinnedBar">
      <div className="flex h-320 flex-col border border-line">
        <CollapsingTabs
          labels={headedTabs}
          index={tab}
          onChange={setTab}
          head={<p className="flex h-80 items-center p-16 text-12">Geser ke atas: yang ini pergi, tab tetap ada.</p>}
        >
          {headedTabs.map((label) => (
            <PullToRefresh key={label} onRefresh={wait}>
              <TabTop />
              <PinnedBar>
                <p className="border-line border-b p-16 font-semibold text-12">{label}</p>
              </PinnedBar>
              <div className="h-600 p-16 text-12">Setiap tab ingat tempatnya.</div>
            </PullToRefresh>
          ))}
        </CollapsingTabs>
      </div>
    </Piece>
  );
}
