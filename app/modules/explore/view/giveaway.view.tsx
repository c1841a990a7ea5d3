/*
 * Shows the giveaway campaign as a page that requests nothing. `Countdown` and `Participants` both
 * read the constant `campaign`, so replacing it with loaded data means changing these two. The
 * only state of the page itself is whether it has been scrolled, which decides the look of the top
 * bar.
 */
import { useRef } from "react";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { useScrolledPast } from "@/ui/bars/useScrolledPast";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { BannerCarousel } from "@/ui/pictures/BannerCarousel";
import { scaleRadius } from "@/ui/scale";

/** The announced campaign in fixed values, since the API has no data about it yet. */
const campaign = {
  timeLeft: { Hari: 5, Jam: 0, Menit: 0, Detik: 0 },
  total: 0,
  participants: ["daff******", "daff******", "daff******"],
};

export default function GiveawayPage() {
  const scroller = useRef<HTMLDivElement>(null);
  // Past a scroll distance of 10 the bar turns white and gets its shadow, since the content then
  // passes beneath it; at the top it is transparent and lets the gradient through.
  const isScrolled = useScrolledPast(scroller, 10);
  // The bar lies over the scroller instead of above it, so the content starts with a padding of 64
  // units plus the safe area. A taller bar needs a larger padding, or it covers the picture.
  // `min-h-0` lets the scroller become smaller than its content inside a flex column; without it
  // the box would grow and not scroll.
  return (
    <>
      <div className="absolute inset-x-0 top-0 z-10">
        <AppTopBar title="Giveaway" background={isScrolled ? "white" : "transparent"} elevated={isScrolled} />
      </div>
      <div ref={scroller} className="min-h-0 flex-1 overflow-y-auto bg-linear-to-b from-[#dce8fa] to-white to-60%">
        <div className="flex flex-col items-center gap-24 px-16 pt-[calc(64*var(--u)+var(--safe-top))] pb-24">
          <AssetImage path="image/giveaway.svg" width={216} height={180} />
          <Countdown />
          <Participants />
          <div className="w-full">
            <SideStatusCard type="success">
              <strong className="mb-4 block font-semibold">Congrats! You're The Winner!</strong>
              We'll Contact You ASAP.
            </SideStatusCard>
          </div>
          <p className="text-center text-12 leading-135">
            Dengan mengikuti giveaway, maka kamu telah setuju dengan{" "}
            <span className="font-semibold text-brand">Ketentuan Giveaway</span>.
          </p>
        </div>
      </div>
    </>
  );
}

function Countdown() {
  // Object.entries keeps the order in which the units are written in `campaign`, so that order is
  // the one on screen. Values are padded to two digits: 5 becomes "05" and 0 becomes "00", while a
  // number of three digits stays whole. The term comes before its value in the markup, as a
  // description list requires, and `flex-col-reverse` puts the number on top.
  return (
    <dl className="flex w-full justify-between gap-8 text-center font-medium">
      {Object.entries(campaign.timeLeft).map(([unit, value]) => (
        <div key={unit} className="flex flex-1 flex-col-reverse gap-6">
          <dt className="rounded-4 bg-white py-4 text-10 shadow-soft">{unit}</dt>
          <dd className="flex h-45 items-center justify-between rounded-4 bg-white px-8 font-mono text-24 shadow-soft">
            <Pin />
            {String(value).padStart(2, "0")}
            <Pin />
          </dd>
        </div>
      ))}
    </dl>
  );
}

/** A decoration: each box of the countdown looks like a calendar leaf that hangs on two pins. */
const Pin = () => <span className="size-6 rounded-full bg-line" />;

function Participants() {
  // The masked names can be identical, as they are now, so the index serves as the key. The mask
  // fades the carousel out towards its left and right edges.
  return (
    <section className="flex w-full flex-col items-center gap-8 overflow-hidden rounded-8 bg-white py-16 shadow-soft">
      <p className="flex items-baseline gap-8 text-12">
        TOTAL <span className="font-medium font-mono text-24">{campaign.total}</span> USER
      </p>
      <p className="mb-10 text-12">Telah Mengikuti Giveaway Ini</p>
      <div className="w-full mask-x-from-70%">
        <BannerCarousel
          height={scaleRadius(64)}
          share={0.2}
          autoPlayMs={50}
          animationMs={600}
          pages={campaign.participants.map((name, index) => (
            <span key={index} className="flex flex-col items-center gap-4 font-medium text-10">
              <AssetImage path="image/smile.svg" width={34} height={34} className="rounded-full bg-line" />
              {name}
            </span>
          ))}
        />
      </div>
    </section>
  );
}
