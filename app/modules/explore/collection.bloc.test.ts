import { beforeEach, expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { send } from "@/platform/http";
import { CollectionBloc, CollectionEvent } from "./collection.bloc";

vi.mock("@/platform/http", async (original) => ({ ...(await original<object>()), send: vi.fn() }));
vi.mock("@/core/settings", () => ({ settings: { apiUrl: "https://api.test/v1", apiKey: "kunci" } }));
vi.mock("@/core/log");

const server = vi.mocked(send);
const answer = (id: number) => ({
  status: 200,
  headers: {},
  text: JSON.stringify({ success: true, data: { last_page: 5, data: [{ id }] } }),
});
beforeEach(() => {
  server.mockReset();
  server.mockImplementation(async ({ url }) => answer(Number(new URL(url).searchParams.get("page"))));
});
const idsIn = (bloc: CollectionBloc) => valueIn(bloc.state.products)?.map(({ id }) => id) ?? [];
const open = (collection: "laptop" | "phone") => CollectionEvent.getCollectionSection({ collection });

test("a late page of one collection never joins another", async () => {
  const bloc = new CollectionBloc();
  await bloc.add(open("laptop"));
  let deliver = () => {};
  server.mockImplementationOnce(
    () =>
      new Promise((done) => {
        deliver = () => done(answer(99));
      }),
  );
  const late = bloc.add(CollectionEvent.loadMore());
  await bloc.add(open("phone"));
  deliver();
  await late;
  expect(idsIn(bloc)).toEqual([1]);
  expect(bloc.state.products.query).toBe("phone");
});

test("a failed page leaves the others; a collection that failed shows nothing of the last one", async () => {
  const bloc = new CollectionBloc();
  await bloc.add(open("laptop"));
  server.mockRejectedValueOnce(new Error("offline"));
  await bloc.add(CollectionEvent.loadMore());
  expect(bloc.state.products).toMatchObject({ next: { status: "failed" }, page: 1 });
  await bloc.add(CollectionEvent.refresh());
  expect(bloc.state.products.next).toBeNull();

  server.mockRejectedValueOnce(new Error("offline"));
  await bloc.add(open("phone"));
  expect(idsIn(bloc)).toEqual([]);
});
