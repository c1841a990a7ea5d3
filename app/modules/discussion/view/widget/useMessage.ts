import { useState } from "react";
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
  useFormEnd(sending, () => {
    setMessage("");
    onSent();
  });
  const change = (text: string) => {
    setMessage(text);
    if (refusal) bloc.add(MessageEvent.resetData());
  };
  const isSending = isLoading(sending);
  return {
    message,
    refusal,
    isSending,
    field: { value: message, onChange: change, readOnly: isSending, maxLines: 5 },
    send: (image?: PickedFile) =>
      void bloc.add(MessageEvent.writeDiscussion({ discussion, message, discussId, image })),
  };
}
