/*
 * Checks what a bid or a cancellation reports when the response to its request is lost. The HTTP
 * layer is mocked, so each test decides what reaches the server and what comes back. The first
 * table calls the service functions directly; the later tests go through `BiddingBloc`, whose one
 * sender remembers an attempt from one tap to the next.
 */
import { expect, test, vi } from "vitest";
import { UnknownOutcomeError } from "@/core/api";
import { IdempotentSender } from "@/core/idempotentSender";
import { pageBlocForTests } from "@/core/pageBlocForTests";
import { session } from "@/core/session";
import { UserModel } from "@/modules/profile/profile.model";
import { signedInMember } from "@/modules/profile/signedInMember";
import { NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { showFailure } from "@/ui/popups/showFailure";
import { BiddingBloc, BiddingEvent } from "./bidding.bloc";
import { cancelBid, sendBid } from "./bidding.service";

vi.mock("@/platform/http");
vi.mock("@/modules/profile/signedInMember");
// The bloc starts to watch the live bids in its constructor and calls the returned function when
// it ends, so the mock has to return a function too.
vi.mock("@/platform/liveData", () => ({ watchValue: () => () => {} }));
vi.mock("@/ui/popups/showFailure");

const server = vi.mocked(send);
/**
 * A new sender for each call keeps one row's unanswered attempt from influencing the next row.
 */
const bid = () => sendBid(7, 100_000, new IdempotentSender());
const end = () => cancelBid(7, new IdempotentSender());

test.each([
  ["a bid counts as placed if the product shows it", bid, 1, { buyer_id: 1, amount: "100000" }, true],
  [
    "a bid has an unknown outcome if the product shows only an earlier bid",
    bid,
    1,
    { buyer_id: 1, amount: "50000" },
    false,
  ],
  [
    "a bid has an unknown outcome if the product shows only another member's bid",
    bid,
    1,
    { buyer_id: 2, amount: "100000" },
    false,
  ],
  ["a cancellation counts as done if the bid is gone", end, 1, { buyer_id: 2, amount: "100000" }, true],
  ["a cancellation has an unknown outcome if the bid is still there", end, 1, { buyer_id: 1, amount: "100000" }, false],
  [
    "a cancellation has an unknown outcome if the member is unknown",
    end,
    null,
    { buyer_id: 2, amount: "100000" },
    false,
  ],
])("after no response, %s", async (_, request, memberId, offered, hasWorked) => {
  // Without a member, `ownBid` throws instead of returning null. Null would mean "no bid" and make
  // the cancellation look done.
  vi.mocked(signedInMember).mockResolvedValue(memberId === null ? null : UserModel({ id: memberId }));
  const product = jsonResponse({ success: true, data: { id: 7, data_bidders: [offered] } });
  // The order matters: the first call is the POST, which fails, and the second is the product
  // request that looks for the bid.
  server.mockRejectedValueOnce(new NetworkError()).mockResolvedValueOnce(product);
  await (hasWorked ? expect(request()).resolves.toBe(true) : expect(request()).rejects.toThrow(UnknownOutcomeError));
});

test.each([
  ["a try without a response", async () => {}],
  [
    "a try without a response and an expired session",
    async () => {
      // The new token stands for signing in again. The bloc has to keep its sender through this,
      // or the second tap would post blindly and be refused.
      await session.end();
      await session.begin("token-2");
    },
  ],
])("confirms a bid that has arrived if the member sends the same amount again after %s", async (_, signInAgain) => {
  await session.begin("token-1");
  vi.mocked(signedInMember).mockResolvedValue(UserModel({ id: 1 }));
  let isConnected = false;
  let bids: object[] = [];
  server.mockImplementation(async ({ method }) => {
    // Decided before the bid is stored, so that a POST isn't refused because of its own bid.
    const isRefused = method === "POST" && bids.length > 0;
    // The bid is stored before the connection is checked: it arrives although the member gets no
    // response.
    if (method === "POST") bids = [{ buyer_id: 1, amount: "100000" }];
    if (!isConnected) throw new NetworkError();
    return jsonResponse({ success: !isRefused, data: { id: 7, data_bidders: bids } }, isRefused ? 422 : 200);
  });
  const bloc = pageBlocForTests(() => new BiddingBloc(7));
  const tap = () => bloc().add(BiddingEvent.sendAmountBid({ amount: 100_000 }));
  await tap();
  // The POST and the search for the bid have both failed here, so nobody can tell whether the bid
  // was placed.
  expect(bloc().state.sending).toMatchObject({ reason: expect.any(UnknownOutcomeError) });
  await signInAgain();
  isConnected = true;
  // A second POST would get a 422. The tap succeeds because the sender first looks for the bid of
  // 100000 and finds it.
  await tap();
  expect(bloc().state.sending).toMatchObject({ status: "there" });
});

test.each([BiddingEvent.sendAmountBid({ amount: 100_000 }), BiddingEvent.cancelBid()])(
  "tells a member who has left the page that the outcome of %s is unknown",
  async (event) => {
    // A call left over from the previous row could otherwise satisfy the assertion below.
    vi.mocked(showFailure).mockClear();
    const bloc = new BiddingBloc(7);
    server.mockImplementation(async () => {
      // Closes the bloc while its request is under way. Its state no longer reaches a page, so the
      // failure has to be shown by `showFailure`.
      bloc.close();
      throw new NetworkError();
    });
    await bloc.add(event);
    expect(showFailure).toHaveBeenCalledWith(expect.any(UnknownOutcomeError));
  },
);
