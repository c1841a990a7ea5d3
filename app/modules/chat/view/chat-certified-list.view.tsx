/*
 * Lists the store chats page by page, below a search field and with pull to refresh. The data
 * lives in ChatListBloc: searching, refreshing, renewing and loading more each add an event, and
 * the list is drawn from the certifiedChatList in its state. The choice between the two empty
 * states depends on the query stored with that list, not on the text in the field. Tapping a row
 * opens the chat with that store.
 */
import { useState } from "react";
import { nowDateTime } from "@/core/clock";
import { pushNamedRoute } from "@/core/navigator";
import { settings } from "@/core/settings";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { CountBadge } from "@/ui/content/CountBadge";
import { SearchField } from "@/ui/fields/SearchField";
import { formatDate } from "@/ui/format/dates";
import { PagedListView } from "@/ui/lists/PagedListView";
import { EmptyState } from "@/ui/loading/EmptyState";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { ChatListBloc, ChatListEvent } from "../chatList.bloc";
import type { SellerChatItemModel } from "../sellerChat.model";

/** The certified stores that the member has chatted with. */
export default function StoreChatListPage() {
  const [list, bloc] = useBloc(
    usePageBloc(() => new ChatListBloc()),
    (state) => state.certifiedChatList,
  );
  // Holds only what the field displays, so a keystroke shows without waiting for the bloc. The
  // search that the list belongs to is in list.query.
  const [words, setWords] = useState("");
  const refresh = () => bloc.add(ChatListEvent.refresh());
  // Renewal has an event of its own, apart from the refresh of a pull, so the bloc can handle the
  // two differently.
  useRenewal(() => bloc.add(ChatListEvent.renew()), { about: "storeChat" });
  // Updates the field and the bloc together. The flag tells the bloc whether the text comes from a
  // keystroke or from submitting or clearing: typing "ab" and submitting it adds "a" and "ab" with
  // isTyping true, then "ab" with false.
  const look = (search: string, isTyping: boolean) => {
    setWords(search);
    bloc.add(ChatListEvent.getCertifiedSellerChatList({ search, isTyping }));
  };
  return (
    <>
      <AppTopBar title="Obrolan" />
      <div className="shrink-0 px-16 py-8">
        <SearchField
          value={words}
          hint="Cari Toko"
          onChange={(text) => look(text, true)}
          onSubmit={(text) => look(text, false)}
          onClear={() => look("", false)}
        />
      </div>
      <PullToRefresh onRefresh={refresh}>
        <PagedListView
          of={list}
          keyOf={({ store }) => store?.id}
          refresh={refresh}
          loadMore={() => bloc.add(ChatListEvent.loadMore())}
          skeleton={(count) => <Skeleton preset="rows" count={count * 2} picture="size-40 rounded-full" />}
          empty={
            list.query?.search ? (
              <EmptyState title="Toko Tidak Ditemukan" message="Coba cari dengan nama lain ya." bottomSpace />
            ) : (
              <EmptyState
                picture="image/empty_chat.svg"
                title="Belum Ada Chat Masuk"
                message="Saat ini belum ada pesan. Coba cek kembali nanti ya!"
                bottomSpace
              />
            )
          }
        >
          {(item) => <StoreChatListItem item={item} />}
        </PagedListView>
      </PullToRefresh>
    </>
  );
}

/**
 * The preview, the time and the unread badge all depend on latestMessage, so a chat without one
 * shows just the picture and name, whatever its unreadCount. An image shows as "[media]" even if
 * it has text, and so does a message of another type whose text is empty.
 */
function StoreChatListItem({ item: { store, unreadCount, latestMessage } }: { item: SellerChatItemModel }) {
  // The route needs a store id, so a tap does nothing when the store or its id is missing.
  const open = () => void (store?.id && pushNamedRoute("chat-certified-seller", { store_id: store.id }));
  return (
    <button
      type="button"
      onClick={open}
      className="mx-16 flex w-[calc(100%-32*var(--u))] items-center gap-12 border-black/10 border-b py-12 text-left active:bg-surface"
    >
      <NetworkAvatar url={storePicture(store?.profilePicturePath)} size={40} />
      <span className="flex min-w-0 flex-1 flex-col gap-2">
        <span className="truncate font-medium text-14">{store?.name}</span>
        {latestMessage && (
          <span className="truncate text-12 text-grey-mid">
            {latestMessage.type === "image" ? "[media]" : latestMessage.message || "[media]"}
          </span>
        )}
      </span>
      {latestMessage && (
        <span className="flex shrink-0 flex-col items-end gap-4 text-10 text-grey-mid">
          {latestMessage.createdAt && timeOf(latestMessage.createdAt)}
          <CountBadge count={unreadCount} />
        </span>
      )}
    </button>
  );
}

/** In this list, the paths of the pictures are relative to the API's own URL. */
const storePicture = (path: string | null | undefined) => path && `${settings.apiUrl}/${path.replace(/^\//, "")}`;

/**
 * Compares the "iso" texts of both dates: if they are equal, the row shows the time, otherwise the
 * day and month. The current date is read on each call, so a row changes its format only when it
 * is drawn again.
 */
const timeOf = (date: Date) =>
  formatDate(date, formatDate(date, "iso") === formatDate(nowDateTime(), "iso") ? "time" : "dayMonth");
