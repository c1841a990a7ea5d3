/*
 * Draws one review from top to bottom: reviewer, stars and age, product, photos, message and the
 * helpful button. The card keeps no state: a tap on the button only reports the review's id, and
 * the new look comes with a changed `review`. Missing data is either replaced by a fallback or
 * leaves its part out.
 */
import HelpfulIcon from "icon:thumbs-up";
import HelpedIcon from "icon:thumbs-up-fill";
import { tapArea } from "@/ui/buttons/tapArea";
import { StarRating } from "@/ui/fields/StarRating";
import { formatTimeAgo } from "@/ui/format/dates";
import { takeFirstWords, withoutGaps } from "@/ui/format/texts";
import { showImageGallery } from "@/ui/pictures/ImageGalleryViewer";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { pictureUrl } from "@/ui/pictures/pictureUrl";
import { RegisteredMark } from "@/ui/products/RegisteredMark";
import type { RatingModel } from "./rating.model";

interface ReviewCardProps {
  review: RatingModel;
  /** Shows the reviewer's picture, and only their first name. */
  ofStore?: boolean;
  /** Missing where the review can't be marked as helpful. */
  onHelpful?: (reviewId: number) => void;
}

/** A review with its stars and photos. */
export function ReviewCard({ review, ofStore = false, onHelpful }: ReviewCardProps) {
  // Most fields may be null. A missing `rate` is drawn as 0 stars, and a review without an `id`
  // gets no helpful button, because `onHelpful` needs a number to report.
  const { id, reviewer, rate, createdAt, product, imageable, message, isHelp } = review;
  // Photos without a usable URL are dropped before anything is drawn, so the thumbnails and the
  // gallery share one list and one numbering. If the second of three has none, the last thumbnail
  // is "Foto 2" and opens the gallery at index 1.
  const photos = (imageable ?? []).flatMap(({ imageablePath }) => pictureUrl(imageablePath) ?? []);
  // A missing name becomes an empty text, so it can be shortened like any other. The `||` in the
  // header then turns an empty result into "Anonim", which `??` would not do.
  const name = reviewer?.name ?? "";
  // Only 1 counts as marked by the member; 0 and null both give the outlined thumb. The capital
  // letter matters, since JSX would take a lower-case name for an HTML tag.
  const Thumb = isHelp === 1 ? HelpedIcon : HelpfulIcon;
  return (
    <article className="flex flex-col gap-8 border-line border-b px-16 py-12 text-12 leading-135">
      <header className="flex items-center gap-6 font-medium">
        {ofStore && <NetworkAvatar url={reviewer?.picture} size={24} />}
        <span className="min-w-0 truncate">{(ofStore ? takeFirstWords(name, 1) : name) || "Anonim"}</span>
        {reviewer?.verificationIdentityStatus === 1 && <RegisteredMark />}
      </header>
      <p className="flex items-center gap-8 text-ink-300">
        <StarRating value={rate ?? 0} />
        {createdAt && formatTimeAgo(createdAt.toISOString())}
      </p>
      <p className="flex h-34 items-center gap-8 rounded-4 border border-line px-6 text-10">
        <NetworkImageView url={product?.imageablePath} className="size-24 rounded-4" />
        <span className="min-w-0 truncate">{product?.name ?? "-"}</span>
      </p>
      {photos.length > 0 && (
        <div className="-m-4 scrollbar-none flex gap-8 overflow-x-auto p-4">
          {photos.map((url, index) => (
            <button
              key={url}
              type="button"
              aria-label={`Foto ${index + 1}`}
              onClick={() => showImageGallery({ imageUrls: photos, initialIndex: index })}
              className="shrink-0"
            >
              <NetworkImageView url={url} className="size-56 rounded-8" />
            </button>
          ))}
        </div>
      )}
      {message?.trim() && <p className="whitespace-pre-line break-words">{withoutGaps(message)}</p>}
      {onHelpful && id !== null && (
        <button
          type="button"
          aria-pressed={isHelp === 1}
          onClick={() => onHelpful(id)}
          className={`flex items-center gap-4 self-start text-10 ${isHelp === 1 ? "text-brand" : ""} ${tapArea}`}
        >
          <Thumb className="size-14" />
          Membantu
        </button>
      )}
    </article>
  );
}
