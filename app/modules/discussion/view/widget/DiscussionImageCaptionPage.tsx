/*
 * Shows a picked picture in full with a field for its caption, and sends both as one message. The
 * useMessage hook ties the field to a message bloc and to the discussion, and reports back when
 * the message is sent, which closes the page. A refusal appears below the field, and the page
 * stays open for another attempt.
 */
import SendIcon from "icon:paper-plane-right-fill";
import CloseIcon from "icon:x";
import { useEffect } from "react";
import { pushSheet } from "@/core/navigator";
import { usePage } from "@/core/page";
import { usePageBloc } from "@/core/useBloc";
import { type PickedFile, releaseFile } from "@/platform/files";
import { WhiteStatusBarText } from "@/ui/bars/WhiteStatusBarText";
import { FieldButton, TextField } from "@/ui/fields/TextField";
import type { DiscussionBloc } from "../../discussion.bloc";
import { MessageBloc } from "../../message.bloc";
import { Refusal } from "./Refusal";
import { useMessage } from "./useMessage";

interface DiscussionImageCaptionProps {
  /**
   * The bloc of the discussion page, which is reloaded after sending, so the picture is there when
   * this page closes.
   */
  discussion: DiscussionBloc;
  /** The id of the question that the picture answers; null for a new question. */
  discussId: number | null;
  /**
   * The page takes over this file and releases it at the end, so the caller must not go on using
   * it.
   */
  image: PickedFile;
}

/** Opens a page for the caption of a picture. The page closes once the picture has been published. */
export const openImageCaption = (about: DiscussionImageCaptionProps) =>
  pushSheet("discussion-image", () => <DiscussionImageCaptionPage {...about} />, "Kirim Foto");

function DiscussionImageCaptionPage({ discussion, discussId, image }: DiscussionImageCaptionProps) {
  const page = usePage();
  // The caption has a message bloc of its own, separate from the one that the discussion page
  // creates for its text field. The send button stays disabled while the caption is empty.
  const { message, refusal, isSending, field, send } = useMessage({
    writing: usePageBloc(() => new MessageBloc()),
    discussion,
    discussId,
    onSent: () => page.close(),
  });
  // The file is released when the page is unmounted or gets another image, and not straight after
  // sending: the preview still needs its URL, and a failed attempt can be repeated with the same
  // file.
  useEffect(() => () => releaseFile(image), [image]);
  return (
    <div className="relative flex size-full lights-up flex-col bg-black pt-(--safe-top) text-white">
      <WhiteStatusBarText />
      <img src={image.url} alt="Foto yang akan dikirim" className="min-h-0 flex-1 object-contain" />
      <button
        type="button"
        aria-label="Tutup"
        onClick={() => page.back()}
        className="absolute top-[calc(12px+var(--safe-top))] left-12 flex size-40 items-center justify-center rounded-full bg-white/10"
      >
        <CloseIcon className="size-22" />
      </button>
      <div className="px-16 pt-12 pb-[calc(12*var(--u)+var(--safe-bottom)+var(--keyboard))]">
        <TextField
          {...field}
          look="onPicture"
          hint="Add a caption..."
          readOnly={isSending}
          suffix={
            <FieldButton
              icon={SendIcon}
              label="Kirim"
              color="white"
              enabled={message !== ""}
              loading={isSending}
              onPress={() => send(image)}
            />
          }
        />
        {refusal && <Refusal refusal={refusal} />}
      </div>
    </div>
  );
}
