import { isLoading } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import type { PickedFile } from "@/platform/files";
import { useFormResult } from "@/ui/forms/useFormResult";
import type { DiscussionBloc } from "../../discussion.bloc";
import { type MessageBloc, MessageEvent, refusalIn } from "../../message.bloc";

interface Writing {
  /** The page's own bloc, so that the text outlives the field while the member signs in again. */
  writing: MessageBloc;
  discussion: DiscussionBloc;
  /** The id of the question that the message answers; null for a new question. */
  discussId: number | null;
  /** Called with the id of the question that was answered, and whether the member has typed more text since sending. */
  onSent: (answered: number | null, hasMore: boolean) => void;
}

/** The field for a message in a discussion. */
export function useMessage({ writing, discussion, discussId, onSent }: Writing) {
  const [state, bloc] = useBloc(writing);
  const { message, sending } = state;
  useFormResult(sending, (answered) => onSent(answered, message !== ""));
  return {
    message,
    refusal: refusalIn(state),
    isSending: isLoading(sending),
    field: {
      value: message,
      onChange: (text: string) => void bloc.add(MessageEvent.setMessage({ message: text })),
      maxLines: 5,
    },
    send: (image?: PickedFile) => bloc.add(MessageEvent.writeDiscussion({ discussion, message, discussId, image })),
  };
}
