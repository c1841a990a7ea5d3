import { ApiError, needsSignIn } from "@/core/api";
import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import { IdempotentSender } from "@/core/idempotentSender";
import { failureOf, isLoading, type Loaded, valueIn } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { sessionSignal } from "@/core/session";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { submit } from "@/ui/forms/submit";
import { showSnackBar } from "@/ui/popups/snackBar";
import { type DiscussionBloc, DiscussionEvent } from "./discussion.bloc";
import type { DiscussionModel } from "./discussion.model";
import { fetchDiscussions, type Message, postDiscussion } from "./discussion.service";

export const MessageEvent = events<{
  /** Sets the text in the field. */
  setMessage: { message: string };
  /** `discussion` is the bloc of the open page, which then shows the message. */
  writeDiscussion: Message & { discussion: DiscussionBloc };
}>("MessageEvent");

export const MessageState = record("MessageState", {
  /** The text in the field. It stays there until the marketplace has published it. */
  message: value(""),
  /** The value is the id of the question that was answered; null for a new question. */
  sending: value<Loaded<number | null> | null>(null),
});
export type MessageState = RecordOf<typeof MessageState>;

/**
 * A message that a member writes in a discussion. A double tap sends it only once. It counts as sent after the
 * discussion has been reloaded, or the reload has failed.
 */
export class MessageBloc extends Bloc<EventOf<typeof MessageEvent>, MessageState> {
  /** After an expired session, the field keeps its text, and an attempt without a response is not posted again. */
  static override readonly lifetime = "member";

  #sender = new IdempotentSender<string>();

  protected readonly handlers = this.define({
    setMessage: ({ message }, { emit }) => {
      const { sending } = this.state;
      // A refusal concerns only the refused text. After an emptied field, the same words are a new message, even if the
      // last attempt got no response
      const isNew = refusalIn(this.state) !== null || (!message && !isLoading(sending));
      if (isNew) this.#sender = new IdempotentSender();
      emit(MessageState({ message, sending: isNew ? null : sending }));
    },
    writeDiscussion: droppable(({ discussion, ...message }, work) => {
      const { productId, state } = discussion;
      const before = valueIn(state.discussed)?.discussions;
      const isThere = async () => {
        if (!before) return undefined;
        const known = new Set(threadOf(before, message).map(({ id }) => id));
        const now = threadOf(await fetchDiscussions(productId, sessionSignal()), message);
        const isSame = ({ description }: DiscussionModel) => description?.trim() === message.message.trim();
        const isSent = now.some((one) => !known.has(one.id) && isOwn(one) && isSame(one));
        return isSent ? "" : undefined;
      };
      const request = this.#sender.send(() => postDiscussion(productId, message), isThere, message);
      const sent = request.catch((error) => {
        // while the page is open, it shows the refusal below the field, and not as a general error message
        const refusal = refusalOf(error);
        if (refusal && !work.signal.aborted) refusal.isShown = true;
        throw error;
      });
      const shown = sent.then(async () => {
        await showIn(discussion);
        // text typed in the meantime belongs to the next message
        const { message: typed } = this.state;
        const rest = typed.startsWith(message.message) ? typed.slice(message.message.length).trimStart() : typed;
        work.emit(this.state.copyWith({ message: rest }));
        return message.discussId;
      });
      return submit(this, "sending", shown, work);
    }),
  });

  constructor() {
    super(MessageState());
  }
}

/**
 * Reloads the discussion. If that fails, tells the member that the message was sent: otherwise, they might write it
 * again.
 */
async function showIn(discussion: DiscussionBloc) {
  await discussion.add(DiscussionEvent.getDiscussionData());
  if (!failureOf(discussion.state.discussed)) return;
  const action = { label: "Coba Lagi", onPress: () => void showIn(discussion) };
  showSnackBar("Pesanmu sudah terkirim, tapi belum bisa ditampilkan.", { action });
}

/** Returns the error if the marketplace refused to publish a message, and said so by an error code. */
export const refusalIn = ({ sending }: MessageState) => refusalOf(failureOf(sending)?.reason);
const refusalOf = (error: unknown) =>
  error instanceof ApiError && error.errorCode && !needsSignIn(error) ? error : null;

/** Returns the messages among which a new message will appear: the answers to the same question, or all questions. */
const threadOf = (discussions: readonly DiscussionModel[], { discussId }: Message) =>
  discussId === null ? discussions : (discussions.find(({ id }) => id === discussId)?.child ?? []);

const isOwn = ({ senderId }: DiscussionModel) => senderId === valueIn(read(ProfileBloc).state.user)?.id;
