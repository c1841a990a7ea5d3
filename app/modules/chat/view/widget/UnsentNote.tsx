import { isRefusal, messageOf, needsSignIn, UnknownOutcomeError, UserFacingError } from "@/core/api";
import { isAbortError } from "@/platform/http";
import { Spinner } from "@/ui/buttons/Button";
import { TextLink } from "@/ui/buttons/TextLink";
import type { UnsentMessage } from "../../chatMessage";
import { type ChatRoomBloc, ChatRoomEvent } from "../../chatRoom.bloc";

interface UnsentProps {
  unsent: UnsentMessage;
  room: Pick<ChatRoomBloc<unknown, unknown>, "add">;
}

interface UnsentNoteProps extends UnsentProps {
  canWrite: boolean;
  /** Whether the chat shows a message that may be the server's copy of this message. */
  mayBeThere: boolean;
}

/** Shows that a text is being sent. Under a failed message, shows the reason and what the member can do. */
export function UnsentNote({ unsent: { key, message, state }, room, canWrite, mayBeThere }: UnsentNoteProps) {
  if (state.status === "waiting" && message.kind === "text") return <p className="text-10 text-grey">Mengirim …</p>;
  if (state.status !== "failed") return null;
  const { reason } = state;
  const isStopped = isAbortError(reason) || needsSignIn(reason);
  const canSend = canWrite && !(reason instanceof UserFacingError);
  const mustChange = isRefusal(reason) && message.kind === "text";
  const unsentWords = reason instanceof UnknownOutcomeError || isStopped ? "Pesan belum terkirim." : messageOf(reason);
  // the reason of a refusal says what the member has to change
  const isUncertain = mayBeThere && !isRefusal(reason);
  const words = isUncertain ? "Mungkin sudah terkirim. Cek dulu sebelum kirim lagi ya." : unsentWords;
  return (
    <div role="alert" className="flex max-w-[calc(250*var(--u))] flex-col items-end gap-4 text-right text-10">
      <span className="text-danger leading-135">{words}</span>
      <span className="flex gap-16 text-brand">
        {canSend && (
          <TextLink
            standalone
            onPress={() => room.add(mustChange ? ChatRoomEvent.edit({ key }) : ChatRoomEvent.retry({ key }))}
          >
            {mustChange ? "Edit" : "Kirim Lagi"}
          </TextLink>
        )}
        <TextLink standalone onPress={() => room.add(ChatRoomEvent.giveUp({ key }))}>
          Hapus
        </TextLink>
      </span>
    </div>
  );
}

/** Shown over a picture or video that is being sent: the current step, and a button to stop. */
export function UploadCover({ unsent: { key, state, progress }, room }: UnsentProps) {
  if (state.status !== "waiting") return null;
  return (
    <div className="absolute inset-0 flex flex-col items-center justify-center gap-8 bg-black/50 text-10 text-white">
      <Spinner label="Sedang mengirim" />
      <span role="status">{progress === null ? "Mengirim …" : `Menyiapkan video ${Math.round(progress * 100)}%`}</span>
      <TextLink standalone onPress={() => room.add(ChatRoomEvent.giveUp({ key }))}>
        Batal
      </TextLink>
    </div>
  );
}
