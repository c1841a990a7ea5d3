/*
 * Draws the bar at the foot of a chat, where the member writes a text, picks an attachment, and
 * sees the quote or order that is set for the message. The room's bloc holds the text, quote and
 * order, while the component keeps a draft of the text for drawing. Each change of the text goes
 * to both. Sending adds an event to the room and then calls onSent; for pictures and videos this
 * happens only after the picker has returned a file.
 */
import SendIcon from "icon:paper-plane-right-fill";
import AttachIcon from "icon:paperclip";
import CloseIcon from "icon:x";
import type { ReactNode, RefObject } from "react";
import { useBloc } from "@/core/useBloc";
import { OrderStatusChip } from "@/modules/transaction/OrderStatusLabel";
import { orderStatusFromCode, orderStatusLabel } from "@/modules/transaction/orderStatus";
import type { ImageSource } from "@/platform/mediaPicker";
import { pickChatVideo, pickCroppedImage } from "@/services/media";
import { tapArea } from "@/ui/buttons/tapArea";
import { useDraft } from "@/ui/fields/useDraft";
import { useGrowing } from "@/ui/fields/useGrowing";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { showMediaPickerSheet } from "@/ui/popups/showMediaPickerSheet";
import { footRef } from "@/ui/popups/snackBar";
import type { ChatMessage } from "../../chatMessage";
import type { InvoiceHasStoreModel } from "../../chatOrder.model";
import { type ChatRoomBloc, ChatRoomEvent } from "../../chatRoom.bloc";

interface ChatComposerProps<R, A> {
  room: ChatRoomBloc<R, A>;
  /**
   * Comes from the parent, so code outside the composer can reach the text field as well. Here it
   * serves to grow the field with its text and to focus it after sending.
   */
  field: RefObject<HTMLTextAreaElement | null>;
  canSendVideos: boolean;
  /**
   * Affects only the status label of an attached order.
   */
  isCertified: boolean;
  /**
   * Passed to the media picker sheet as it is, including when undefined.
   */
  onNewProduct?: () => void;
  /** Called when the member sends a message, before the server has confirmed it. */
  onSent: () => void;
}

/** The field for a new message. Typed text appears immediately, and is kept in the room's bloc. */
export function ChatComposer<R, A>({
  room,
  field,
  canSendVideos,
  isCertified,
  onNewProduct,
  onSent,
}: ChatComposerProps<R, A>) {
  const [{ message, selectedChat, transactionProduct }] = useBloc(room, (state) => ({
    message: state.message,
    selectedChat: state.selectedChat,
    transactionProduct: state.transactionProduct,
  }));
  const [draft, setDraft] = useDraft(message);
  // Blank text can't be sent: a draft of spaces and line breaks trims to nothing and disables the
  // button. The text goes out trimmed too, so " Halo " is sent as "Halo".
  const canSend = draft.trim() !== "";
  useGrowing(field, draft);

  // Both copies change together. With the draft alone, the room would keep the older text.
  const write = (text: string) => {
    setDraft(text);
    room.add(ChatRoomEvent.setMessageChat({ message: text }));
  };
  const send = () => {
    if (!canSend) return;
    // Clearing the draft takes effect with the next render. The draft variable in this call still
    // holds what was typed, so the event below sends the full text.
    setDraft("");
    room.add(ChatRoomEvent.sendChat({ text: draft.trim() }));
    // Puts the focus back into the field if it was elsewhere, so the member can go on writing.
    field.current?.focus();
    onSent();
  };
  const sendPicture = async (source: ImageSource) => {
    const file = await pickCroppedImage(source);
    // Without a file, nothing is sent and onSent isn't called, so the chat stays as it was.
    if (!file) return;
    room.add(ChatRoomEvent.sendMedia({ kind: "image", file }));
    onSent();
  };
  // Works like sendPicture, except that no source is passed: the member's choice of camera or
  // gallery applies to pictures only.
  const sendVideo = async () => {
    const file = await pickChatVideo();
    if (!file) return;
    room.add(ChatRoomEvent.sendMedia({ kind: "video", file }));
    onSent();
  };
  // Gives the sheet one callback for each kind of attachment. Those for videos and new products
  // are undefined where the chat doesn't offer them, as in the chat with a certified store, which
  // sets canSendVideos to false.
  const attach = () =>
    showMediaPickerSheet({
      onCamera: () => void sendPicture("camera"),
      onGallery: () => void sendPicture("gallery"),
      onVideo: canSendVideos ? () => void sendVideo() : undefined,
      onNewProduct,
    });

  return (
    <div
      ref={footRef}
      className="relative flex shrink-0 flex-col gap-8 bg-white px-16 pt-10 pb-[calc(8*var(--u)+var(--safe-bottom))] shadow-bar"
      style={{ marginBottom: "var(--keyboard)" }}
    >
      {selectedChat && (
        <Attached label="Batal membalas" onRemove={() => room.add(ChatRoomEvent.setSelectedChat({ id: null }))}>
          <QuotedShort message={selectedChat} />
        </Attached>
      )}
      {transactionProduct && (
        <Attached label="Lepas pesanan" onRemove={() => room.add(ChatRoomEvent.setTransactionProduct({ order: null }))}>
          <AttachedOrder order={transactionProduct} isCertified={isCertified} />
        </Attached>
      )}
      <div className="flex items-end gap-8 rounded-8 bg-surface px-12">
        <button type="button" aria-label="Lampirkan" onClick={attach} className={`py-10 text-grey-mid ${tapArea}`}>
          <AttachIcon className="size-20" />
        </button>
        <textarea
          ref={field}
          aria-label="Tulis Pesan"
          placeholder="Tulis Pesan"
          rows={1}
          value={draft}
          onChange={({ target }) => write(target.value)}
          className="field-sizing-content my-11 max-h-[7lh] min-w-0 flex-1 resize-none text-14 leading-12 placeholder:text-grey"
        />
        <button
          type="button"
          aria-label="Kirim"
          disabled={!canSend}
          // keeps the focus in the text field, so the keyboard stays open
          onMouseDown={(event) => event.preventDefault()}
          onClick={send}
          className={`py-10 text-brand disabled:text-disabled ${tapArea}`}
        >
          <SendIcon className="size-20" />
        </button>
      </div>
    </div>
  );
}

/** The quote or the order in the composer, with a button to remove it. */
function Attached({ label, onRemove, children }: { label: string; onRemove: () => void; children: ReactNode }) {
  // The button shows only an icon, so the label is what a screen reader announces, and it has to
  // say what gets removed.
  return (
    <div className="flex animate-appear items-center gap-8 text-12 leading-135">
      {children}
      <button type="button" aria-label={label} onClick={onRemove} className={`shrink-0 text-ink-400 ${tapArea}`}>
        <CloseIcon className="size-16" />
      </button>
    </div>
  );
}

/**
 * Sums up the message that is being answered. A text shows its words alone, a card shows its words
 * with a clip icon and a picture, and an image or video shows "Attachment" instead of words, again
 * with icon and picture.
 */
function QuotedShort({ message }: { message: ChatMessage }) {
  const { kind, isOwn, sender, text, media, thumbnail } = message;
  // An image serves as its own preview, while the other kinds rely on their thumbnail. For a text,
  // the value isn't used.
  const picture = kind === "image" ? media : thumbnail;
  const isText = kind === "text";
  return (
    <>
      <span className="flex min-w-0 flex-1 flex-col gap-2">
        <span className="text-grey-mid">Replying to {isOwn ? "You" : sender.replyName}</span>
        <span className="flex items-center gap-4">
          {!isText && <AttachIcon className="size-14 shrink-0 text-grey-mid" />}
          <span className="truncate">{isText || kind === "card" ? text : "Attachment"}</span>
        </span>
      </span>
      {!isText && <NetworkImageView url={picture} className="size-35 rounded-4" />}
    </>
  );
}

/**
 * An order with an empty list of products still shows its status and invoice number, just without
 * a picture URL. The list itself must exist, as only its first entry is allowed to be missing.
 */
function AttachedOrder({ order, isCertified }: { order: InvoiceHasStoreModel; isCertified: boolean }) {
  return (
    <>
      <NetworkImageView url={order.productOrders[0]?.product?.imageablePath} className="size-45 rounded-4" />
      <span className="flex min-w-0 flex-1 flex-col items-start gap-4">
        <OrderStatusChip {...orderStatusLabel(orderStatusFromCode(order.status), { isCertified })} />
        <span className="max-w-full truncate font-medium">{order.invoiceNumber}</span>
      </span>
    </>
  );
}
