import { memberStore } from "@/core/member";
import { dateTime, int, list, type RecordOf, record, text } from "@/core/record";

const KeptMessage = record("KeptMessage", {
  key: text({ required: true }),
  text: text({ required: true }),
  sentAt: dateTime({ required: true }),
  sentAfter: int(),
});

/** What a member has typed in a room, and the texts that have not reached the server. */
const KeptChat = record("KeptChat", { message: text({ or: "" }), unsent: list(KeptMessage, { or: [] }) });
type KeptChat = RecordOf<typeof KeptChat>;

/** It waits on the phone for him alone, also when the app ends. */
export async function readKeptChat(room: string): Promise<KeptChat> {
  try {
    return KeptChat.fromJson(await memberStore.read(nameOf(room)));
  } catch {
    return KeptChat();
  }
}

/** Forgets the room when there is nothing to keep. */
export function keepChat(room: string, message: string, unsent: readonly UnsentText[]): Promise<void> {
  if (!message && !unsent.length) return memberStore.remove(nameOf(room));
  return memberStore.write(nameOf(room), KeptChat({ message, unsent: unsent.map(KeptMessage) }).toJSON());
}
type UnsentText = Pick<RecordOf<typeof KeptMessage>, "key" | "text" | "sentAt" | "sentAfter">;

const nameOf = (room: string) => `chat/${room}`;
