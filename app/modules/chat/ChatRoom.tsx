import DownIcon from "icon:arrow-down";
import { type PointerEvent, type ReactNode, useEffect, useMemo, useRef, useState } from "react";
import { isRefusal, needsSignIn } from "@/core/api";
import { failureOf, valueIn, waiting } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { useRetry } from "@/core/useRetry";
import { refreshBadgeCounts } from "@/modules/notification/notification.bloc";
import { Spinner } from "@/ui/buttons/Button";
import { NewsDot } from "@/ui/content/NewsDot";
import { InvertedList, type InvertedListHandle } from "@/ui/lists/InvertedList";
import { FailedSection, LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { askToConfirm } from "@/ui/popups/askToConfirm";
import type { ChatMessage } from "./chatMessage";
import { type ChatRoomBloc, ChatRoomEvent } from "./chatRoom.bloc";
import { type ChatRow, chatRows } from "./chatRows";
import { arrivalOf } from "./serverCopies";
import { ChatComposer } from "./view/widget/ChatComposer";
import { MessageContent } from "./view/widget/MessageContent";
import { MessageRow } from "./view/widget/MessageRow";
import { OrderCard } from "./view/widget/OrderCard";
import { UnsentNote, UploadCover } from "./view/widget/UnsentNote";
import { useHighlight } from "./view/widget/useHighlight";
import { useWhenThere } from "./view/widget/useWhenThere";

interface ChatRoomProps<R, A> {
  of: ChatRoomBloc<R, A>;
  /** Shown above the oldest message. */
  head?: (about: A) => ReactNode;
  /** Shown over the top of the room while the newest message is in view, and above the oldest message. */
  notice?: ReactNode;
  /** Shown above the composer: what the chat needs besides messages, such as the button to answer a complaint. */
  aboveComposer?: (about: A) => ReactNode;
  /** Replaces the composer once the chat has ended. */
  ending?: (about: A) => ReactNode;
  /** Draws a message of the kind "card", in a `ChatBubble`. */
  card?: (message: ChatMessage<R>, isQuoted: boolean) => ReactNode;
  /** Shown under the text of a message, inside its bubble. */
  underText?: (message: ChatMessage<R>) => ReactNode;
  /** Which messages show the date besides the time. */
  withDay?: "always" | "texts" | "never";
  canSendVideos?: boolean;
  canSwipe?: boolean;
  /** Orders of certified stores have other status labels. */
  isCertified?: boolean;
  /** Adds "Tambah Produk Baru" to the sheet for attaching pictures and videos. */
  onNewProduct?: () => void;
  /** Returns the message to scroll to once the room has opened. */
  opensAt?: (messages: readonly ChatMessage<R>[]) => ChatMessage<R> | undefined;
  /** Returns the message to scroll to when a quote is tapped, if that is not the quoted message itself. */
  quoteLeadsTo?: (quote: ChatMessage<R>, messages: readonly ChatMessage<R>[]) => ChatMessage<R> | undefined;
}

/**
 * The room that all chats share: messages with the newest at the bottom, quotes, pictures and videos, the menu of a
 * message, and the composer. A chat passes its bloc (`useChatRoom`), and draws what only that chat has.
 */
export function ChatRoom<R, A>(props: ChatRoomProps<R, A>) {
  const { of: room } = props;
  const [messages] = useBloc(room, (state) => state.messages);
  const load = () => room.add(ChatRoomEvent.getChats());
  useRenewal(load, room.source.news);
  // reloads again after a temporary failure: otherwise, the member would miss new messages without knowing
  const failure = valueIn(messages) ? failureOf(messages) : null;
  useEffect(() => {
    if (!failure || isRefusal(failure.reason) || needsSignIn(failure.reason)) return;
    const timer = setTimeout(() => room.add(ChatRoomEvent.getChats()), 5000);
    return () => clearTimeout(timer);
  }, [failure, room]);
  useEffect(() => {
    // a room that stayed alive without a page may have missed new messages
    if (valueIn(room.state.messages)) room.add(ChatRoomEvent.getChats());
    // updates the badges: the messages read here no longer count as unread
    return () => void refreshBadgeCounts();
  }, [room]);
  return (
    <LoadedView
      of={messages}
      retry={load}
      skeleton={<Skeleton preset="chat" />}
      // a failed reload in the background shows no error
      failure={valueIn(messages) ? null : "page"}
    >
      {() => <LoadedRoom {...props} />}
    </LoadedView>
  );
}

const none: readonly never[] = [];

function LoadedRoom<R, A>({ of: room, head, ending, withDay = "texts", ...options }: ChatRoomProps<R, A>) {
  const [{ messages, about, unsent, firstUnread, deleting }] = useBloc(room, (state) => {
    const { messages, about, unsent, firstUnread, deleting } = state;
    return { messages, about, unsent, firstUnread, deleting };
  });
  const list = useRef<InvertedListHandle>(null);
  const [openMenu, setOpenMenu] = useState<string | number | null>(null);
  const [isAtEnd, setAtEnd] = useState(true);
  const field = useRef<HTMLTextAreaElement>(null);
  const { highlighted, show } = useHighlight(list);
  const all = valueIn(messages) ?? none;
  const arrived = useArrived(all);
  const [seen, setSeen] = useState(arrived);
  if (isAtEnd && seen !== arrived) setSeen(arrived);
  const { isForThree } = room.source;
  const rows = useMemo(
    () => chatRows({ messages: all, unsent, firstUnread, isForThree }),
    [all, unsent, firstUnread, isForThree],
  );
  useWhenThere(options.opensAt?.(all)?.id ?? undefined, show);

  const foot = about !== null && ending?.(about);
  const loadMore = () => room.add(ChatRoomEvent.loadMore());
  useRetry(messages.next ?? waiting, loadMore);
  const canLoadMore = !messages.hasReachedMax && messages.next === null;

  const draw = (message: ChatMessage<R>, isQuoted: boolean, cover?: ReactNode) => {
    if (message.kind === "card") return options.card?.(message, isQuoted);
    return (
      <MessageContent message={message} isQuoted={isQuoted} withDay={withDay} cover={cover}>
        {!isQuoted && options.underText?.(message)}
      </MessageContent>
    );
  };
  const showQuoted = (quote: ChatMessage<R>) => {
    const { id } = options.quoteLeadsTo?.(quote, all) ?? quote;
    if (id !== null) show(id);
  };
  const confirmDeletion = async (id: number) => {
    const texts = { title: "Hapus pesan ini?", message: "Pesan yang dihapus tidak dapat dipulihkan." };
    const isSure = await askToConfirm({ ...texts, yes: "Hapus", no: "Batal", isDangerous: true });
    if (isSure) room.add(ChatRoomEvent.deleteChat({ id }));
  };

  const drawHead = () => {
    const { hasReachedMax, next } = messages;
    if (!hasReachedMax) {
      return (
        <div className="flex justify-center py-12 text-brand">
          {next?.status === "failed" ? <FailedSection reason={next.reason} retry={loadMore} /> : <Spinner />}
        </div>
      );
    }
    return (
      <>
        {/* a copy of the notice in the list: it reserves the space, and stays when the notice on top slides away */}
        {options.notice && (
          <div aria-hidden className="px-16 py-8">
            {options.notice}
          </div>
        )}
        {about !== null && head?.(about)}
        {!rows.length && <p className="py-16 text-center text-12 text-grey">Belum ada pesan.</p>}
      </>
    );
  };
  const drawRow = (row: ChatRow<R>) => {
    if (row.kind !== "message") return <Line key={row.key}>{row.text}</Line>;
    const { key, message, unsent } = row;
    if (message.kind === "marker") return <Line key={key}>{message.text}</Line>;
    const { id, quote, order, isOwn } = message;
    const isOrderAlone = order && message.kind === "text" && !message.text;
    const reply = () => {
      room.add(ChatRoomEvent.setSelectedChat({ id }));
      field.current?.focus();
    };
    const onReply = id === null || foot ? undefined : reply;
    const canDelete = isOwn && id !== null && room.source.remove;
    return (
      <MessageRow
        key={key}
        message={message}
        isNamed={row.isNamed}
        isMenuOpen={openMenu === key}
        isHighlighted={highlighted === key}
        isDeleting={id !== null && deleting.includes(id)}
        onMenu={(isOpen) => setOpenMenu(isOpen ? key : null)}
        onSwiped={options.canSwipe === false ? undefined : onReply}
        onReply={onReply}
        onDelete={canDelete ? () => void confirmDeletion(id) : undefined}
        onQuote={quote ? () => showQuoted(quote) : undefined}
        quote={quote && draw(quote, true)}
      >
        {order && <OrderCard order={order} isCertified={options.isCertified ?? false} />}
        {!isOrderAlone &&
          draw(message, false, unsent?.state.status === "waiting" && <UploadCover unsent={unsent} room={room} />)}
        {unsent && (
          <UnsentNote unsent={unsent} room={room} canWrite={!foot} mayBeThere={arrivalOf(unsent, all) !== "unlikely"} />
        )}
      </MessageRow>
    );
  };

  const closeMenu = ({ target }: PointerEvent) => {
    if (!(target instanceof Element && target.closest("[data-menu]"))) setOpenMenu(null);
  };
  return (
    <>
      <div className="relative flex min-h-0 flex-1 flex-col overflow-hidden" onPointerDown={closeMenu}>
        <InvertedList
          ref={list}
          rows={rows}
          keyOf={(row) => row.key}
          head={drawHead()}
          onStartReached={canLoadMore ? loadMore : undefined}
          onEndSeen={setAtEnd}
        >
          {drawRow}
        </InvertedList>
        {options.notice && (
          <div
            className={`absolute inset-x-0 top-0 bg-white px-16 py-8 transition-transform duration-200 ${isAtEnd ? "" : "-translate-y-full"}`}
          >
            {options.notice}
          </div>
        )}
        {!isAtEnd && <EndButton hasNews={seen !== arrived} onPress={() => list.current?.showEnd()} />}
        <Announcements messages={arrived} />
      </div>
      {!foot && about !== null && options.aboveComposer?.(about)}
      {foot ? (
        <div className="relative shrink-0 bg-white px-16 pt-12 pb-[calc(16*var(--u)+var(--safe-bottom))] shadow-bar empty:pt-0 empty:pb-(--safe-bottom) empty:shadow-none">
          {foot}
        </div>
      ) : (
        <ChatComposer
          room={room}
          field={field}
          canSendVideos={options.canSendVideos ?? true}
          isCertified={options.isCertified ?? false}
          onNewProduct={options.onNewProduct}
          onSent={() => list.current?.showEnd()}
        />
      )}
    </>
  );
}

/** Leads to the latest message. The dot says that there are new messages below. */
const EndButton = ({ hasNews, onPress }: { hasNews: boolean; onPress: () => void }) => (
  <button
    type="button"
    aria-label={hasNews ? "Ke pesan terbaru, ada yang baru" : "Ke pesan terbaru"}
    onClick={onPress}
    className="absolute right-16 bottom-16 flex size-40 animate-appear items-center justify-center rounded-full bg-white text-brand shadow-card"
  >
    <DownIcon className="size-20" />
    {hasNews && (
      <span className="absolute top-3 right-3">
        <NewsDot />
      </span>
    )}
  </button>
);

/**
 * Makes screen readers read out new messages. Each message has its own element: it is read out even if it has the same
 * text as the message before.
 */
const Announcements = ({ messages }: { messages: readonly ChatMessage<unknown>[] }) => (
  <div role="status" aria-atomic="false" className="sr-only">
    {messages.map(({ id, sender, kind, text }) => (
      <p key={id}>{`${sender.name}: ${text || (kind === "video" ? "Video" : "Foto")}`}</p>
    ))}
  </div>
);

/** Returns the latest messages that others have written since the room was opened, oldest first. */
function useArrived<R>(messages: readonly ChatMessage<R>[]): readonly ChatMessage<R>[] {
  const foreign = messages.filter(({ isOwn, kind }) => !isOwn && kind !== "marker");
  const newest = foreign[0]?.id ?? 0;
  const [last, setLast] = useState<{ id: number; arrived: readonly ChatMessage<R>[] }>({ id: newest, arrived: none });
  if (newest > last.id) {
    const fresh = foreign.filter(({ id }) => (id ?? 0) > last.id).reverse();
    setLast({ id: newest, arrived: [...last.arrived, ...fresh].slice(-maxAnnounced) });
  }
  return last.arrived;
}

/** The maximum number of new messages that a screen reader reads out at once. There may be many after an absence. */
const maxAnnounced = 5;

/** A line between the messages: a day, a note or a marker. */
const Line = ({ children: text }: { children: string }) => (
  <p className="flex justify-center py-8 text-10">
    <span className="rounded-4 bg-[#eaeaea] px-8 py-4 font-medium text-ink">{text}</span>
  </p>
);
