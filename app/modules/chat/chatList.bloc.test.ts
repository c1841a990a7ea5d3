/*
 * Checks, with a mocked service and fake timers, that typing leads to one search after a pause,
 * and that a renewal in between doesn't cancel it.
 */
import { expect, test, vi } from "vitest";
import { ChatListBloc, ChatListEvent } from "./chatList.bloc";
import { getCertifiedSellerChatList } from "./sellerChat.service";

vi.mock("./sellerChat.service");

test("searches for the last typed words, even if the list is renewed before the search begins", async () => {
  vi.useFakeTimers();
  vi.mocked(getCertifiedSellerChatList).mockResolvedValue({ items: [], isLast: true });
  const bloc = new ChatListBloc();
  const type = (search: string) => void bloc.add(ChatListEvent.getCertifiedSellerChatList({ search, isTyping: true }));
  type("to");
  type("toko ");
  await vi.advanceTimersByTimeAsync(300);
  bloc.add(ChatListEvent.renew());
  await vi.runAllTimersAsync();
  // The constructor causes the first empty search and the renewal the second. "to" was replaced
  // before its delay ended.
  expect(vi.mocked(getCertifiedSellerChatList).mock.calls.map(([, { search }]) => search)).toEqual(["", "", "toko"]);
  expect(bloc.state.certifiedChatList.query).toEqual({ search: "toko" });
});
