/*
 * Shows one message of a discussion as a row: avatar, writer and date first, then an optional
 * picture and the text, or a notice instead of a censored text. The component keeps no state: the
 * message and the two side flags decide what is shown, and the callbacks that are passed in decide
 * which buttons appear. The writer's label is worked out in an exported function, which needs only
 * the message and the side flags.
 */
import MoreIcon from "icon:dots-three";
import { parseDateOrNow } from "@/core/clock";
import { TextLink } from "@/ui/buttons/TextLink";
import { tapArea } from "@/ui/buttons/tapArea";
import { formatDate } from "@/ui/format/dates";
import { takeFirstWords, withoutGaps } from "@/ui/format/texts";
import { openTerms } from "@/ui/forms/terms";
import { showImageGallery } from "@/ui/pictures/ImageGalleryViewer";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { pictureUrl } from "@/ui/pictures/pictureUrl";
import type { DiscussionModel } from "../../discussion.model";

/**
 * The two flags are independent: both are true when a seller looks at their own message.
 */
interface Side {
  isBySeller: boolean;
  isOwn: boolean;
}

interface DiscussionThreadEntryProps extends Side {
  message: DiscussionModel;
  /**
   * Changes only the left indent: 40 instead of 16.
   */
  isReply: boolean;
  /** Missing if the member can't reply. */
  onReply?: () => void;
  /**
   * Without it, the row has no button at its right edge.
   */
  onMore?: () => void;
}

/**
 * The seller's label wins over the user's own, so a seller reads "Seller" above their own
 * messages, not "Anda". Other members appear with one word of their name.
 */
export function writerOf({ senderName }: DiscussionModel, { isBySeller, isOwn }: Side) {
  if (isBySeller) return "Seller";
  return isOwn ? "Anda" : takeFirstWords(senderName ?? "", 1);
}

/** A question, or an answer below it. */
export function DiscussionThreadEntry({
  message,
  isReply,
  isBySeller,
  isOwn,
  onReply,
  onMore,
}: DiscussionThreadEntryProps) {
  // A missing `createdAt` is caught before it is parsed, and shown as "-".
  const { senderImage, createdAt, description } = message;
  const writer = writerOf(message, { isBySeller, isOwn });
  // Only the number 1 hides the text. The flag also empties the caption of the image gallery,
  // which would otherwise still show the hidden text.
  const isHidden = message.isCensored === 1;
  // An empty result leaves out the whole picture button. The same URL serves the thumbnail and the
  // gallery.
  const picture = pictureUrl(message.imagePath);
  return (
    <article className={`flex gap-8 py-8 pr-16 text-12 leading-135 ${isReply ? "pl-40" : "pl-16"}`}>
      <NetworkAvatar url={senderImage} size={30} />
      <div className="flex min-w-0 flex-1 flex-col items-start gap-4">
        <header className="flex max-w-full items-center gap-8">
          {isBySeller ? (
            <span className="rounded-4 bg-brand px-6 py-2 text-10 text-white">{writer}</span>
          ) : (
            <span className="truncate font-medium">{writer}</span>
          )}
          <span className="shrink-0 text-10 text-grey">
            {createdAt ? formatDate(parseDateOrNow(createdAt), "short") : "-"}
          </span>
        </header>
        {picture && (
          <button
            type="button"
            aria-label="Lihat foto"
            onClick={() => showImageGallery({ imageUrls: [picture], caption: isHidden ? "" : (description ?? "") })}
          >
            <NetworkImageView url={picture} className="size-64 rounded-8" />
          </button>
        )}
        {isHidden ? (
          <p>
            Pesan ini melanggar{" "}
            <span className="underline">
              <TextLink onPress={() => openTerms("diskusi")}>Syarat & Ketentuan</TextLink>
            </span>{" "}
            yang berlaku.
          </p>
        ) : (
          <p className="max-w-full whitespace-pre-line break-words">{withoutGaps(description ?? "") || "-"}</p>
        )}
        {onReply && (
          <button type="button" onClick={onReply} className={`font-medium text-brand ${tapArea}`}>
            Reply
          </button>
        )}
      </div>
      {onMore && (
        <button type="button" aria-label="Lainnya" onClick={onMore} className={`self-start py-2 ${tapArea}`}>
          <MoreIcon className="size-16" />
        </button>
      )}
    </article>
  );
}
