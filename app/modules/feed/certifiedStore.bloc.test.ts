/*
 * Checks how the bloc of the certified stores turns its two events into requests and fills two
 * separate parts of its state. Only the HTTP module is mocked, so the tests compare the URLs that
 * go out and the state that results from the replies.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { CertifiedStoreBloc, CertifiedStoreEvent } from "./certifiedStore.bloc";

vi.mock("@/platform/http");

const answer = (data: unknown) => jsonResponse({ success: true, data });
/**
 * Cuts off the base address, which leaves path and query in the order of the calls.
 */
const asked = () => vi.mocked(send).mock.calls.map(([{ url }]) => url.replace("https://api.test/v1", ""));
beforeEach(() => void vi.mocked(send).mockReset());

test("loads the stores and their products from the same path, each list in its own order", async () => {
  vi.mocked(send).mockImplementation(async ({ url }) => {
    const isFeed = url.includes("type=feed");
    // Both lists use one path, so only `type=feed` tells them apart. The differing ids would
    // reveal a reply that lands in the wrong list.
    return answer({ last_page: 1, data: [{ id: isFeed ? 7 : 1 }] });
  });
  const bloc = new CertifiedStoreBloc();
  await Promise.all([
    bloc.add(CertifiedStoreEvent.getCertifiedStore({ filter: "highest" })),
    bloc.add(CertifiedStoreEvent.getFeedCertified({ filter: "recommendation" })),
  ]);
  expect(asked()).toEqual([
    "/feed/certified?page=1&sort_price=highest",
    "/feed/certified?page=1&paginate=20&curated=0&sort_price=recommendation&type=feed",
  ]);
  expect(valueIn(bloc.state.listCertifiedStore)?.map(({ id }) => id)).toEqual([1]);
  expect(valueIn(bloc.state.products)?.map(({ id }) => id)).toEqual([7]);
});

test("keeps the loaded stores when a reload fails", async () => {
  // The second reply reports success but holds no list, and that alone makes the reload fail.
  vi.mocked(send)
    .mockResolvedValueOnce(answer({ data: [{ id: 1 }] }))
    .mockResolvedValueOnce(answer({}));
  const bloc = new CertifiedStoreBloc();
  await bloc.add(CertifiedStoreEvent.getCertifiedStore({ filter: null }));
  await bloc.add(CertifiedStoreEvent.getCertifiedStore({ filter: "review" }));
  expect(bloc.state.listCertifiedStore).toMatchObject({ value: [{ id: 1 }], renewal: { status: "failed" } });
});
