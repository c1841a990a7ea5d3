import { useEffect, useEffectEvent, useState } from "react";
import { onBlocsDiscarded } from "@/core/blocs";
import { showSnackBar } from "@/ui/popups/snackBar";
import type { ChatSource, UnsentMessage } from "./chatMessage";
import { ChatRoomBloc, ChatRoomEvent } from "./chatRoom.bloc";

/**
 * The rooms of one kind of chat. Each room has its own bloc, bound to its name, so nothing that is typed, sent or
 * attached can reach another room. The bloc lives as long as a page shows the room, or a message is being sent or has
 * failed. To open a room:
 *
 *     const storeChats = new ChatRooms<SellerChatModel, ChatStoreModel | null>();
 *     const room = useChatRoom(storeChats, storeChat(storeId)); // <ChatRoom of={room} … />
 */
export class ChatRooms<R, A> {
  readonly #rooms = new Map<string, Room<R, A>>();

  constructor() {
    // after a logout, or when another member signs in, the old rooms are closed
    onBlocsDiscarded((ends) => {
      if (ends.includes("member")) for (const room of this.#rooms.values()) this.#close(room);
    });
  }

  find(source: ChatSource<R, A>): Room<R, A> {
    const room = this.#rooms.get(source.name) ?? { bloc: new ChatRoomBloc(source), pages: 0 };
    this.#rooms.set(source.name, room);
    return room;
  }

  /** Registers a page that shows the room. Returns the function to call when the page closes. */
  enter(room: Room<R, A>): () => void {
    room.pages += 1;
    return () => {
      room.pages -= 1;
      if (!room.pages) room.bloc.add(ChatRoomEvent.left());
      this.#closeUnlessNeeded(room);
    };
  }

  #closeUnlessNeeded(room: Room<R, A>) {
    if (room.pages) return;
    if (!room.bloc.isNeeded) return this.#close(room);
    const stop = room.bloc.listen((last, next) => {
      if (!room.pages && countFailed(next) > countFailed(last)) {
        showSnackBar("Pesanmu belum terkirim. Buka chatnya, lalu kirim lagi ya.", { kind: "error" });
      }
      if (!room.pages && room.bloc.isNeeded) return;
      stop();
      this.#closeUnlessNeeded(room);
    });
  }

  #close(room: Room<R, A>) {
    const { name } = room.bloc.source;
    if (this.#rooms.get(name) === room) this.#rooms.delete(name);
    room.bloc.close();
  }
}

const countFailed = ({ unsent }: { readonly unsent: readonly UnsentMessage[] }) =>
  unsent.filter(({ state }) => state.status === "failed").length;

interface Room<R, A> {
  readonly bloc: ChatRoomBloc<R, A>;
  /** The number of pages that show the room. */
  pages: number;
}

export function useChatRoom<R, A>(rooms: ChatRooms<R, A>, source: ChatSource<R, A>): ChatRoomBloc<R, A> {
  const [room, setRoom] = useState(() => rooms.find(source));
  useEffect(() => rooms.enter(room), [rooms, room]);
  // opens the room with the new source of this render, because the old source may hold data of the previous member
  const begin = useEffectEvent(() => setRoom(rooms.find(source)));
  useEffect(() => onBlocsDiscarded((ends) => ends.includes("member") && begin()), []);
  return room.bloc;
}
