/*
 * Holds the acceptance of the rules for one order's chat. The event posts the acceptance for
 * `orderId`, and `loadAnew` tracks the request in the state's single field, `accepting`.
 */
import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { type Loaded, loadAnew } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { acceptOpenChat } from "./sellerChat.service";

export const ChatRulesEvent = events<{ acceptOpenChat: void }>("ChatRulesEvent");

/**
 * Null before the first attempt. A loaded value can only be `true`, since `acceptOpenChat` returns
 * nothing else and throws on failure.
 */
export const ChatRulesState = record("ChatRulesState", { accepting: value<Loaded<true> | null>(null) });
export type ChatRulesState = RecordOf<typeof ChatRulesState>;

/** Accepts the rules of the chat about one order. */
export class ChatRulesBloc extends Bloc<EventOf<typeof ChatRulesEvent>, ChatRulesState> {
  protected readonly handlers = this.define({
    acceptOpenChat: droppable((_, work) => loadAnew(this, "accepting", acceptOpenChat(this.orderId), work)),
  });

  constructor(private readonly orderId: number) {
    super(ChatRulesState());
  }
}
