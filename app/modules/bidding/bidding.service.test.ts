import { expect, test, vi } from "vitest";
import { UnknownOutcomeError } from "@/core/api";
import { UserModel } from "@/modules/profile/profile.model";
import { signedInMember } from "@/modules/profile/signedInMember";
import { NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { cancelBid, sendBid } from "./bidding.service";

vi.mock("@/platform/http");
vi.mock("@/modules/profile/signedInMember");

const server = vi.mocked(send);
const { signal } = new AbortController();
const bid = () => sendBid(7, 100_000, signal);
const end = () => cancelBid(7, signal);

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
  vi.mocked(signedInMember).mockResolvedValue(memberId === null ? null : UserModel({ id: memberId }));
  const product = jsonResponse({ success: true, data: { id: 7, data_bidders: [offered] } });
  server.mockRejectedValueOnce(new NetworkError()).mockResolvedValueOnce(product);
  await (hasWorked ? expect(request()).resolves.toBe(true) : expect(request()).rejects.toThrow(UnknownOutcomeError));
});
