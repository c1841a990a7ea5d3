import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { onNews } from "@/core/news";
import { type RecordOf, record, value } from "@/core/record";
import type { IndexAdminChatModel } from "./adminChat.model";
import { getIndexAdminChats } from "./adminChat.service";

export const AdminChatEvent = events<{ started: void }>("AdminChatEvent");

export const AdminChatState = record("AdminChatState", {
  initialAdminChat: value<Loaded<IndexAdminChatModel>>(waiting),
});
export type AdminChatState = RecordOf<typeof AdminChatState>;

/** The preview of a seller's chat with the staff: the latest message, and how many are unread. */
export class AdminChatBloc extends Bloc<EventOf<typeof AdminChatEvent>, AdminChatState> {
  protected readonly handlers = this.define({
    started: latest((_, work) => load(this, "initialAdminChat", getIndexAdminChats(work.signal), work)),
  });

  readonly #stopListening = onNews(({ about }) => about === "staffChat" && void this.add(AdminChatEvent.started()));

  constructor() {
    super(AdminChatState());
    this.add(AdminChatEvent.started());
  }
  override close() {
    this.#stopListening();
    super.close();
  }
}

/** Returns the text for the preview, even if there is no message, or if the latest message has no text. */
export function latestLine({ lastMessage: [latest] }: IndexAdminChatModel): string {
  if (!latest || latest.message === null) return "Gak ada pesan baru nih";
  return latest.message || "Butuh tanggapan dari kamu.";
}
