import { useRef } from "react";
import { isLoading } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import type { PickedFile } from "@/platform/files";
import { useFormResult } from "@/ui/forms/useFormResult";
import type { DiscussionBloc } from "../../discussion.bloc";
import { MessageBloc, MessageEvent, refusalIn } from "../../message.bloc";

/**
 * The text in the field, and its setter. The page keeps both, so the text outlives the field while the member signs in
 * again.
 */
export type Draft = readonly [message: string, setMessage: (message: string) => void];

interface Writing {
  draft: Draft;
  discussion: DiscussionBloc;
  /** The id of the question that the message answers; null for a new question. */
  discussId: number | null;
  /** Called with the id of the question that was answered, and whether the member has typed more text since sending. */
  onSent: (answered: number | null, hasMore: boolean) => void;
}

/** The field for a message in a discussion. The text stays in the field until the marketplace has published it. */
export function useMessage({ draft: [message, setMessage], discussion, discussId, onSent }: Writing) {
  const [sending, bloc] = useBloc(
    usePageBloc(() => new MessageBloc()),
    (state) => state.sending,
  );
  const refusal = refusalIn(sending);
  const sent = useRef({ text: "", discussId });
  useFormResult(sending, () => {
    // text typed since sending belongs to the next message
    const { text, discussId: answered } = sent.current;
    const rest = message.startsWith(text) ? message.slice(text.length).trimStart() : message;
    setMessage(rest);
    onSent(answered, rest !== "");
  });
  const change = (text: string) => {
    setMessage(text);
    // after an emptied field, the same words are a new message, even if the last attempt got no response
    if (refusal || (!text && !isLoading(sending))) bloc.add(MessageEvent.resetData());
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
