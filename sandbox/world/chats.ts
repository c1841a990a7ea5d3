import type { Deal, StoreOrder } from "./orders";
import type { Store } from "./stores";
import type { User } from "./users";

/** Something that was said. */
export interface ChatLine {
  id: number;
  /** Nobody when the marketplace's staff speaks. */
  from: User | null;
  type: string;
  text: string;
  at: number;
  /** Where its picture or video lies, and the still picture of a video. */
  media?: string;
  thumbnail?: string;
  answers?: ChatLine;
  /** The order that it is about. */
  deal?: Deal;
  /** The product that it is about, by its number. */
  product?: number;
  /** What stands on a card of the staff. */
  card?: Readonly<Record<string, unknown>>;
  /** Broke the rules, so nobody sees it. */
  isCensored?: boolean;
}

export interface Chat {
  id: number;
  /** Oldest first. */
  lines: ChatLine[];
  /** Who has accepted the rules. */
  agreed: Set<User>;
  /** The last line that each side has seen; the staff has no user. */
  seen: Map<User | null, number>;
}

/** All talks. Each begins when somebody first looks. */
export class Chats {
  readonly #rooms = new Map<string, Chat>();
  #lastLine = 0;

  /** Of a buyer and a seller, about one store's part of an order. */
  order = ({ id }: StoreOrder) => this.#room(`order/${id}`);
  /** Of a member and a certified store. */
  store = (user: User, { id }: Store) => this.#room(`store/${user.id}/${id}`);
  /** Of a seller and the marketplace's staff. */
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

  /** How many lines of others somebody has not seen. */
  unread({ lines, seen }: Chat, reader: User | null): number {
    const last = seen.get(reader) ?? 0;
    return lines.filter(({ id, from }) => id > last && from !== reader).length;
  }
}
