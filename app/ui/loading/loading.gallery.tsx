/*
 * Draws samples of the loading and empty states for a gallery, in pieces with a name. `Loading`
 * shows the texts and the sections first and ends with `Skeletons`, which draws some presets with
 * sample options and then goes through the `skeletons` array for those that can do without. The
 * buttons and retries do nothing, so that each sample stays in its state.
 */
import { failed, there, waiting } from "@/core/loaded";
import { NetworkError } from "@/platform/http";
import { Piece } from "../gallery/GalleryPage";
import { EmptyState } from "./EmptyState";
import { LoadedSection } from "./LoadedSection";
import { NothingMatches } from "./NothingMatches";
import { Skeleton } from "./Skeleton";
import { WaitingStrip } from "./WaitingStrip";

const nothing = () => {};

export default function Loading() {
  // The three sections below are waiting, failed and there. No status occurs twice, so it can
  // serve as the key.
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
      <Skeletons />
    </>
  );
}

/**
 * Presets that can be drawn without options. `as const` keeps their literal names, since `preset`
 * doesn't accept just any string. A preset with a required option, such as `height` for
 * "sectionBlock", can't be listed here.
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
