import { useRef } from "react";
import { isLoading } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import type { PickedFile } from "@/platform/files";
import { useFormEnd } from "@/ui/useFormEnd";
import type { DiscussionBloc } from "../../discussion.bloc";
import { MessageBloc, MessageEvent, refusalIn } from "../../message.bloc";

/** What stands in the field, kept by whoever outlives it. */
export type Draft = readonly [message: string, setMessage: (message: string) => void];

interface Writing {
  draft: Draft;
  discussion: DiscussionBloc;
  /** The question that it answers; null for a new one. */
  discussId: number | null;
  /** Gets the question that was answered, and whether more has been typed since then. */
  onSent: (answered: number | null, hasMore: boolean) => void;
}

/** What a member writes into a discussion. The text stays until the marketplace has published it. */
export function useMessage({ draft: [message, setMessage], discussion, discussId, onSent }: Writing) {
  const [sending, bloc] = useBloc(
    usePageBloc(() => new MessageBloc()),
    (state) => state.sending,
  );
  const refusal = refusalIn(sending);
  const sent = useRef({ text: "", discussId });
  useFormEnd(sending, () => {
    // what has been typed since then is another message
    const { text, discussId: answered } = sent.current;
    const rest = message.startsWith(text) ? message.slice(text.length).trimStart() : message;
    setMessage(rest);
    onSent(answered, rest !== "");
  });
  const change = (text: string) => {
    setMessage(text);
    if (refusal) bloc.add(MessageEvent.resetData());
  };
  const send = (image?: PickedFile) => {
    sent.current = { text: message, discussId };
    bloc.add(MessageEvent.writeDiscussion({ discussion, message, discussId, image }));
  };
  return {
    message,
    refusal,
    isSending: isLoading(sending),
    field: { value: message, onChange: change, maxLines: 5 },
    send,
  };
}
