import { beforeEach, expect, test, vi } from "vitest";
import { session } from "@/core/session";
import { send } from "@/platform/http";
import { ExploreBloc, ExploreEvent } from "./explore.bloc";

vi.mock("@/platform/http", async (original) => ({ ...(await original<object>()), send: vi.fn() }));
vi.mock("@/core/settings", () => ({ settings: { apiUrl: "https://api.test/v1", apiKey: "kunci" } }));
vi.mock("@/core/log");

const answer = (data: unknown, status = 200) => ({
  status,
  headers: {},
  text: JSON.stringify({ success: status === 200, data }),
});
const requests: string[] = [];
const broken = new Set<string>();
beforeEach(async () => {
  requests.length = 0;
  broken.clear();
  await session.end();
  vi.mocked(send).mockImplementation(async ({ url }) => {
    const { pathname, search } = new URL(url);
    requests.push(pathname.replace("/v1", "") + search);
    if (broken.has(pathname.replace("/v1", ""))) return answer(null, 500);
    return answer(
      /^\/v1\/(home\/(banner|mostrecent|related)|ref|special|brand|feed\/need)/.test(pathname)
        ? [{ id: 1 }]
        : { data: [{ id: 7 }] },
    );
  });
});

async function openPage() {
  const bloc = new ExploreBloc();
  await vi.waitFor(() => expect(Object.values(bloc.state.sections).length).toBeGreaterThan(3));
  await settled();
  return bloc;
}
const settled = () => new Promise((done) => setTimeout(done));

test("the top of the page comes at once, all else when it is seen", async () => {
  const bloc = await openPage();
  expect(requests.toSorted()).toEqual([
    "/brand-category",
    "/feed?page=1&paginate=5&curated=0&category_id=50",
    "/home/banner",
    "/ref_product_category/product/recommended?status=1",
    "/special-category",
  ]);
  await bloc.add(ExploreEvent.getSection({ section: "under5" }));
  expect(requests.at(-1)).toBe("/home/under5?page=1");
  expect(bloc.state.sections.under5?.map(({ id }) => id)).toEqual([7]);

  await bloc.add(ExploreEvent.started());
  expect(bloc.state.sections.under5).toBeUndefined();
});

test("members also learn what waits for them", async () => {
  await session.begin("token");
  const bloc = await openPage();
  expect(requests).toContain("/feed/need_response/get?status=all");
  expect(bloc.state.sections.needResponse).toHaveLength(1);
});

test("a section that fails leaves the others alone, and no gap where the page can do without it", async () => {
  broken.add("/home/banner").add("/ref_product_category/product/recommended");
  const { sections } = (await openPage()).state;
  expect(sections).toMatchObject({
    banners: [],
    categories: null,
    specialCategories: [{ id: 1 }],
    pokemonCards: [{ id: 7 }],
  });
});
