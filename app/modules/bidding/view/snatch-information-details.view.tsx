/*
 * Draws a page of fixed text and pictures about the bidding, with a worked example of what the
 * seller earns. The only part that changes is the header, which lies over the scrolling content
 * and switches between white and dark text. The amounts of the example are constants that are
 * inserted into the sentences. Nothing is calculated from them, so they have to be changed
 * together.
 */
import PercentIcon from "icon:percent";
import BenefitIcon from "icon:thumbs-up";
import { type ReactNode, useRef } from "react";
import { usePage } from "@/core/page";
import { BackButton } from "@/ui/bars/AppTopBar";
import { useScrolledPast } from "@/ui/bars/useScrolledPast";
import { WhiteStatusBarText } from "@/ui/bars/WhiteStatusBarText";
import { TermsLink } from "@/ui/forms/terms";
import { pageBody } from "@/ui/pages/pageBody";
import { AssetImage } from "@/ui/pictures/AssetImage";

/**
 * The part of the profit that each side gets. It says the same as `split` in another form, so one
 * can't change without the other.
 */
const share = "50%";
const split = "50:50";
/**
 * In the example the product sells for Rp1.000.000 and then for Rp2.000.000 in the bidding. The
 * sentences use `firstPrice` for the profit too, which is right only as long as `lastPrice` is
 * exactly twice as high.
 */
const firstPrice = "Rp1.000.000";
const lastPrice = "Rp2.000.000";
/**
 * The seller's share of the profit: 50% of (2.000.000 - 1.000.000) is 500.000.
 */
const bonus = "Rp500.000";

/** Explains the bidding for sold products to sellers and buyers. For its 45 minutes, see `openSnatchExplanation`. */
export default function SnatchFaqPage() {
  const page = usePage();
  // The content scrolls inside this element and not in the window, so the scroll position has to
  // be read from it.
  const scroller = useRef<HTMLDivElement>(null);
  // The first white box starts 72 units below the safe area and the header is 56 units high, so
  // the box begins to slide under the header after 16 units of scrolling. Soon after that the
  // header needs its white background and dark text, or the white back button would be lost on the
  // white box.
  const isScrolled = useScrolledPast(scroller, 30);
  // The header is positioned absolutely and takes up no room in the layout. The first section
  // makes up for it with a top padding of 72 units. Both add `--safe-top`, so the header clears
  // the status bar and the content still starts below the header.
  return (
    <>
      <header
        className={`absolute inset-x-0 top-0 z-10 flex h-[calc(56*var(--u)+var(--safe-top))] items-end pt-(--safe-top) transition-colors ${isScrolled ? "bg-white text-ink" : "text-white"}`}
      >
        {!isScrolled && <WhiteStatusBarText />}
        <BackButton onPress={() => page.back()} />
      </header>
      <div ref={scroller} className={`${pageBody} text-12 leading-135`}>
        <section className="flex flex-col bg-ink pt-[calc(72*var(--u)+var(--safe-top))]">
          <div className="flex flex-col gap-6 bg-white px-16 pt-20 pb-16">
            <h1 className="font-semibold text-24">Apa itu Tikung?</h1>
            <p>
              Tikung merupakan fitur dimana pembeli masih dapat membeli dengan cara "menikung" barang yang sudah laku
              dalam kurun waktu tertentu dengan cara mengajukan "bid".
            </p>
            <AssetImage path="image/tikung.svg" width={220} className="self-end" />
          </div>
        </section>
        <section className="flex flex-col gap-24 px-16 py-24">
          <Answer icon={<BenefitIcon className="size-32" />} title="Benefit dari Tikung?">
            Ada kemungkinan barang bisa laku dengan harga lebih tinggi dari harga yang terjual di Velunda. Kenapa?
            Karena barang dengan harga "steal deals" otomatis akan memiliki potential buyer yang berjumlah banyak dan
            mereka akan bertarung untuk harga secara tinggi-tinggian guna mendapatkan barang yang telah terbeli dari
            orang lain.
          </Answer>
          <Answer icon={<PercentIcon className="size-32" />} title="Perhitungan Tikung?">
            Sistem perhitungan Tikung memiliki format {split}. Keuntungan dari hasil tikung {share} akan diberikan untuk
            Velunda & {share} lagi akan diberikan kepada penjual barang. (Pembagian {split} ini hanya dari keuntungan
            tikung, tidak termasuk harga barang).
          </Answer>
        </section>
        <section className="flex flex-col gap-16 bg-ink px-16 py-24 text-white">
          <h2 className="font-semibold text-24">Skenario</h2>
          <AssetImage path="image/tikung-skenario.svg" width={240} className="self-center" />
          <Numbered
            items={[
              `Kamu menjual barang di Velunda seharga ${firstPrice}.`,
              "Ketika barang tersebut laku pertama, barang akan masuk ke proses tikung selama 45 menit.",
              `Proses tikung selesai & laku di harga ${lastPrice} (artinya ada spare lebih ${firstPrice} dari proses tikung tersebut).`,
              `Penjual berhak mendapatkan komisi ${share} dari ${firstPrice} tersebut, yang artinya penjual mendapatkan bonus ${bonus} dari proses tikung.`,
              "Rumus pencairan dana penjual (Harga Barang - Consign Fee) + Komisi Tikung.",
            ]}
          />
        </section>
        <section className="m-16 flex flex-col gap-12 rounded-8 bg-surface p-16">
          <h2 className="font-semibold text-24">Notes</h2>
          <Numbered
            items={[
              "Perhitungan diatas belum termasuk Consign Fee.",
              "Jangan berharap bahwa barang kamu akan ditikung dan bisa mendapatkan keuntungan. Lebih baik anggap hanya sebagai bonus apabila barang yang kamu iklankan bisa masuk proses tikung & bisa terjual dengan harga lebih baik.",
              "Bid & Run sebanyak 3x akan berakibat akun kamu terkena Temporary Suspend.",
              "Durasi Tikung berlangsung selama 45 menit.",
            ]}
          />
        </section>
        <p className="mx-16 mb-24 rounded-2 bg-surface px-12 py-8 text-center">
          Untuk informasi lebih lanjut, silahkan baca <TermsLink chapter="tikung">Terms & Condition</TermsLink>.
        </p>
      </div>
    </>
  );
}

/**
 * A heading and a paragraph beside an icon. The children end up inside a `<p>`, so they must be
 * text or inline elements; a block such as a list would be invalid there. `shrink-0` keeps the
 * icon at its size when the text is long.
 */
const Answer = ({ icon, title, children }: { icon: ReactNode; title: string; children: ReactNode }) => (
  <article className="flex gap-12">
    <span className="shrink-0 text-brand">{icon}</span>
    <div className="flex flex-col gap-4">
      <h2 className="font-semibold text-14">{title}</h2>
      <p>{children}</p>
    </div>
  </article>
);

/**
 * Each text is also the key of its item, so the texts within one list must differ. The numbers
 * come from the order of the array, and the left padding makes room for them, since list markers
 * stand outside the items.
 */
const Numbered = ({ items }: { items: readonly string[] }) => (
  <ol className="flex list-decimal flex-col gap-8 pl-16">
    {items.map((item) => (
      <li key={item}>{item}</li>
    ))}
  </ol>
);
