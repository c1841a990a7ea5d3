/*
 * Lets the member write and send a review of an order, and keeps the unsent draft for the next
 * time the form opens. `ReviewForm` looks up the draft under a key for the order and waits for it.
 * `OpenedReview` then starts its fields from the draft, hands their current values back to be
 * kept, and sends the finished review through `ReviewBloc`. The bloc's `sending` value steers the
 * button, the block on going back and the form's result. `Photos` edits a list that `OpenedReview`
 * owns.
 */
import CameraIcon from "icon:camera";
import CloseIcon from "icon:x-bold";
import { useState } from "react";
import type { OpenedForm } from "@/core/keptForm";
import { isLoading } from "@/core/loaded";
import { useBlockBack } from "@/core/page";
import { type RecordOf, record, text } from "@/core/record";
import { useBloc, usePageBloc } from "@/core/useBloc";
import type { PickedFile } from "@/platform/files";
import type { ImageSource } from "@/platform/mediaPicker";
import { pickCroppedImage } from "@/services/media";
import { Button } from "@/ui/buttons/Button";
import { DashedBorder } from "@/ui/content/DashedBorder";
import { StarRating } from "@/ui/fields/StarRating";
import { TextField } from "@/ui/fields/TextField";
import { takeFirstWords } from "@/ui/format/texts";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormResult } from "@/ui/forms/useFormResult";
import { useKeptForm, useOpenedForm } from "@/ui/forms/useKeptForm";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { SheetFrame } from "@/ui/popups/sheet";
import { showMediaPickerSheet } from "@/ui/popups/showMediaPickerSheet";
import { RatingBadge } from "@/ui/products/RatingBadge";
import type { Reviewed } from "../../openReviewForm";
import { ReviewBloc, ReviewEvent } from "../../review.bloc";

/** The text that the phone keeps until the review is sent. The stars are not kept: tapping them opens the form. */
const ReviewTexts = record("ReviewTexts", { message: text({ or: "" }) });
type ReviewTexts = RecordOf<typeof ReviewTexts>;

interface ReviewFormProps {
  about: Reviewed;
  /**
   * The number of stars that the form starts with; the member can still change it before sending.
   */
  firstRate: number;
}

/** The form for stars, text and photos about the other side of an order. */
export default function ReviewForm(review: ReviewFormProps) {
  const { isBuyer, orderId } = review.about;
  // The role is part of the key, so the drafts under `review/buyer/12` and `review/seller/12` stay
  // apart.
  const opened = useOpenedForm(`review/${isBuyer ? "buyer" : "seller"}/${orderId}`, ReviewTexts);
  // Waits for the draft before mounting the form, because `useState` reads its starting value only
  // on the first render. A draft that came later would be ignored.
  return opened && <OpenedReview {...review} opened={opened} />;
}

function OpenedReview({ about, firstRate, opened }: ReviewFormProps & { opened: OpenedForm<ReviewTexts> }) {
  const [sending, bloc] = useBloc(
    usePageBloc(() => new ReviewBloc(about)),
    (state) => state.sending,
  );
  useFormResult(sending);
  // Holds the member on the form while the request runs, so that the result still finds it open.
  useBlockBack(isLoading(sending));
  const [rate, setRate] = useState(firstRate);
  const [message, setMessage] = useState(opened.kept?.texts.message ?? "");
  // A kept photo can be null, and such entries are dropped here: a draft with three photos, one of
  // them null, starts with two.
  const [photos, setPhotos] = useState<readonly PickedFile[]>(() => opened.kept?.photos.filter(isThere) ?? []);
  // The draft keeps the message as typed, including spaces at its ends; only the copy that is sent
  // gets trimmed.
  useKeptForm(opened, { texts: ReviewTexts({ message }), photos }, sending);
  // Names the side being reviewed, so a buyer's form says Seller.
  const who = about.isBuyer ? "Seller" : "Buyer";
  return (
    <SheetFrame
      footer={
        <Button
          label="Kirim"
          loading={isLoading(sending)}
          onPress={() => bloc.add(ReviewEvent.sendRatingProducts({ rate, message: message.trim(), photos }))}
        />
      }
    >
      <FormFields saving={sending} className="flex flex-col gap-16 text-12 leading-135">
        <div className="flex items-center gap-12">
          <NetworkAvatar url={about.picture} size={40} />
          <div className="flex min-w-0 flex-col items-start gap-4">
            <span className="line-clamp-2 font-medium">{about.name ? takeFirstWords(about.name, 1) : "-"}</span>
            <RatingBadge rating={about.rating} />
          </div>
        </div>
        <div className="flex justify-center">
          <StarRating value={rate} onChange={setRate} size={32} gap={16} />
        </div>
        <h2 className="font-medium">Beri Ulasan ke {who}</h2>
        <TextField
          hint={`Tulis pengalamanmu bertransaksi dengan ${who.toLowerCase()} ini.`}
          value={message}
          onChange={setMessage}
          minLines={3}
          maxLines={5}
        />
        <Photos photos={photos} onChange={setPhotos} />
      </FormFields>
    </SheetFrame>
  );
}

/**
 * TypeScript infers a type predicate from this comparison, so `filter` returns a list whose type
 * no longer includes null.
 */
const isThere = (photo: PickedFile | null) => photo !== null;
/**
 * Limits the list in `add` and also hides the upload button once the list is full.
 */
const maxPhotos = 3;

interface PhotosProps {
  photos: readonly PickedFile[];
  /**
   * Takes a function of the current list instead of a finished list. Picking a photo takes a
   * while, and a list remembered from the start could bring back a photo that was removed in the
   * meantime.
   */
  onChange: (change: (photos: readonly PickedFile[]) => readonly PickedFile[]) => void;
}
function Photos({ photos, onChange }: PhotosProps) {
  const add = async (source: ImageSource) => {
    const photo = await pickCroppedImage(source);
    // A missing photo or an empty file changes nothing. The cut keeps the limit even if two picks
    // overlap: with two photos in the list, the first arrival makes three, and the second is cut
    // off again.
    if (photo?.size) onChange((others) => [...others, photo].slice(0, maxPhotos));
  };
  // Returns nothing to the button; a picked photo reaches the list through `add`.
  const ask = () => void showMediaPickerSheet({ onCamera: () => add("camera"), onGallery: () => add("gallery") });
  if (!photos.length) {
    return (
      <DashedBorder>
        <button
          type="button"
          onClick={ask}
          className="flex h-40 w-full items-center justify-center gap-8 font-medium text-ink-300"
        >
          <CameraIcon className="size-20" />
          Upload foto
        </button>
      </DashedBorder>
    );
  }
  // The path as key ties each picture to its photo, while labels follow the position: after the
  // first of three is removed, `Foto 2` becomes `Foto 1`. Removal compares the objects themselves,
  // so the shifted positions don't matter to it.
  return (
    <div className="flex gap-12 pt-4">
      {photos.map((photo, index) => (
        <div key={photo.path} className="relative">
          <img src={photo.url} alt={`Foto ${index + 1}`} className="size-48 rounded-8 object-cover" />
          <button
            type="button"
            aria-label={`Hapus foto ${index + 1}`}
            onClick={() => onChange((others) => others.filter((other) => other !== photo))}
            className="absolute -top-12 -right-12 p-8"
          >
            <CloseIcon className="size-16 rounded-full bg-white p-3 shadow-card" />
          </button>
        </div>
      ))}
      {photos.length < maxPhotos && (
        <DashedBorder>
          <button
            type="button"
            aria-label="Upload foto"
            onClick={ask}
            className="flex size-44 items-center justify-center text-ink-300"
          >
            <CameraIcon className="size-20" />
          </button>
        </DashedBorder>
      )}
    </div>
  );
}
