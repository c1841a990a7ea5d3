import { useEffect, useState } from "react";
import { onBlocsDiscarded } from "@/core/blocs";
import type { ChatSource } from "./chatMessage";
import { ChatRoomBloc } from "./chatRoom.bloc";

/**
 * The open rooms of one kind of chat. Each has a bloc of its own, bound to its name, so nothing that is typed, sent or
 * attached can reach another. It lives as long as a page shows it or a message is on its way:
 *
 *     const storeChats = new ChatRooms<SellerChatModel, StoreChat>();
 *     const room = useChatRoom(storeChats, storeChat(storeId)); // <ChatRoom of={room} … />
 */
export class ChatRooms<R, A> {
  readonly #rooms = new Map<string, Room<R, A>>();

  find(source: ChatSource<R, A>): Room<R, A> {
    const room = this.#rooms.get(source.name) ?? { bloc: new ChatRoomBloc(source), pages: 0 };
    this.#rooms.set(source.name, room);
    return room;
  }

  /** Gives the way out. */
  enter(room: Room<R, A>): () => void {
    room.pages += 1;
    return () => {
      room.pages -= 1;
      if (this.#closeIfDone(room)) return;
      const stop = room.bloc.listen(() => this.#closeIfDone(room) && stop());
    };
  }

  close({ bloc }: Room<R, A>) {
    if (this.#rooms.get(bloc.source.name)?.bloc === bloc) this.#rooms.delete(bloc.source.name);
    bloc.close();
  }

  #closeIfDone(room: Room<R, A>): boolean {
    if (room.pages || room.bloc.isBusy) return false;
    this.close(room);
    return true;
  }
}

interface Room<R, A> {
  readonly bloc: ChatRoomBloc<R, A>;
  /** How many show it. */
  pages: number;
}

export function useChatRoom<R, A>(rooms: ChatRooms<R, A>, source: ChatSource<R, A>): ChatRoomBloc<R, A> {
  const [room, setRoom] = useState(() => rooms.find(source));
  useEffect(() => rooms.enter(room), [rooms, room]);
  useEffect(
    () =>
      // somebody else's rooms are gone with him
      onBlocsDiscarded((ends) => {
        if (!ends.includes("member")) return;
        rooms.close(room);
        setRoom(rooms.find(room.bloc.source));
      }),
    [rooms, room],
  );
  return room.bloc;
}
