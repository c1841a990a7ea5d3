import { useRef, useState } from "react";
import { isLoading } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import type { PickedFile } from "@/platform/files";
import { useFormEnd } from "@/ui/useFormEnd";
import type { DiscussionBloc } from "../../discussion.bloc";
import { MessageBloc, MessageEvent, refusalIn } from "../../message.bloc";

interface Draft {
  discussion: DiscussionBloc;
  /** The question that it answers; null for a new one. */
  discussId: number | null;
  onSent: () => void;
}

/** What a member writes into a discussion. The text stays until the marketplace has published it. */
export function useMessage({ discussion, discussId, onSent }: Draft) {
  const [sending, bloc] = useBloc(
    usePageBloc(() => new MessageBloc()),
    (state) => state.sending,
  );
  const [message, setMessage] = useState("");
  const refusal = refusalIn(sending);
  const sent = useRef("");
  useFormEnd(sending, () => {
    // what has been typed since then is another message
    setMessage((text) => (text.startsWith(sent.current) ? text.slice(sent.current.length).trimStart() : text));
    onSent();
  });
  const change = (text: string) => {
    setMessage(text);
    if (refusal) bloc.add(MessageEvent.resetData());
  };
  const send = (image?: PickedFile) => {
    sent.current = message;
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
