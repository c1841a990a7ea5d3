/*
 * Draws one thread as a single button, and copes with missing data: a row without a product id is
 * disabled, and a missing text or time gets a placeholder.
 */
import { formatTimeAgo } from "@/ui/format/dates";
import { takeFirstWords } from "@/ui/format/texts";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import type { CenterDiscussionModel } from "../../discussion.model";
import { openProductDiscussion } from "../../openProductDiscussion";

/** The latest message of a thread, with its writer and its product. A tap opens the whole discussion. */
export function DiscussionCentreRow({ discussion }: { discussion: CenterDiscussionModel }) {
  // Only the value 1 for isCensored replaces the text by a notice; 0 or null shows it. The dash
  // stands in for a null description but not for an empty one. Of a name such as "Sekar Pembeli",
  // the row shows just "Sekar".
  const { productId, senderImage, senderName, description, isCensored, createdAt, image } = discussion;
  return (
    <button
      type="button"
      disabled={productId === null}
      onClick={() => productId !== null && openProductDiscussion(productId)}
      className="flex w-full ring-inside items-start gap-12 px-16 py-8 text-left text-12 leading-135 active:bg-surface"
    >
      <NetworkAvatar url={senderImage} size={32} />
      <span className="flex min-w-0 flex-1 flex-col gap-4">
        <span className="line-clamp-3 break-words">
          Diskusi dari <b className="font-semibold">{senderName && takeFirstWords(senderName, 1)}</b>:{" "}
          {isCensored === 1 ? "Pesan ini melanggar Syarat & Ketentuan yang berlaku." : (description ?? "-")}
        </span>
        <span className="text-10 text-grey">
          {createdAt ? formatTimeAgo(createdAt, { form: "week" }) : "(Unknown)"}
        </span>
      </span>
      <NetworkImageView url={image} className="size-48 shrink-0 rounded-8" />
    </button>
  );
}
