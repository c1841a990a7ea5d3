/*
 * Checks how CategoriesProductBloc stores children by parent when answers are late, fail or hold
 * nothing. HTTP is mocked, and the first test decides itself when each request is answered.
 */
import { expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { CategoriesProductBloc, CategoriesProductEvent } from "./categoriesProduct.bloc";

vi.mock("@/platform/http");

type Answer = Awaited<ReturnType<typeof send>>;
const answer = (...ids: number[]) =>
  jsonResponse({ success: true, data: { data: ids.map((id) => ({ id, discount_rate: 5 })) } });

test("assigns the children to their parents when the responses arrive in another order", async () => {
  const answers = new Map<string | undefined, (answer: Answer | Promise<Answer>) => void>();
  // Leaves each request open and keeps its resolver under the last part of the URL: "2" for the
  // children of category 2, "ref_product_category" for the parents.
  vi.mocked(send).mockImplementation(({ url }) => new Promise((done) => void answers.set(url.split("/").at(-1), done)));
  const bloc = new CategoriesProductBloc();
  const childrenOf = (id: number) => valueIn(bloc.state.childCategories[id] ?? null)?.map((child) => child.id);
  // Id 1 is asked for twice on purpose. The second event is dropped while the first still runs, so
  // there are four requests: one for the parents, sent by the constructor, and three for children.
  const loads = [1, 2, 3, 1].map((id) => bloc.add(CategoriesProductEvent.getChildCategories({ id })));
  await vi.waitUntil(() => answers.size === 4);

  // Resolving with a rejected promise makes the request itself fail, and only parent 3 may be
  // affected.
  answers.get("3")?.(Promise.reject(new NetworkError()));
  answers.get("2")?.(answer(21, 22));
  answers.get("ref_product_category")?.(answer(1, 2, 3));
  answers.get("1")?.(answer(11));
  await Promise.all(loads);

  expect([childrenOf(1), childrenOf(2), childrenOf(3)]).toEqual([[11], [21, 22], undefined]);
  expect(bloc.state.childCategories[3]?.status).toBe("failed");
  expect(valueIn(bloc.state.parentCategories)).toHaveLength(3);
  expect(send).toHaveBeenCalledTimes(4);
});

test.each([404, 200])("shows no children when the marketplace answers with %d and null", async (status) => {
  vi.mocked(send).mockResolvedValue(jsonResponse({ success: true, data: null }, status));
  const bloc = new CategoriesProductBloc();
  await bloc.add(CategoriesProductEvent.getChildCategories({ id: 1 }));
  // The result is an empty list and not a failure, for a 404 as well as for a 200 without data.
  expect(valueIn(bloc.state.childCategories[1] ?? null)).toEqual([]);
});
