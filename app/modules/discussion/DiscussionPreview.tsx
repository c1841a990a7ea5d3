/*
 * Turns the load state of a product's discussion into a short section. `LoadedView` gets the
 * skeleton and the retry callback, and passes the questions on to `Discussions` once they are
 * there. The parent owns the loading, and nothing is fetched here.
 */
import type { Loaded } from "@/core/loaded";
import { takeFirstWords } from "@/ui/format/texts";
import { openTerms } from "@/ui/forms/terms";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import type { DiscussionModel } from "./discussion.model";
import { openProductDiscussion } from "./openProductDiscussion";

interface DiscussionPreviewProps {
  productId: number;
  discussions: Loaded<readonly DiscussionModel[]>;
  retry: () => void;
}

/** The newest questions about a product, with a button that opens the whole discussion. */
export function DiscussionPreview({ productId, discussions, retry }: DiscussionPreviewProps) {
  return (
    <LoadedView of={discussions} retry={retry} skeleton={<Skeleton preset="discussion" />} failure="section">
      {(all) => <Discussions productId={productId} discussions={all} />}
    </LoadedView>
  );
}

/**
 * Takes the first three entries as they come, so the list must already be sorted newest first.
 * With 8 discussions the header shows 8 above three questions; with none it shows 0 above "Belum
 * ada diskusi.", and the button stays.
 */
function Discussions({ productId, discussions }: { productId: number; discussions: readonly DiscussionModel[] }) {
  return (
    <section className="flex flex-col gap-10 p-12 text-12 leading-135">
      <div className="flex items-center gap-6">
        <h2 className="font-medium text-14 text-black">Diskusi</h2>
        <span className="flex-1 text-grey">{discussions.length}</span>
        <button
          type="button"
          onClick={() => openProductDiscussion(productId)}
          className="-m-8 p-8 font-medium text-brand"
        >
          Lihat Semua
        </button>
      </div>
      {!discussions.length && <p className="text-grey">Belum ada diskusi.</p>}
      {discussions.slice(0, 3).map((discussion) => (
        <Question key={discussion.id} discussion={discussion} />
      ))}
    </section>
  );
}

function Question({ discussion }: { discussion: DiscussionModel }) {
  // `isCensored` is a number, not a boolean. Just the value 1 swaps the text for the notice; 0 or
  // a missing value shows the description.
  const { senderName, senderImage, description, isCensored } = discussion;
  return (
    <div className="flex items-center gap-8">
      <NetworkAvatar url={senderImage} size={24} />
      <p className="min-w-0 flex-1 break-words">
        <b className="mr-4 font-medium text-black">{takeFirstWords(senderName, 1)}</b>{" "}
        {isCensored === 1 ? <CensoredText /> : description}
      </p>
    </div>
  );
}

/**
 * The notice is drawn inside the question's paragraph, so it is a fragment without a block of its
 * own. The explicit spaces are needed because JSX drops whitespace at line breaks.
 */
const CensoredText = () => (
  <>
    Pesan ini melanggar{" "}
    <button type="button" onClick={() => openTerms("membership")} className="underline">
      Syarat & Kententuan
    </button>{" "}
    yang berlaku.
  </>
);
