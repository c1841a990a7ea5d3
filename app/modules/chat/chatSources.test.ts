/*
 * Runs the chat sources against a mocked `send`, so the real services and models parse each
 * prepared response. One group of cases covers chats without messages; the last test follows the
 * read mark of the staff's chat over several reloads.
 */
import { expect, test, vi } from "vitest";
import { NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { adminChat } from "./adminChat.service";
import { orderChat, storeChat } from "./sellerChat.service";

vi.mock("@/platform/http");
vi.mock("./ownId");

/** If an empty chat failed to load, nobody could write the first message. */
test.each([
  ["a store's", 404, undefined, storeChat(3)],
  ["a store's", 200, null, storeChat(3)],
  ["a store's", 200, { store: { id: 3 } }, storeChat(3)],
  ["an order's", 200, { is_order_chat_active: 1 }, orderChat(7, true)],
  ["the staff's", 404, undefined, adminChat()],
  ["the staff's", 200, null, adminChat()],
])(
  "loads %s chat as empty before the first message, when the server responds with %i and the data %j",
  async (_, status, data, chat) => {
    vi.mocked(send).mockImplementation(async ({ url }) => {
      // This address gives an id in each case, so the status and data of the row apply only to the
      // other requests.
      if (url.endsWith("/consign/chat")) return jsonResponse({ success: true, data: { id: 1 } });
      return jsonResponse({ success: status === 200, data }, status);
    });
    // `isLast` is left out: `storeChat` returns false for it while `lastPage` is 0, and
    // `MessageLoader` stops at an empty page anyway.
    expect((await chat.getMessages(1, new AbortController().signal)).items).toEqual([]);
  },
);

test("marks the staff's messages as read with the next reload if the first attempt got no response", async () => {
  const attempts: string[] = [];
  vi.mocked(send).mockImplementation(async ({ url }) => {
    // `push` returns the new length, so the first read request is recorded and then fails, while
    // the second gets 2 and is answered.
    if (url.includes("/inbox/read/") && attempts.push(url) === 1) throw new NetworkError();
    const data = url.endsWith("/consign/chat") ? { id: 1 } : { data: [{ id: 5, sender: "admin", message: "Halo" }] };
    return jsonResponse({ success: true, data });
  });
  const chat = adminChat();
  for (let times = 0; times < 3; times++) {
    await chat.getMessages(1, new AbortController().signal);
    // Lets pending promise callbacks run, so that a read request still under way can settle before
    // the next reload.
    await new Promise((done) => setTimeout(done));
  }
  // Three reloads but two attempts: the failed one is repeated, and the successful one is not.
  expect(attempts).toHaveLength(2);
});
