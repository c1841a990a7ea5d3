/*
 * Draws the body of a chat message inside a ChatBubble. MessageContent chooses the path by kind:
 * pictures and videos go to MediaFace, which opens a full viewer on a tap, and any other kind goes
 * to TextWithLink. ReadMark serves both paths, below a text or laid over a picture. Nothing here
 * keeps state, so what appears follows entirely from the message and the props.
 */
import CheckIcon from "icon:check";
import ChecksIcon from "icon:checks";
import LinkIcon from "icon:link-simple";
import PlayIcon from "icon:play-circle-fill";
import type { ReactNode } from "react";
import { openOutsideLink } from "@/platform/links";
import { showImageGallery } from "@/ui/pictures/ImageGalleryViewer";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { pictureUrl } from "@/ui/pictures/pictureUrl";
import { showVideo } from "@/ui/pictures/VideoViewerPage";
import { findLink } from "../../chatLinks";
import type { ChatMessage } from "../../chatMessage";
import { ChatBubble } from "./ChatBubble";

interface MessageContentProps {
  message: ChatMessage;
  isQuoted?: boolean;
  /**
   * With "texts", pictures and videos go without the day while any other kind gets it.
   */
  withDay: "always" | "texts" | "never";
  /** Shown over a picture or video while it is being sent. */
  cover?: ReactNode;
  /** Shown under the text, inside the bubble. */
  children?: ReactNode;
}

/** A text, a picture or a video in its bubble. */
export function MessageContent({ message, isQuoted, withDay, cover, children }: MessageContentProps) {
  const { kind, isOwn, sentAt } = message;
  const isMedia = kind === "image" || kind === "video";
  // The three-way choice becomes a plain boolean for the bubble. For example, "texts" gives false
  // for an image and true for a text, while "always" gives true for both.
  const bubble = { isOwn, isQuoted, sentAt, withDay: withDay === "always" || (withDay === "texts" && !isMedia) };
  if (isMedia) {
    // This path leaves out children, so whatever a caller passes there appears only with a text.
    return (
      <ChatBubble {...bubble} padding="none" isWhite>
        <MediaFace message={message} isQuoted={isQuoted} cover={cover} />
      </ChatBubble>
    );
  }
  return (
    <ChatBubble {...bubble}>
      <TextWithLink message={message} />
      {children}
      {!isQuoted && <ReadMark message={message} />}
    </ChatBubble>
  );
}

function MediaFace({ message, isQuoted, cover }: Pick<MessageContentProps, "message" | "isQuoted" | "cover">) {
  const { kind, media, thumbnail } = message;
  const isVideo = kind === "video";
  const open = () => {
    // For a video, media is the film itself and thumbnail is just the still drawn on the button,
    // so the viewer needs media in both cases. Without a usable address the tap does nothing.
    const url = pictureUrl(media);
    if (!url) return;
    if (isVideo) showVideo(url);
    else showImageGallery({ imageUrls: [url] });
  };
  // The cover is a sibling of the button, not its child, because it may hold buttons of its own,
  // as UploadCover does. The outer box is relative so that such an absolutely placed cover fills
  // exactly this area. While a cover is present, the play icon and the read mark stay hidden.
  return (
    <div className="relative h-150 w-250 max-w-full">
      <button type="button" aria-label={isVideo ? "Putar video" : "Lihat foto"} onClick={open} className="size-full">
        <NetworkImageView url={isVideo ? thumbnail : media} className="size-full" />
        {isVideo && !cover && (
          <span className="absolute inset-0 flex items-center justify-center bg-surface/50 text-black">
            <PlayIcon className="size-48" />
          </span>
        )}
      </button>
      {cover}
      {!cover && !isQuoted && message.isRead !== null && (
        <span className="absolute right-4 bottom-4 rounded-2 bg-ink/30 px-4 text-white">
          <ReadMark message={message} />
        </span>
      )}
    </div>
  );
}

function TextWithLink({ message: { text, isCensored, isOwn } }: { message: ChatMessage }) {
  // A censored text is not searched for links. The call with an empty string only supplies the
  // remaining fields, and before is then overwritten with the whole text.
  const { before, link, shown, after } = isCensored ? { ...findLink(""), before: text } : findLink(text);
  // A link is drawn twice, and both buttons open the same href: first its host name on a separate
  // line, then the words as written, in their place between before and after.
  return (
    <p className="whitespace-pre-line break-words">
      {link && (
        <button
          type="button"
          aria-label={`Buka ${link.hostname}`}
          onClick={() => openOutsideLink(link.href)}
          className={`mb-6 flex w-full items-center gap-8 rounded-4 p-8 text-left font-medium ${isOwn ? "bg-white/20" : "bg-surface"}`}
        >
          <LinkIcon className="size-20 shrink-0" />
          {/* never truncated: the end of a host name tells whose page it is */}
          <span className="min-w-0 break-all">{link.hostname}</span>
        </button>
      )}
      {before}
      {link && (
        <button
          type="button"
          onClick={() => openOutsideLink(link.href)}
          className={`inline break-all text-left underline ${isOwn ? "" : "text-brand"}`}
        >
          {shown}
        </button>
      )}
      {after}
    </p>
  );
}

/** Shows whether the other side has read the member's own message, if the chat reports that. */
function ReadMark({ message: { isOwn, isRead } }: { message: ChatMessage }) {
  // Null and false differ here: null means that no read state is known and hides the mark, while
  // false shows "Sent" with the single check.
  if (!isOwn || isRead === null) return null;
  const MarkIcon = isRead ? ChecksIcon : CheckIcon;
  return (
    <span className="flex items-center justify-end gap-2 text-10 text-white/80">
      {isRead ? "Read" : "Sent"}
      <MarkIcon className="size-12" />
    </span>
  );
}
