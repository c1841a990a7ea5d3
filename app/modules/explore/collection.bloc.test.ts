/*
 * Checks how a collection's list finds its end when the answers don't name a last page: it has to
 * stop at the first empty page. The HTTP layer is mocked, so the requests can be counted.
 */
import { expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { ProductListEvent } from "@/modules/productList/productList.bloc";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { CollectionBloc } from "./collection.bloc";

vi.mock("@/platform/http");

test("loads pages until a page is empty if the server names no last page", async () => {
  const pages = [[1, 2], [3], []];
  vi.mocked(send).mockImplementation(async ({ url }) => {
    // The server counts pages from 1, the array from 0.
    const ids = pages[Number(new URL(url).searchParams.get("page")) - 1] ?? [];
    return jsonResponse({ success: true, data: { data: ids.map((id) => ({ id })) } });
  });
  const bloc = new CollectionBloc("phone");
  await vi.waitUntil(() => bloc.state.products.status === "there");
  // The first page came with the bloc. Of these four calls, two fetch pages 2 and 3; the other two
  // must send nothing, which makes three requests in all.
  for (let scroll = 0; scroll < 4; scroll++) await bloc.add(ProductListEvent.loadMore());
  expect(valueIn(bloc.state.products)?.map(({ id }) => id)).toEqual([1, 2, 3]);
  expect(send).toHaveBeenCalledTimes(3);
});
