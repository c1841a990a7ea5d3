/*
 * Shows a working chat room in the gallery without a server: its source answers with four fixed
 * messages, and refuses to send.
 */
import { UserFacingError } from "@/core/api";
import { Piece } from "@/ui/gallery/GalleryPage";
import { ChatRoom } from "./ChatRoom";
import { type ChatSource, chatMessage } from "./chatMessage";
import { ChatRooms, useChatRoom } from "./chatRooms";

const seller = { key: 2, name: "Bagas", picture: null, role: "Penjual", replyName: "Seller", copyName: "Bagas" };
const question = chatMessage<null>({ id: 1, text: "Masih ada, kak?", isOwn: true, isRead: true });
/**
 * Written oldest first, with ids that rise: an own message, an answer with quote and link, a
 * censored text and a marker.
 */
const messages = [
  question,
  chatMessage<null>({ id: 2, text: "Masih. Cek https://velunda.test ya.", sender: seller, quote: question }),
  chatMessage<null>({ id: 3, text: "Rahasia", isCensored: true, sender: seller }),
  chatMessage<null>({ id: 4, kind: "marker", text: "Percakapan Berakhir" }),
];

/** A chat with only what every `ChatSource` must have. */
const example: ChatSource<null, null> = {
  name: "example",
  news: { about: "orderChat" },
  // Pages must be newest first. This is also the last page, so the room asks for no older ones.
  getMessages: async () => ({ items: messages.toReversed(), isLast: true, about: null }),
  send: async () => {
    throw new UserFacingError("Ini hanya contoh.");
  },
};
/**
 * Created outside the component, so that each render uses the same rooms.
 */
const examples = new ChatRooms<null, null>();

export default function Chats() {
  const room = useChatRoom(examples, example);
  return (
    <Piece name="ChatRoom">
      <div className="flex h-480 flex-col border border-line">
        <ChatRoom of={room} />
      </div>
    </Piece>
  );
}
