/*
 * Runs a real ChatRoomBloc against a small server in memory, and checks that messages are neither
 * lost nor doubled when responses fail, come late or arrive out of order. A test opens a room,
 * scripts the next answers of `server.send` or `getMessages`, adds events, waits, and compares the
 * room's state with the server's list. Kept drafts and unsent messages live in one map that the
 * rooms of a test share, so opening a second room imitates a restart of the app. The hook before
 * each test ends old work before it empties that map. The mocked media service and failure popup
 * let tests steer the compression of videos and observe errors.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { ApiError, ApiResponse, messageOf, UnknownOutcomeError } from "@/core/api";
import { valueIn } from "@/core/loaded";
import { session } from "@/core/session";
import { fileFromBlob } from "@/platform/files";
import { prepareVideo } from "@/services/media";
import { showFailure } from "@/ui/popups/showFailure";
import { type ChatMessage, type ChatSource, chatMessage, type SendChatModel } from "./chatMessage";
import { InvoiceHasStoreModel } from "./chatOrder.model";
import { ChatRoomBloc, ChatRoomEvent } from "./chatRoom.bloc";
import { chatRows } from "./chatRows";
import { ChatKeeper } from "./keptChat";
import { arrivalOf } from "./serverCopies";

vi.mock("@/services/media");
vi.mock("@/ui/popups/showFailure");
/**
 * Vitest moves `vi.mock` above the imports, so the mock's factory can use only variables that are
 * hoisted with it. This applies to `profile` too.
 */
const kept = vi.hoisted(() => new Map<string, unknown>());
const profile = vi.hoisted(() => ({ isThere: true }));
vi.mock("@/core/member", () => ({
  memberId: async () => (profile.isThere ? 1 : null),
  memberStore: {
    // Without a profile, reading finds nothing although the map still holds the data. Writing has
    // no such condition, so a room that writes before it could read would replace what an earlier
    // room has kept.
    read: async (name: string) => (profile.isThere ? kept.get(name) : undefined),
    // The clone freezes the value at the time of writing. Without it, later changes to an object
    // in the room would also show up in the kept data, and a restart would seem to restore more
    // than was written.
    write: async (name: string, value: unknown) => void kept.set(name, structuredClone(value)),
    remove: async (name: string) => void kept.delete(name),
  },
}));

const said = (id: number, text: string, isOwn = false) => chatMessage<never>({ id, text, isOwn });

/** Opens a room whose server keeps what it receives, unless a test says otherwise. */
function openRoom(
  first: readonly ChatMessage<never>[] = [said(1, "Halo")],
  pageSize = Number.POSITIVE_INFINITY,
  about: Partial<ChatSource<never, null>> = {},
) {
  // The server lists its newest message first, so index 0 is the newest and `pop()` deletes the
  // oldest. The list is a copy: a second room opened with `first.server.messages` doesn't change
  // the first server's list.
  const server = { messages: [...first], send: vi.fn<(message: SendChatModel) => unknown>() };
  const keep = ({ type, message, media }: SendChatModel) => {
    // The new id is one above the newest message, and 1 in an empty chat. After "Halo" with id 1,
    // the next message gets 2. Media without a text are listed under their file name, so that
    // tests can tell pictures apart.
    const id = (server.messages[0]?.id ?? 0) + 1;
    server.messages.unshift({ ...said(id, message || (media?.name ?? ""), true), kind: type });
  };
  server.send.mockImplementation(keep);
  /** The server receives the message, but the response is lost, and so is the response to the next reload. */
  const keepUnseen = (message: SendChatModel) => {
    // Storing comes first, then the next load is made to fail, then the send itself. The room
    // therefore learns neither from the response nor from its first look at the list that the
    // message is there.
    keep(message);
    vi.spyOn(source, "getMessages").mockRejectedValueOnce(lost());
    throw lost();
  };
  const source: ChatSource<never, null> = {
    name: "test",
    news: { about: "orderChat" },
    getMessages: async (page) => {
      // With a page size of 50, page 2 covers the indexes 50 to 99. With the infinite default, the
      // start of page 1 is 0 * Infinity, which is NaN; `slice` treats that as 0 and returns the
      // whole list, and `isLast` is true.
      const items = server.messages.slice((page - 1) * pageSize, page * pageSize);
      return { items, isLast: page * pageSize >= server.messages.length, about: null };
    },
    send: (message, signal) =>
      new Promise((done, fail) => {
        // An abort rejects the request at once, even if `server.send` never answers. What the
        // server has already stored stays there, as with a real request that is cut off too late.
        signal.addEventListener("abort", () => fail(signal.reason));
        // Calling `server.send` inside `then` turns an error that it throws into a rejection, so
        // scripted answers may throw or return a promise alike.
        Promise.resolve(message).then(server.send).then(done, fail);
      }),
    ...about,
  };
  const room = new ChatRoomBloc(source);
  const texts = () => {
    const { messages } = room.state;
    // Reversed, so that expectations read like the chat, from the oldest to the newest message.
    // Before the first successful load the result is empty.
    return messages.status === "there" ? messages.value.map(({ text }) => text).reverse() : [];
  };
  /** What the room shows: the kind of each message, and whether it is unsent. */
  const rows = () => {
    const { messages, unsent, firstUnread } = room.state;
    // Goes through `chatRows`, because a message can be in the server's list and in `unsent` at
    // the same time. `texts` and `unsent` look at one list each and can't show whether the two are
    // merged correctly.
    return chatRows({ messages: valueIn(messages) ?? [], unsent, firstUnread }).flatMap((row) =>
      row.kind === "message" ? [`${row.message.kind}${row.unsent ? " …" : ""}`] : [],
    );
  };
  const unsent = () => room.state.unsent.map(({ message, state }) => `${message.text}: ${state.status}`);
  /** The failed messages, and whether the room says that they may have arrived. */
  const failed = () => {
    const all = valueIn(room.state.messages) ?? [];
    return room.state.unsent
      .filter(({ state }) => state.status === "failed")
      .map((one) => ({ ...one, mayBeThere: arrivalOf(one, all) !== "unlikely" }));
  };
  /** Sends failed messages again. Like a careful member, removes those that may have arrived and stand in the chat. */
  const clearUp = async () => {
    // `failed()` returns a fresh array, so the loop keeps its list while the events change
    // `unsent`. `texts()` in the next line is read anew for each message.
    for (const { key, message, media, mayBeThere } of failed()) {
      const isThere = mayBeThere && texts().includes(message.text || (media?.name ?? ""));
      room.add(isThere ? ChatRoomEvent.giveUp({ key }) : ChatRoomEvent.retry({ key }));
    }
    await settled();
  };
  return { room, server, keep, keepUnseen, texts, rows, unsent, failed, clearUp };
}
/**
 * Five milliseconds let promise chains and answers without a timer finish. Loads delayed by
 * `slowDown` take 20 milliseconds, so they are still running when this returns, and several tests
 * depend on that gap.
 */
const settled = () => new Promise((done) => setTimeout(done, 5));
const refused = () => new ApiError(new ApiResponse(422, '{"message":"Kasar"}'));

type Opened = ReturnType<typeof openRoom>;
const never = () => new Promise(() => {});
const picture = (name: string) => ({ type: "image", message: name }) as SendChatModel;
const photo = (name: string) => ChatRoomEvent.sendMedia({ kind: "image", file: fileFromBlob(new Blob(), name) });

/**
 * The delay comes before the read, so the answer shows the server's list as it is 20 milliseconds
 * after the request, not as it was when the room asked.
 */
function slowDown(source: ChatSource<never, null>) {
  const { getMessages } = source;
  source.getMessages = async (...asked) => {
    await new Promise((done) => setTimeout(done, 20));
    return getMessages(...asked);
  };
}

beforeEach(async () => {
  // a new session stops messages that the previous test is still sending
  await session.begin("token");
  // Messages that the new session has stopped may still write to the map. Waiting first lets those
  // writes land before `kept.clear()`, or they would appear as kept messages in the next test.
  await settled();
  // Clears the recorded calls, but leaves implementations in place. A test that counts on an
  // unscripted `prepareVideo` has to reset that mock itself.
  vi.clearAllMocks();
  kept.clear();
  profile.isThere = true;
});

test("shows a text immediately, and only once after it has arrived", async () => {
  const { room, texts, unsent } = openRoom();
  await settled();
  room.add(ChatRoomEvent.setSelectedChat({ id: 1 }));
  room.add(ChatRoomEvent.sendChat({ text: "Apa kabar?" }));
  // Lasts only a few microtasks, in place of `settled()`, to catch the room while the text is
  // still on its way. The quote must be gone from the input by then, so that it can't slip into
  // the next text.
  await Promise.resolve().then(() => {});
  expect(unsent()).toEqual(["Apa kabar?: waiting"]);
  expect(room.state.selectedChat).toBeNull();
  await settled();
  expect([texts(), unsent()]).toEqual([["Halo", "Apa kabar?"], []]);
});

test("shows a message once when the room loads the server's copy before the message is confirmed", async () => {
  const { room, server, keep, rows } = openRoom([]);
  await settled();
  // Collects the function that confirms each request, in the order of the requests. Only the first
  // picture gets its confirmation; the text and the second picture stay unconfirmed to the end.
  const answers: (() => void)[] = [];
  server.send.mockImplementation((message) => {
    keep(message);
    return new Promise<void>((done) => answers.push(done));
  });
  const file = fileFromBlob(new Blob(), "foto.jpg");
  // the second picture waits for the response to the first
  for (let times = 0; times < 2; times++) room.add(ChatRoomEvent.sendMedia({ kind: "image", file }));
  room.add(ChatRoomEvent.sendChat({ text: "Ini fotonya" }));
  await settled();
  await room.add(ChatRoomEvent.getChats());
  // The text has overtaken the second picture, because pictures wait for each other and texts
  // don't wait for pictures. The first picture has no "…", although it is unconfirmed: its loaded
  // copy stands in for it.
  expect(rows()).toEqual(["image", "text", "image …"]);
  answers[0]?.();
  await settled();
  await room.add(ChatRoomEvent.getChats());
  expect(rows()).toEqual(["image", "text", "image"]);
});

test.each([
  ["its first attempt", true],
  ["the picture before it", false],
])("shows a picture that is being sent, although the chat already shows %s", async (_, isRetry) => {
  const { room, server, keep, rows } = openRoom([]);
  await settled();
  const reload = () => room.add(ChatRoomEvent.getChats());
  server.send.mockImplementation(never);
  // A one-time implementation goes before the permanent one, so the first request stores its
  // picture and the later ones hang. The rejected load hides the stored copy until the test
  // reloads.
  server.send.mockImplementationOnce((message) => {
    keep(message);
    vi.spyOn(room.source, "getMessages").mockRejectedValueOnce(lost());
    if (isRetry) throw lost();
  });
  room.add(photo("satu"));
  await settled();
  // Loads the copy of the first attempt before the retry starts. The new attempt must then get its
  // own row: the copy was there before it, so it can't be the result of the running request.
  if (isRetry) await reload();
  room.add(isRetry ? ChatRoomEvent.retry({ key: room.state.unsent[0]!.key }) : photo("dua"));
  await settled();
  await reload();
  expect(rows()).toEqual(["image", "image …"]);
});

test("sends texts in order, and a quote only with the text that it belongs to", async () => {
  const { room, server, texts } = openRoom();
  await settled();
  room.add(ChatRoomEvent.setSelectedChat({ id: 1 }));
  for (const text of ["Satu", "Dua", "Dua"]) room.add(ChatRoomEvent.sendChat({ text }));
  await settled();
  expect(texts()).toEqual(["Halo", "Satu", "Dua", "Dua"]);
  // Only the first text carries the quote of message 1. The equal texts "Dua" both arrive, so the
  // room may not take the second for a repetition of the first.
  expect(server.send.mock.calls.map(([{ replyId }]) => replyId)).toEqual([1, null, null]);
});

test("on a slow connection, sends the next text before the copy of the previous text is loaded", async () => {
  const { room, server, unsent } = openRoom();
  await settled();
  // The room can confirm a text but never load its copy. The status "there" marks this state: the
  // server has answered, and the text stays in `unsent` so that it doesn't vanish from the screen
  // meanwhile.
  vi.spyOn(room.source, "getMessages").mockReturnValue(new Promise(() => {}));
  for (const text of ["Satu", "Dua"]) room.add(ChatRoomEvent.sendChat({ text }));
  await settled();
  expect(server.messages.map(({ text }) => text)).toEqual(["Dua", "Satu", "Halo"]);
  expect(unsent()).toEqual(["Satu: there", "Dua: there"]);
});

test.each([
  ["text", ["Satu", "Dua"].map((text) => ChatRoomEvent.sendChat({ text }))],
  ["picture", ["Satu", "Dua"].map((name) => photo(name))],
])("sends a %s after one without a response, even while the server can't list the messages", async (_, events) => {
  const { room, server, failed } = openRoom();
  await settled();
  const { getMessages } = room.source;
  server.send.mockImplementationOnce(() => {
    // Replaces the method from inside the first request, so that the room's check after the lost
    // response already fails. The server never stores "Satu", and "Dua" must not wait until that
    // question is answered.
    room.source.getMessages = () => Promise.reject(new ApiError(new ApiResponse(500, "{}")));
    throw new UnknownOutcomeError();
  });
  for (const event of events) room.add(event);
  await settled();
  expect(server.messages.map(({ text }) => text)).toEqual(["Dua", "Halo"]);
  room.source.getMessages = getMessages;
  await room.add(ChatRoomEvent.getChats());
  expect(failed().map(({ message, media }) => message.text || media?.name)).toEqual(["Satu"]);
});

test("keeps a sent picture and an earlier failed picture if responses with messages arrive out of order", async () => {
  const { room, server, texts, unsent } = openRoom();
  await settled();
  const file = fileFromBlob(new Blob(), "foto.jpg");
  server.send.mockImplementationOnce(() => {
    throw new UnknownOutcomeError();
  });
  room.add(ChatRoomEvent.sendMedia({ kind: "image", file }));
  await settled();

  const { getMessages } = room.source;
  const answers: (() => void)[] = [];
  const slow = vi.spyOn(room.source, "getMessages").mockImplementation(async (...asked) => {
    // The list is read at once but handed over only when the test calls its entry in `answers`. A
    // response can thus be older than what the room already shows.
    const answer = await getMessages(...asked);
    await new Promise<void>((done) => answers.push(done));
    return answer;
  });
  for (let times = 0; times < 2; times++) room.add(ChatRoomEvent.getChats());
  await settled();
  room.add(ChatRoomEvent.sendMedia({ kind: "image", file }));
  await settled();
  answers[0]?.();
  await settled();
  // The first response was read before the second picture was sent, so it can't contain that
  // picture. Neither the confirmed picture nor the failed one may be dropped because of it.
  expect(unsent()).toEqual([": failed", ": there"]);
  // Delivers the later response before the earlier one. The picture appears with the first of them
  // and has to survive the second, and its copy may not be credited to the picture that failed
  // before.
  for (const index of [2, 1]) {
    answers[index]?.();
    await settled();
    expect([texts(), unsent()]).toEqual([["Halo", "foto.jpg"], [": failed"]]);
  }

  slow.mockRestore();
  room.add(ChatRoomEvent.retry({ key: room.state.unsent[0]!.key }));
  await settled();
  expect(server.messages.filter(({ kind }) => kind === "image")).toHaveLength(2);
});

test("keeps the error of the last reload when an earlier reload succeeds afterwards", async () => {
  const { room } = openRoom();
  await settled();
  slowDown(room.source);
  // Not awaited, so this slow reload is still running when the next one fails. Its success comes
  // last, but belongs to the older request and may not erase the newer error.
  const earlier = room.add(ChatRoomEvent.getChats());
  await settled();
  vi.spyOn(room.source, "getMessages").mockRejectedValueOnce(lost());
  await room.add(ChatRoomEvent.getChats());
  await earlier;
  // the page repeats a failed renewal
  expect(room.state.messages).toMatchObject({ status: "there", renewal: { status: "failed" } });
  await room.add(ChatRoomEvent.getChats());
  expect(room.state.messages).toMatchObject({ status: "there", renewal: null });
});

test("keeps the error of the last reload when older messages are loaded afterwards", async () => {
  const all = Array.from({ length: 130 }, (_, index) => said(130 - index, `${130 - index}`));
  const { room } = openRoom(all, 50);
  await settled();
  vi.spyOn(room.source, "getMessages").mockRejectedValueOnce(lost());
  await room.add(ChatRoomEvent.getChats());
  await room.add(ChatRoomEvent.loadMore());
  // The ids 130 to 81 are page 1, and 80 to 31 are page 2. Loading page 2 succeeds without
  // renewing page 1, so the failed renewal still has to be shown.
  expect(room.state.messages).toMatchObject({ page: 2, renewal: { status: "failed" } });
});

test("sends the quote with the next text in a chat where pictures can't have a quote", async () => {
  const { room, server } = openRoom(undefined, undefined, { quotesOnlyInTexts: true });
  await settled();
  room.add(ChatRoomEvent.setSelectedChat({ id: 1 }));
  room.add(ChatRoomEvent.sendMedia({ kind: "image", file: fileFromBlob(new Blob(), "foto.jpg") }));
  await settled();
  room.add(ChatRoomEvent.sendChat({ text: "Ini fotonya" }));
  await settled();
  // The picture goes out without a quote, and the quote stays selected until a text can take it.
  // Dropping it with the picture would lose the member's choice without a word.
  expect(server.send.mock.calls.map(([{ replyId }]) => replyId)).toEqual([null, 1]);
});

test.each([
  ["shows a text once if it arrives but gets no response", true, 1],
  ["sends a text again on a retry if it never arrived", false, 2],
])("%s", async (_, hasArrived, times) => {
  const { room, server, keep, texts, unsent } = openRoom();
  await settled();
  server.send.mockImplementationOnce((message) => {
    if (hasArrived) keep(message);
    throw new UnknownOutcomeError();
  });
  room.add(ChatRoomEvent.sendChat({ text: "Sudah dikirim?" }));
  await settled();
  const [failed] = room.state.unsent;
  // After a lost response, the room looks into the server's list by itself. A text that it finds
  // there leaves `unsent` without any tap; otherwise the text stays as failed, and the retry makes
  // the second request.
  expect(unsent()).toEqual(hasArrived ? [] : ["Sudah dikirim?: failed"]);
  if (failed) room.add(ChatRoomEvent.retry({ key: failed.key }));
  await settled();
  expect([texts(), unsent()]).toEqual([["Halo", "Sudah dikirim?"], []]);
  expect(server.send).toHaveBeenCalledTimes(times);
});

test.each([200, 422, 429, 500])(
  "sends a text only once if it has arrived, although the server responded with %i and an error",
  async (status) => {
    const { room, server, keep, texts, unsent } = openRoom();
    await settled();
    server.send.mockImplementationOnce((message) => {
      // Stored first, refused afterwards: an error response is no proof that the text is missing,
      // whatever its status. The room has to look at the list before it sends the text again.
      keep(message);
      throw new ApiError(new ApiResponse(status, '{"success":false,"message":"Server Error"}'));
    });
    room.add(ChatRoomEvent.sendChat({ text: "Sudah dikirim?" }));
    await settled();
    for (const { key } of room.state.unsent) room.add(ChatRoomEvent.retry({ key }));
    await settled();
    expect([texts(), unsent(), server.send.mock.calls.length]).toEqual([["Halo", "Sudah dikirim?"], [], 1]);
  },
);

test("sends a text only once if the server first refuses to say whether the text has arrived", async () => {
  const { room, server, keep, texts, unsent } = openRoom();
  await settled();
  const look = vi.spyOn(room.source, "getMessages");
  server.send.mockImplementationOnce((message) => {
    keep(message);
    // The first look fails right after the lost response, and the next one fails with 429 during
    // the first retry. The second retry finally sees the list. Sending without having seen it
    // would store the text twice.
    look.mockRejectedValueOnce(new UnknownOutcomeError());
    throw new UnknownOutcomeError();
  });
  room.add(ChatRoomEvent.sendChat({ text: "Sudah dikirim?" }));
  await settled();
  look.mockRejectedValueOnce(new ApiError(new ApiResponse(429, "{}")));
  for (const expected of [["Sudah dikirim?: failed"], []]) {
    room.add(ChatRoomEvent.retry({ key: room.state.unsent[0]!.key }));
    await settled();
    expect(unsent()).toEqual(expected);
  }
  expect([texts(), server.send.mock.calls.length]).toEqual([["Halo", "Sudah dikirim?"], 1]);
});

test("after a restart, sends a picture that never arrived, although the picture before it did", async () => {
  const first = openRoom();
  await settled();
  first.server.send.mockImplementationOnce((message) => {
    first.keep(message);
    // the connection breaks before the room has loaded the copy of the first picture
    first.room.source.getMessages = () => Promise.reject(new UnknownOutcomeError());
    // This function returns normally, so "satu" is confirmed. Only the requests after it fail,
    // which leaves "dua" unsent and not stored.
    first.server.send.mockRejectedValue(new UnknownOutcomeError());
  });
  for (const name of ["satu", "dua"]) first.room.add(photo(name));
  await settled();
  // The same source name and the same map make this the app after a restart, with the server's
  // list as it was. One picture is listed and one is kept, and the room must not match them with
  // each other.
  const { room, server, unsent } = openRoom(first.server.messages);
  await settled();
  expect(unsent()).toEqual([": failed"]);
  room.add(ChatRoomEvent.retry({ key: room.state.unsent[0]!.key }));
  await settled();
  expect([unsent(), server.messages.filter(({ kind }) => kind === "image").length]).toEqual([[], 2]);
});

test("after a restart, asks about no picture that the server has confirmed", async () => {
  const { room, server } = openRoom();
  await settled();
  server.send.mockRejectedValueOnce(lost());
  room.add(photo("satu"));
  await settled();
  // The copy of "dua" is never loaded, so only the confirmation can remove that picture from the
  // kept data. What remains is "satu", which had no answer.
  vi.spyOn(room.source, "getMessages").mockImplementation(() => new Promise(() => {}));
  room.add(photo("dua"));
  await settled();
  expect((await new ChatKeeper("test").read())?.unsent).toHaveLength(1);
});

/**
 * The functions above use this only when a test runs, but the table below reads it while the
 * module loads. As a `const`, it has to stand before the table.
 */
const lost = () => new UnknownOutcomeError();
const ends = [
  ["is sent", true, null],
  ["arrives but gets no response", true, lost],
  ["doesn't arrive and gets no response", false, lost],
  ["is refused", false, refused],
  ["is cancelled after its arrival", true, "giveUp"],
  ["is cancelled in time", false, "giveUp"],
  ["arrives just before the session ends", true, "signOut"],
  ["is aborted by the end of the session", false, "signOut"],
] as const;
// Combines two fates of the first picture with eight of the second, which makes 16 cases. In each
// of them both pictures end up in the chat once, except for a picture that was cancelled in time.
test.each([true, false].flatMap((hasArrived) => ends.map((end) => [hasArrived, ...end] as const)))(
  "shows each picture once after retries if the first got no response (arrived: %s) and the second %s",
  async (hasArrived, _, hasNextArrived, end) => {
    const { room, server, keep, texts, clearUp } = openRoom();
    await settled();
    server.send.mockImplementationOnce((message) => {
      if (hasArrived) keep(message);
      throw lost();
    });
    // Does nothing until the second request has started and put its own function here. For a
    // cancelled picture or an ended session it isn't called, because the abort ends the request.
    let answer = () => {};
    server.send.mockImplementationOnce((message) => {
      if (hasNextArrived) keep(message);
      return new Promise<void>((done, fail) => {
        answer = () => (typeof end === "function" ? fail(end()) : done());
      });
    });
    for (const name of ["satu", "dua"]) room.add(photo(name));
    await settled();
    // tries again while there is no response to the next picture yet
    await clearUp();
    if (end === "giveUp") room.add(ChatRoomEvent.giveUp({ key: room.state.unsent.at(-1)!.key }));
    else if (end === "signOut") await session.end();
    else {
      // Makes the check after the lost response fail as well, so that the room can't settle the
      // question before the member acts.
      if (end === lost) vi.spyOn(room.source, "getMessages").mockRejectedValueOnce(lost());
      answer();
    }
    await settled();
    // Two rounds, because a retry may only find out that a picture could have arrived instead of
    // sending it. The next round then acts on that knowledge.
    for (let times = 0; times < 2; times++) await clearUp();
    const isGone = end === "giveUp" && !hasNextArrived;
    // Sorted, because the order in the chat depends on which attempt got through. Capitals sort
    // before small letters, so "Halo" comes first.
    expect([texts().toSorted(), room.state.unsent]).toEqual([isGone ? ["Halo", "satu"] : ["Halo", "dua", "satu"], []]);
  },
);

test("says that a picture may have arrived if it arrived before another picture, and after a deletion", async () => {
  const { room, server, keep, texts, clearUp } = openRoom(undefined, undefined, { remove: async () => {} });
  await settled();
  server.send.mockImplementationOnce((message) => {
    keep(message);
    throw lost();
  });
  // All looks fail until `mockRestore`, so the room knows nothing of the stored "satu" while the
  // deletion changes the list under it.
  const looks = vi.spyOn(room.source, "getMessages").mockRejectedValue(lost());
  room.add(photo("satu"));
  await settled();
  await room.add(ChatRoomEvent.deleteChat({ id: 1 }));
  server.messages.pop();
  await settled();
  looks.mockRestore();
  room.add(photo("dua"));
  await settled();
  await clearUp();
  // `clearUp` removes a failed picture only if the room says that it may have arrived. If the room
  // denied that here, "satu" would be sent again and appear twice.
  expect([texts(), room.state.unsent]).toEqual([["satu", "dua"], []]);
});

test("keeps only the text that never arrived when two texts get no response", async () => {
  const { room, server, keepUnseen, texts, unsent } = openRoom();
  await settled();
  server.send.mockImplementationOnce(keepUnseen);
  // Queued behind `keepUnseen`, so it applies to "Dua". The look after this loss succeeds and
  // clears up both texts: "Satu" is in the list, "Dua" isn't.
  server.send.mockRejectedValueOnce(lost());
  for (const text of ["Satu", "Dua"]) room.add(ChatRoomEvent.sendChat({ text }));
  await settled();
  expect([texts(), unsent()]).toEqual([["Halo", "Satu"], ["Dua: failed"]]);
});

/** Only one of the two texts arrives. It is censored, so the room can't tell which of the texts it is. */
test.each([
  { arrives: "Satu", isConfirmed: false, left: ["Satu", "Dua"] },
  { arrives: "Dua", isConfirmed: false, left: ["Satu", "Dua"] },
  { arrives: "Dua", isConfirmed: true, left: ["Satu"] },
])("lets the member decide about texts if one of them may be a censored message: %j", async (given) => {
  const { room, server, keep, texts, failed } = openRoom();
  await settled();
  const look = vi.spyOn(room.source, "getMessages");
  server.send.mockImplementation((message) => {
    if (message.message === given.arrives) {
      keep(message);
      // The stored text differs from the one that was sent, so comparing texts can't find it. The
      // message keeps its id and is marked as censored, which is all that the room can go by.
      server.messages[0] = { ...server.messages[0]!, isCensored: true, text: "Disensor" };
      if (given.isConfirmed) return;
    }
    // Reached by the text that doesn't arrive, and by the other one if it isn't confirmed. The
    // failing look leaves the check to the `getChats` below.
    look.mockRejectedValueOnce(lost());
    throw lost();
  });
  for (const text of ["Satu", "Dua"]) room.add(ChatRoomEvent.sendChat({ text }));
  await settled();
  await room.add(ChatRoomEvent.getChats());
  expect(failed().map(({ message, mayBeThere }) => [message.text, mayBeThere])).toEqual(
    given.left.map((text) => [text, true]),
  );
  server.send.mockImplementation(keep);
  for (const { key } of failed()) room.add(ChatRoomEvent.retry({ key }));
  await settled();
  // Once the member has decided, the texts are sent even if one of them is there twice in effect,
  // once as "Disensor". The room asks, but it doesn't refuse.
  expect([texts(), failed()]).toEqual([["Halo", "Disensor", ...given.left], []]);
});

test("doesn't say that a picture may have arrived if only the picture before it did", async () => {
  const { room, server, keep, failed } = openRoom();
  await settled();
  slowDown(room.source);
  server.send.mockImplementationOnce(keep).mockRejectedValueOnce(lost());
  for (const name of ["satu", "dua"]) room.add(photo(name));
  // With slowed loads, `settled()` would end before the check for "dua" is over, so this waits for
  // the failure itself. The only new picture belongs to the confirmed "satu", and therefore says
  // nothing about "dua".
  await vi.waitUntil(() => failed().length);
  expect(failed()).toMatchObject([{ media: { name: "dua" }, mayBeThere: false }]);
});

test("says that a message may have arrived before a tap sends the message again", async () => {
  const { room, server, keepUnseen, failed } = openRoom();
  await settled();
  server.send.mockImplementation(keepUnseen);
  server.send.mockRejectedValueOnce(lost());
  for (const name of ["satu", "dua"]) room.add(photo(name));
  await settled();
  const taps = [];
  // the second tap sends "satu", and the third shows that it has arrived
  for (let times = 0; times < 3; times++) {
    // Notes what the member is told before each tap. The first tap doesn't send: "dua" has arrived
    // unseen and could be "satu", so the answer changes from false to true first. The server ends
    // up with each picture once.
    taps.push(failed()[0]?.mayBeThere);
    room.add(ChatRoomEvent.retry({ key: failed()[0]!.key }));
    await settled();
  }
  expect([taps, server.messages.map(({ text }) => text)]).toEqual([
    [false, true, true],
    ["satu", "dua", "Halo"],
  ]);
});

test.each([
  ["text", () => ChatRoomEvent.sendChat({ text: "Halo?" })],
  ["picture", () => photo("Halo?")],
])("keeps a %s that never arrived, although another message with the same content has arrived", async (_, write) => {
  const { room, server, texts, failed } = openRoom();
  await settled();
  server.send.mockRejectedValueOnce(lost());
  for (let times = 0; times < 2; times++) {
    room.add(write());
    // Lets the first message fail before its twin is written. The single copy in the chat belongs
    // to the second message, yet the first one has to remain, with the hint that it may have
    // arrived.
    await settled();
  }
  expect([texts(), failed()]).toMatchObject([["Halo", "Halo?"], [{ mayBeThere: true }]]);
});

/**
 * A step gets the whole object, not its single members, because `restart` swaps them for those of
 * a new room. Steps run one after the other.
 */
type Step = (opened: Opened) => unknown;
/** Sends the picture "satu" in vain. During the upload, the room loads a picture with the name `shown`. */
const fail =
  (shown: string | null, error: Error = lost()): Step =>
  async ({ room, server, keep, failed }) => {
    // Storing and loading both happen before the request fails, so the room sees the other picture
    // while "satu" is still being uploaded. A `shown` of null stores nothing.
    server.send.mockImplementationOnce(async () => {
      if (shown) keep(picture(shown));
      await room.add(ChatRoomEvent.getChats());
      throw error;
    });
    room.add(photo("satu"));
    await vi.waitUntil(() => failed().length);
  };
/** The server receives a picture from another phone, or receives "satu" late. */
const receive =
  (name: string): Step =>
  ({ keep }) =>
    keep(picture(name));
/**
 * Sends without scripting an answer, so the default applies and the server stores and confirms
 * "dua", unless the step `stop` has queued another answer.
 */
const sendNext: Step = async ({ room }) => {
  room.add(photo("dua"));
  await settled();
};
/** Sends the picture "dua", and stops it while its request is running, or while the room looks for the picture. */
const stop =
  (send: () => unknown): Step =>
  async (opened) => {
    // The load takes 20 milliseconds and `settled()` only 5. With a rejected request, the picture
    // is therefore stopped while the room is still looking for it; with `never`, the request
    // itself is stopped.
    slowDown(opened.room.source);
    opened.server.send.mockImplementationOnce(send);
    await sendNext(opened);
    opened.room.add(ChatRoomEvent.giveUp({ key: opened.room.state.unsent[0]!.key }));
  };
const restart: Step = async (opened) => {
  // Overwrites the members in place, so the later steps and the test work with the new room. The
  // map with the kept messages stays, which makes this a restart.
  Object.assign(opened, openRoom(opened.server.messages));
  await settled();
};
const setProfile = (isThere: boolean) => () => Object.assign(profile, { isThere });
test.each<[string, Step[]]>([
  ["that picture", [fail("satu")]],
  ["that picture, which arrived after a restart", [fail(null), restart, receive("satu")]],
  ["a picture from another phone, loaded during the upload", [fail("dua")]],
  ["a picture from another phone, loaded before a refusal", [fail("dua", refused())]],
  ["a picture from another phone, loaded later", [fail(null), receive("dua")]],
  ["a picture that was stopped during its request", [stop(never), fail("dua")]],
  ["a picture that was stopped while the room looked for it", [stop(() => Promise.reject(lost())), fail("dua")]],
  ["the next picture", [fail(null), sendNext]],
  ["the next picture, after a restart", [fail(null), sendNext, restart]],
  [
    "a picture that was sent after a restart, before the kept pictures could be read",
    [fail(null), setProfile(false), restart, sendNext, setProfile(true)],
  ],
])("lets the member decide about a picture without a confirmation if the chat shows %s", async (_, steps) => {
  const opened = openRoom();
  await settled();
  // Each list of steps ends with "Halo" and one picture in the chat, and with "satu" unconfirmed.
  // The room can't know whose picture that is, so it may neither drop "satu" nor send it unasked.
  for (const step of steps) await step(opened);
  // Taken from `opened` only after the steps, because a restart has replaced the room and its
  // helpers by then.
  const { room, texts, failed } = opened;
  await room.add(ChatRoomEvent.getChats());
  await settled();
  expect([texts().length, failed()]).toMatchObject([2, [{ mayBeThere: true }]]);
  room.add(ChatRoomEvent.retry({ key: failed()[0]!.key }));
  await vi.waitUntil(() => !room.state.unsent.length);
  // The member chose to send, so the picture arrives as the third message, even where this doubles
  // it.
  expect(texts()).toHaveLength(3);
});

test("shows a sent picture, and keeps the next picture, if another phone's picture arrives meanwhile", async () => {
  const { room, server, keep, texts, failed } = openRoom();
  await settled();
  let arrive = () => {};
  server.send.mockImplementationOnce(async (message) => {
    await new Promise<void>((done) => {
      arrive = done;
    });
    // Stored only after the test calls `arrive`, so "tiga" gets the lower id although "satu" was
    // sent earlier. When "satu" is confirmed, the room must pick the right one of two pictures,
    // and must not count the other as "dua".
    keep(message);
  });
  server.send.mockRejectedValueOnce(lost());
  for (const name of ["satu", "dua"]) room.add(photo(name));
  await settled();
  keep(picture("tiga"));
  await room.add(ChatRoomEvent.getChats());
  arrive();
  await settled();
  expect([texts(), failed().map(({ media }) => media?.name)]).toEqual([["Halo", "tiga", "satu"], ["dua"]]);
});

test("keeps a text that was sent before the chat had loaded and never arrived, although an older text is equal", async () => {
  const { room, server, unsent } = openRoom([said(1, "Halo?", true)]);
  slowDown(room.source);
  server.send.mockRejectedValueOnce(lost());
  // Added without waiting for the first load, so the room may not know yet which messages are
  // older than the text. The equal text with id 1 was there before, and can't be taken as proof of
  // arrival.
  room.add(ChatRoomEvent.sendChat({ text: "Halo?" }));
  await vi.waitUntil(() => room.state.unsent[0]?.state.status !== "waiting" && server.send.mock.calls.length);
  expect(unsent()).toEqual(["Halo?: failed"]);
});

test("sends a text only once if another message is deleted during the check whether the text has arrived", async () => {
  const { room, server, keepUnseen, texts, unsent } = openRoom(undefined, undefined, { remove: async () => {} });
  await settled();
  server.send.mockImplementationOnce(keepUnseen);
  room.add(ChatRoomEvent.sendChat({ text: "Satu" }));
  await settled();
  slowDown(room.source);
  room.add(ChatRoomEvent.retry({ key: room.state.unsent[0]!.key }));
  await settled();
  // The retry is still waiting for its slowed look when "Halo" disappears from the server. The
  // deletion may not make the room give up the check and send "Satu" a second time.
  server.messages.pop();
  room.add(ChatRoomEvent.deleteChat({ id: 1 }));
  await vi.waitUntil(() => !room.state.unsent.length);
  expect([texts(), unsent(), server.send.mock.calls.length]).toEqual([["Satu"], [], 1]);
});

test("reloads the room after a refusal, and lets the member edit the refused text with its quote", async () => {
  const { room, server, texts } = openRoom();
  await settled();
  server.send.mockImplementationOnce(() => {
    // The other side's message reaches the server just before the refusal. That it appears in
    // `texts()` shows that the room also reloads after an error that is a clear answer.
    server.messages.unshift(said(2, "Sampai di sini ya"));
    throw refused();
  });
  room.add(ChatRoomEvent.setSelectedChat({ id: 1 }));
  room.add(ChatRoomEvent.sendChat({ text: "Dasar" }));
  await settled();
  expect(texts()).toEqual(["Halo", "Sampai di sini ya"]);
  room.add(ChatRoomEvent.setMessageChat({ message: "Lalu?" }));
  // Editing puts the refused text before the draft, on a line of its own, and brings its quote
  // back. The entry leaves `unsent`, so the text exists only once, in the input.
  room.add(ChatRoomEvent.edit({ key: room.state.unsent[0]!.key }));
  await settled();
  expect(room.state.message).toBe("Dasar\nLalu?");
  expect(room.state.selectedChat?.id).toBe(1);
  expect(room.state.unsent).toEqual([]);
});

test("tells a suspended member how to appeal when a message is refused", async () => {
  const { room, server, unsent } = openRoom();
  await settled();
  const suspended = new ApiError(new ApiResponse(902, "{}"));
  server.send.mockRejectedValueOnce(suspended);
  room.add(ChatRoomEvent.sendChat({ text: "Halo?" }));
  await settled();
  expect(unsent()).toEqual(["Halo?: failed"]);
  // The failed text in the chat is not enough for this error: the room also has to hand the error
  // itself to the popup.
  expect(showFailure).toHaveBeenCalledWith(suspended);
});

test("sends texts while a video is being compressed, and can stop that video", async () => {
  const { room, server, texts, unsent } = openRoom();
  await settled();
  let stopped = false;
  // Reports a progress of 0.4 and then hangs until the signal aborts. The room has to pass on both
  // the callback and the signal for this test to end as expected.
  vi.mocked(prepareVideo).mockImplementation((_, { signal, onProgress } = {}) => {
    onProgress?.(0.4);
    return new Promise((__, fail) => {
      signal?.addEventListener("abort", () => {
        stopped = true;
        fail(signal.reason);
      });
    });
  });
  room.add(ChatRoomEvent.sendMedia({ kind: "video", file: fileFromBlob(new Blob(), "film.mp4") }));
  room.add(ChatRoomEvent.sendChat({ text: "Videonya menyusul" }));
  await settled();
  expect(texts()).toEqual(["Halo", "Videonya menyusul"]);
  expect(room.state.unsent[0]?.progress).toBe(0.4);
  // The room still has work to do while the video is being compressed. The single request counted
  // at the end is the text, so the stopped video never reached the server.
  expect(room.isNeeded).toBe(true);
  room.add(ChatRoomEvent.giveUp({ key: room.state.unsent[0]!.key }));
  await settled();
  expect([stopped, unsent(), server.send.mock.calls.length]).toEqual([true, [], 1]);
});

test("doesn't compress or send a queued video after its session has ended", async () => {
  const { room, server, unsent } = openRoom();
  await settled();
  let stop = () => {};
  // Removes the implementation that an earlier test has left, which the hook before each test
  // doesn't do. A second call would then return nothing useful, but the count below expects that
  // there is none.
  vi.mocked(prepareVideo).mockReset();
  vi.mocked(prepareVideo).mockImplementationOnce(
    () => new Promise((_, fail) => (stop = () => fail(new Error("stopped")))),
  );
  for (const name of ["satu", "dua"]) {
    room.add(ChatRoomEvent.sendMedia({ kind: "video", file: fileFromBlob(new Blob(), name) }));
  }
  await settled();
  await session.end();
  // A new session begins before the first compression fails. It isn't enough for the queue to ask
  // whether there is a session: the videos belong to the one that has ended, so the second may not
  // even be compressed.
  await session.begin("somebody else's");
  stop();
  await settled();
  expect([unsent(), server.send.mock.calls.length]).toEqual([[": failed", ": failed"], 0]);
  expect(prepareVideo).toHaveBeenCalledTimes(1);
});

test("sends no failed message again for another member who signs in while the room reloads", async () => {
  const { room, server, failed } = openRoom();
  await session.begin("first member");
  await settled();
  server.send.mockRejectedValueOnce(lost());
  room.add(ChatRoomEvent.sendChat({ text: "Masih ada?" }));
  await settled();
  const { getMessages } = room.source;
  vi.spyOn(room.source, "getMessages").mockImplementationOnce(async (...query) => {
    // Changes the member in the middle of the look that comes before the resend. The list arrives
    // normally, so the room has to compare the sessions after the wait, or it would send the text
    // in the name of the second member.
    await session.end();
    await session.begin("second member");
    return getMessages(...query);
  });
  room.add(ChatRoomEvent.retry({ key: failed()[0]!.key }));
  await settled();
  expect([failed().length, server.send.mock.calls.length]).toEqual([1, 1]);
});

test("in a long chat, shows exactly the server's messages after additions and deletions", async () => {
  const all = Array.from({ length: 130 }, (_, index) => said(130 - index, `${130 - index}`));
  const { room, server, texts } = openRoom(all, 50);
  await settled();
  // Now 130 to 31 are loaded. The changes below move the borders of the pages: page 1 then runs
  // from 131 to 79 and page 2 from 78 to 28, so old and new pages overlap and have to be merged by
  // id.
  await room.add(ChatRoomEvent.loadMore());
  server.messages.unshift(said(131, "131"));
  // deletes two of the newest messages, and two older messages
  server.messages = server.messages.filter(({ id }) => id !== 129 && id !== 128 && id !== 90 && id !== 60);
  await room.add(ChatRoomEvent.getChats());
  for (let page = 0; page < 3; page++) await room.add(ChatRoomEvent.loadMore());
  expect(texts()).toEqual(server.messages.map(({ text }) => text).reverse());
  expect(room.state.messages.hasReachedMax).toBe(true);
});

test("reloads only a few pages for a new message when the member has scrolled far back", async () => {
  const all = Array.from({ length: 400 }, (_, index) => said(400 - index, `${400 - index}`));
  const { room, server, texts } = openRoom(all, 50);
  await settled();
  while (!room.state.messages.hasReachedMax) await room.add(ChatRoomEvent.loadMore());
  const asked = vi.spyOn(room.source, "getMessages");
  server.messages.unshift(said(401, "401"));
  await room.add(ChatRoomEvent.getChats());
  // Eight pages of 50 are loaded, but the reload makes only four requests. All 401 messages are
  // still there, so the pages that weren't asked for again must be kept.
  expect([asked.mock.calls.length, texts().length, texts().at(-1)]).toEqual([4, 401, "401"]);
});

test("shows messages that arrive faster than a slow connection loads them, even in a long chat", async () => {
  const all = Array.from({ length: 130 }, (_, index) => said(130 - index, `${130 - index}`));
  const { room, server, texts } = openRoom(all, 50);
  await settled();
  while (!room.state.messages.hasReachedMax) await room.add(ChatRoomEvent.loadMore());
  slowDown(room.source);
  for (let id = 131; id <= 150; id++) {
    server.messages.unshift(said(id, `${id}`));
    room.add(ChatRoomEvent.getChats());
    // Adds a message about every 5 milliseconds, while each page takes 20 to load, so newer
    // reloads keep overtaking the running ones.
    await settled();
  }
  // At least one new message must be visible while more keep coming. A room that threw away each
  // response overtaken by a newer request would still end at 130 here.
  expect(Number(texts().at(-1))).toBeGreaterThan(130);
  await vi.waitUntil(() => texts().at(-1) === "150");
  expect(texts()).toHaveLength(150);
});

test("removes a deleted message from the room, even if it is too far up to be reloaded", async () => {
  const all = Array.from({ length: 400 }, (_, index) => said(400 - index, `${400 - index}`, true));
  const remove = async (id: number) => {
    server.messages = server.messages.filter((message) => message.id !== id);
  };
  const { room, server, texts } = openRoom(all, 50, { remove });
  await settled();
  while (!room.state.messages.hasReachedMax) await room.add(ChatRoomEvent.loadMore());
  // Message 3 is on the last of eight pages, which a reload near the newest messages doesn't
  // reach. The room therefore has to take it out of its own list.
  await room.add(ChatRoomEvent.deleteChat({ id: 3 }));
  expect(texts().slice(0, 3)).toEqual(["1", "2", "4"]);
});

test("doesn't show a deleted message again when the response to an earlier request arrives", async () => {
  const { room, texts } = openRoom([said(2, "Salah kirim", true), said(1, "Halo")], undefined, {
    remove: async () => {},
  });
  await settled();
  // Fetched directly from the source, this response still contains message 2. It is delivered
  // below as the answer to a request that started before the deletion.
  const old = await room.source.getMessages(1, new AbortController().signal);
  let answer = (_: typeof old) => {};
  vi.spyOn(room.source, "getMessages")
    .mockReturnValueOnce(new Promise((done) => (answer = done)))
    .mockReturnValue(new Promise(() => {}));
  room.add(ChatRoomEvent.getChats());
  await room.add(ChatRoomEvent.deleteChat({ id: 2 }));
  answer(old);
  await settled();
  expect(texts()).toEqual(["Halo"]);
});

test.each([
  ["a whole page", 50, 31],
  ["more than a page", 60, 41],
])("loads only older messages at the top after others have written %s of new ones", async (_, count, oldest) => {
  const all = Array.from({ length: 130 }, (_, index) => said(130 - index, `${130 - index}`));
  const { room, server, texts } = openRoom(all, 50);
  await settled();
  for (let id = 131; id <= 130 + count; id++) server.messages.unshift(said(id, `${id}`));
  // The room holds 130 to 81. After 50 new messages, page 2 repeats exactly those, so page 3 with
  // 80 to 31 is needed. After 60, page 2 is 140 to 91 and page 3 is 90 to 41, of which 80 to 41
  // are added. The new messages themselves aren't shown by this step.
  await room.add(ChatRoomEvent.loadMore());
  expect(texts().map(Number)).toEqual(Array.from({ length: 131 - oldest }, (_, index) => oldest + index));
});

test("shows a picture that arrived before the member stopped sending it", async () => {
  const { room, server, keep, unsent } = openRoom();
  await settled();
  server.send.mockImplementationOnce((message) => {
    keep(message);
    return never();
  });
  room.add(ChatRoomEvent.sendMedia({ kind: "image", file: fileFromBlob(new Blob(), "foto.jpg") }));
  await settled();
  room.add(ChatRoomEvent.giveUp({ key: room.state.unsent[0]!.key }));
  await settled();
  const { messages } = room.state;
  expect(unsent()).toEqual([]);
  // Stopping ends the request, but not what the server has stored. The room has to load the list
  // after a stop, or the picture would surprise the member at the next reload.
  expect(messages.status === "there" && messages.value[0]?.kind).toBe("image");
});

test("after a restart, restores an unsent picture, the draft and their quotes, but no text that arrived", async () => {
  const last = openRoom();
  await settled();
  last.server.send.mockImplementation((message) => {
    // Texts are stored and pictures aren't, but neither gets an answer. After the restart, only
    // the server's list can tell the two cases apart.
    if (message.type === "text") last.keep(message);
    return never();
  });
  last.room.add(ChatRoomEvent.setSelectedChat({ id: 1 }));
  last.room.add(ChatRoomEvent.sendMedia({ kind: "image", file: fileFromBlob(new Blob(["foto"]), "foto.jpg") }));
  last.room.add(ChatRoomEvent.sendChat({ text: "Sudah  sampai?" }));
  last.room.add(ChatRoomEvent.setSelectedChat({ id: 1 }));
  last.room.add(ChatRoomEvent.setMessageChat({ message: "Oh iya," }));
  await settled();

  const { room, texts } = openRoom(last.server.messages);
  await settled();
  expect(texts()).toEqual(["Halo", "Sudah  sampai?"]);
  expect([room.state.message, room.state.selectedChat?.text]).toEqual(["Oh iya,", "Halo"]);
  const [picture, ...others] = room.state.unsent;
  expect(others).toEqual([]);
  // The quote and the content of the file must both survive, not just the file name, because a
  // retry needs them.
  expect([picture?.message.quote?.id, await (await picture?.media?.blob())?.text()]).toEqual([1, "foto"]);
});

test.each([
  ["had arrived", true],
  ["had not arrived", false],
])(
  "after a restart, asks to choose an unsent video again, and says whether it may have arrived (%s)",
  async (_, hasArrived) => {
    vi.mocked(prepareVideo).mockImplementation(async (video) => ({ video, thumbnail: video }));
    const video = ChatRoomEvent.sendMedia({ kind: "video", file: fileFromBlob(new Blob(), "film.mp4") });
    const last = openRoom();
    await settled();
    last.server.send.mockImplementation((message) => {
      if (hasArrived) last.keep(message);
      return never();
    });
    last.room.add(video);
    await settled();

    const { room, server, unsent, failed } = openRoom(last.server.messages);
    await settled();
    const reasons = failed().map(({ state, mayBeThere }) => [
      state.status === "failed" && messageOf(state.reason),
      mayBeThere,
    ]);
    // Unlike a picture, a video isn't ready for a retry after a restart. It remains as a failed
    // entry with a request to choose it again, and `mayBeThere` tells the member whether that
    // could double it.
    expect(reasons).toEqual([["Videomu belum terkirim. Pilih lagi videonya ya.", hasArrived]]);
    room.add(video);
    await settled();
    // The second server began with a copy of the first one's list, so the difference counts only
    // what the new room has sent. The chosen video takes the place of the failed entry, which
    // leaves `unsent` empty.
    expect([server.messages.length - last.server.messages.length, unsent()]).toEqual([1, []]);
  },
);

test("after a restart, asks to choose each of two unsent videos again until it is chosen", async () => {
  vi.mocked(prepareVideo).mockImplementation(async (video) => ({ video, thumbnail: video }));
  const video = ChatRoomEvent.sendMedia({ kind: "video", file: fileFromBlob(new Blob(), "film.mp4") });
  const last = openRoom();
  await settled();
  last.server.send.mockImplementation(never);
  for (let times = 0; times < 2; times++) last.room.add(video);
  await settled();

  const { room, unsent } = openRoom();
  const left = [];
  for (let times = 0; times < 3; times++) {
    await settled();
    // Counted before the video is chosen, so the result is 2, 1, 0. The two videos have the same
    // name, and one choice may settle only one of them.
    left.push(unsent().length);
    room.add(video);
  }
  expect(left).toEqual([2, 1, 0]);
});

test.each([
  ["the chat is reloaded", ChatRoomEvent.getChats()],
  ["the member continues typing", ChatRoomEvent.setMessageChat({ message: "warnanya?" })],
])("restores the draft and an unsent text after the profile has loaded and %s", async (_, event) => {
  const last = openRoom();
  await settled();
  last.server.send.mockImplementation(never);
  last.room.add(ChatRoomEvent.sendChat({ text: "Sudah dikirim?" }));
  last.room.add(ChatRoomEvent.setMessageChat({ message: "Oh iya," }));
  await settled();

  profile.isThere = false;
  const { room, unsent } = openRoom();
  await settled();
  // The profile is missing, so the room can't know of the kept draft. If it saved this text now,
  // it would overwrite "Oh iya," before anybody has seen it again.
  room.add(ChatRoomEvent.setMessageChat({ message: "warnanya?" }));
  await settled();
  expect([room.state.message, unsent()]).toEqual(["warnanya?", []]);

  profile.isThere = true;
  room.add(event);
  await settled();
  // The kept draft comes first and the newly typed text goes below it. In the second case, the
  // event sets the same text again, and that must not push the restored part out.
  expect([room.state.message, unsent()]).toEqual(["Oh iya,\nwarnanya?", ["Sudah dikirim?: failed"]]);
  // A third room shows that the merged draft was also written, and not only displayed.
  const again = openRoom();
  await settled();
  expect(again.room.state.message).toBe("Oh iya,\nwarnanya?");
});

test("marks a queued text as possibly sent before its request starts, in case the app ends meanwhile", async () => {
  const { room, server } = openRoom();
  await settled();
  const triedAfter = async () => (await new ChatKeeper("test").read())?.unsent.map(({ sentAfter }) => sentAfter);
  let noted: ReturnType<typeof triedAfter> | undefined;
  server.send.mockImplementationOnce(() => {
    throw new UnknownOutcomeError();
  });
  server.send.mockImplementationOnce(() => {
    // Reads the kept data while the request for "Dua" is starting. If the room noted the attempt
    // only afterwards, an app that ends here would later treat the text as never sent.
    noted = triedAfter();
    return never();
  });
  for (const text of ["Satu", "Dua"]) room.add(ChatRoomEvent.sendChat({ text }));
  await vi.waitUntil(() => noted);
  // Both texts carry 1, the id of the only message on the server. "Satu" keeps its mark after the
  // failure, since it may have arrived too.
  expect(await noted).toEqual([1, 1]);
});

test("keeps the draft when the member leaves a room before it has loaded", async () => {
  const last = openRoom();
  await settled();
  last.room.add(ChatRoomEvent.setMessageChat({ message: "Oh iya," }));
  await settled();
  const { room } = openRoom();
  // Gives the room a few microtasks to start, but not the time to load. Closing must not save the
  // still empty input over the kept draft.
  await Promise.resolve().then(() => {});
  room.close();
  await settled();
  const again = openRoom();
  await settled();
  expect(again.room.state.message).toBe("Oh iya,");
});

test("drops an attached order when the member leaves without having typed a text", async () => {
  const order = InvoiceHasStoreModel({ id: 7 });
  const opened = openRoom();
  await settled();
  opened.server.send.mockImplementation(never);
  opened.room.add(ChatRoomEvent.sendChat({ text: "Halo?" }));
  opened.room.add(ChatRoomEvent.setTransactionProduct({ order }));
  await settled();
  // two cases: the app ends and the room is opened again, or the member leaves while the first room is still sending
  const { room } = openRoom();
  await settled();
  opened.room.add(ChatRoomEvent.left());
  await settled();
  // The unsent text stays in both rooms, while the order is gone from both. An order without any
  // typed text doesn't count as a draft worth keeping.
  expect([room, opened.room].map(({ state }) => [state.unsent.length, state.transactionProduct])).toEqual([
    [1, null],
    [1, null],
  ]);

  room.add(ChatRoomEvent.setTransactionProduct({ order }));
  room.add(ChatRoomEvent.setMessageChat({ message: "Kapan dikirim?" }));
  room.add(ChatRoomEvent.left());
  await settled();
  // With a typed text, the order is part of the draft, and leaving the room keeps it.
  expect(room.state.transactionProduct).toEqual(order);
});
