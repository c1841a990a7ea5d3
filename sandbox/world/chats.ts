import type { Deal, StoreOrder } from "./orders";
import type { Store } from "./stores";
import type { User } from "./users";

/** A message in a chat. */
export interface ChatLine {
  id: number;
  /** Null for messages from the marketplace's staff. */
  from: User | null;
  type: string;
  text: string;
  at: number;
  /** The path of the message's picture or video. `thumbnail` is the preview picture of a video. */
  media?: string;
  thumbnail?: string;
  answers?: ChatLine;
  /** The order that the message is about. */
  deal?: Deal;
  /** The id of the product that the message is about. */
  product?: number;
  /** The content of a card in the chat with the staff, such as a price offer. */
  card?: Readonly<Record<string, unknown>>;
  /** The message broke the rules, and the app hides it. */
  isCensored?: boolean;
}

export interface Chat {
  id: number;
  /** The messages, oldest first. */
  lines: ChatLine[];
  /** The members who have accepted the chat's rules. */
  agreed: Set<User>;
  /** The id of the last message that each side has seen. The staff has the key null. */
  seen: Map<User | null, number>;
}

/** The chats about orders, with certified stores and with the staff. Each is created when it is first needed. */
export class Chats {
  readonly #rooms = new Map<string, Chat>();
  #lastLine = 0;

  /** The chat of a buyer and a seller about one store's part of an order. */
  order = ({ id }: StoreOrder) => this.#room(`order/${id}`);
  /** The chat of a member and a certified store. */
  store = (user: User, { id }: Store) => this.#room(`store/${user.id}/${id}`);
  /** The chat of a seller and the marketplace's staff. */
  staff = ({ id }: Store) => this.#room(`staff/${id}`);

  #room(name: string): Chat {
    const chat = this.#rooms.get(name) ?? { id: this.#rooms.size + 1, lines: [], agreed: new Set(), seen: new Map() };
    this.#rooms.set(name, chat);
    return chat;
  }

  say(chat: Chat, line: Omit<ChatLine, "id" | "at" | "type"> & Partial<ChatLine>): ChatLine {
    const said = { type: "text", at: Date.now(), ...line, id: ++this.#lastLine };
    chat.lines.push(said);
    chat.seen.set(line.from, said.id);
    return said;
  }

  /** Returns how many messages from others the reader hasn't seen. */
  unread({ lines, seen }: Chat, reader: User | null): number {
    const last = seen.get(reader) ?? 0;
    return lines.filter(({ id, from }) => id > last && from !== reader).length;
  }
}
