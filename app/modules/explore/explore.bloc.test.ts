/*
 * Tests the bloc of the explore page against a mocked HTTP layer: which sections it requests and
 * when, how failures, 404s and null answers end up in its state, and which sections the page then
 * shows. The mock records each request and looks up its path in two sets, which a test fills to
 * make single sections fail. These records are shared by all tests and emptied before each one.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { failed, there, valueIn } from "@/core/loaded";
import { session } from "@/core/session";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { ExploreBloc, ExploreEvent, ExploreState, shownSections } from "./explore.bloc";

vi.mock("@/platform/http");

const answer = (data: unknown, status = 200) => jsonResponse({ success: status === 200, data }, status);
const requests: string[] = [];
/**
 * Paths, without "/v1" and the query, that answer with status 500.
 */
const broken = new Set<string>();
/**
 * Paths in the same form that answer with status 404.
 */
const gone = new Set<string>();
beforeEach(async () => {
  requests.length = 0;
  broken.clear();
  gone.clear();
  // The bloc reads the login state when it is created, so each test has to start as a guest.
  await session.end();
  vi.mocked(send).mockImplementation(async ({ url }) => {
    const { pathname, search } = new URL(url);
    // Recorded before the failures are decided, so failed requests are listed too.
    requests.push(pathname.replace("/v1", "") + search);
    if (broken.has(pathname.replace("/v1", ""))) return answer(null, 500);
    if (gone.has(pathname.replace("/v1", ""))) return answer(null, 404);
    // Some endpoints answer with a bare list, others with a page that holds the list in its own
    // `data`. The ids 1 and 7 tell the two apart in the expectations.
    return answer(
      /^\/v1\/(home\/(banner|mostrecent|related)|ref|special|brand|feed\/need)/.test(pathname)
        ? [{ id: 1 }]
        : { data: [{ id: 7 }] },
    );
  });
});

async function openPage() {
  const bloc = new ExploreBloc();
  await settled();
  return bloc;
}
/**
 * Waits on a real timer, which gives the promises of the mocked answers time to finish.
 */
const settled = () => new Promise((done) => setTimeout(done, 5));
const idsIn = (bloc: ExploreBloc, section: "under5") =>
  valueIn(bloc.state.sections[section] ?? null)?.map(({ id }) => id);

test("loads the top of the page at once and other sections on request, and refreshes both", async () => {
  const bloc = await openPage();
  const top = [
    "/brand-category",
    "/feed?page=1&paginate=5&curated=0&category_id=50",
    "/home/banner",
    "/ref_product_category/product/recommended?status=1",
    "/special-category",
  ];
  // Sorted, because the sections load independently and the order of their requests doesn't
  // matter.
  expect(requests.toSorted()).toEqual(top);
  await bloc.add(ExploreEvent.getSection({ section: "under5" }));
  expect(requests.at(-1)).toBe("/home/under5?page=1");
  expect(idsIn(bloc, "under5")).toEqual([7]);

  requests.length = 0;
  // Starting again must repeat all sections requested so far, including `under5`, which was added
  // on request.
  bloc.add(ExploreEvent.started());
  await settled();
  expect(requests.toSorted()).toEqual([...top, "/home/under5?page=1"].toSorted());
});

test("for a member, also loads the tasks and the last seen products", async () => {
  // Has to come before the page is opened: the personal sections are chosen while the bloc is
  // being created.
  await session.begin("token");
  const { sections } = (await openPage()).state;
  expect(requests).toContain("/feed/need_response/get?status=all");
  expect([sections.needResponse?.status, sections.lastSeen?.status]).toEqual(["there", "there"]);
});

test("loads the other sections if a section fails, and keeps a section's content if its refresh fails", async () => {
  broken.add("/ref_product_category/product/recommended");
  const bloc = await openPage();
  expect(bloc.state.sections).toMatchObject({
    categories: { status: "failed" },
    specialCategories: { value: [{ id: 1 }] },
    pokemonCards: { value: [{ id: 7 }] },
  });

  // Swaps the roles for the refresh: the section that failed now loads, and one that had loaded
  // now fails.
  broken.clear();
  broken.add("/special-category");
  bloc.add(ExploreEvent.started());
  await settled();
  // A failed refresh is recorded in `renewal` beside the old value, so the content stays visible.
  expect(bloc.state.sections).toMatchObject({
    categories: { value: [{ id: 1 }], renewal: null },
    specialCategories: { value: [{ id: 1 }], renewal: { status: "failed" } },
  });
});

test("treats a 404 for a collection as an empty section, and a server error as a failure", async () => {
  gone.add("/home/laptopcollection");
  broken.add("/home/pcpartcollection");
  const bloc = await openPage();
  // Seeing one section of the lower part also loads the next two, so `pcParts` is requested
  // without being named here.
  bloc.add(ExploreEvent.sectionSeen({ section: "laptop" }));
  await settled();
  expect(bloc.state.sections).toMatchObject({ laptop: { value: [] }, pcParts: { status: "failed" } });
});

test("treats null as an empty section, for example while there are no banners", async () => {
  vi.mocked(send).mockResolvedValue(answer(null));
  const { sections } = (await openPage()).state;
  // Five is the number of sections that a guest's page loads at the start.
  expect(Object.values(sections)).toEqual(Array(5).fill(there([])));
});

/**
 * The first three sections of the lower part, in page order. With `banners` loaded, the next
 * section that hasn't failed is `hobbies`, at index 3, so four are shown. If `banners` fails as
 * well, nothing has loaded and only `laptop` remains.
 */
const threeFailures = { laptop: failed(""), pcParts: failed(""), phone: failed("") };
test.each([
  ["one section more than has loaded", { laptop: there([]) }, ["laptop", "pcParts"]],
  [
    "a section below three that have failed",
    { banners: there([]), ...threeFailures },
    ["laptop", "pcParts", "phone", "hobbies"],
  ],
  ["no further section if nothing has loaded", { banners: failed(""), ...threeFailures }, ["laptop"]],
])("shows %s", (_, sections, shown) => {
  expect(shownSections(ExploreState({ sections }))).toEqual(shown);
});
