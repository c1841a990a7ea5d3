/*
 * Runs blocs against requests that stay open until a test answers them, so each test chooses the
 * order of the responses. A loading handler in `ShopBloc` puts its question into `answers` and,
 * once answered, appends it to `log`. So `asked()` tells which loads started, and `log` which
 * results counted. Handlers start asynchronously, so a test must await `settle` or `answer` before
 * it checks their effects.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { Bloc, droppable, type EventOf, events, latest, queued } from "./bloc";
import { discardBlocs, read } from "./blocs";
import { type RecordOf, record, value } from "./record";

const ShopEvent = events<{
  search: { word: string };
  refresh: void;
  nextPage: void;
  pay: { order: number };
  say: { word: string };
  rename: { name: string };
  fail: void;
}>("ShopEvent");
const ShopState = record("ShopState", { log: value<readonly string[]>([]), name: value("") });
type ShopState = RecordOf<typeof ShopState>;

/** The requests of the current test. Each is answered only when the test calls `answer`. */
let answers: { question: string; answer: () => void; signal: AbortSignal }[] = [];
/**
 * Records the signal but doesn't react to it: an aborted request can still be answered, which
 * gives the tests their late responses.
 */
const ask = (question: string, signal: AbortSignal) =>
  new Promise<void>((answer) => answers.push({ question, answer, signal }));
/**
 * Answers the first request with this question; answered ones stay in the list.
 */
const answer = async (question: string) => {
  answers.find((open) => open.question === question)?.answer();
  await settle();
};
/**
 * The timer fires only after the pending promise callbacks have run, including those they add.
 */
const settle = () => new Promise((done) => setTimeout(done));
const asked = () => answers.map(({ question }) => question);

class ShopBloc extends Bloc<EventOf<typeof ShopEvent>, ShopState> {
  /**
   * `search`, `refresh` and `nextPage` share a group, so the rule of each one sees the running
   * tasks of all three. `pay` is kept apart by order number.
   */
  protected readonly handlers = this.define({
    search: latest(({ word }, work) => this.note(word, work), { group: "list" }),
    refresh: latest((_, work) => this.note("refresh", work), { group: "list" }),
    nextPage: droppable((_, work) => this.note("page 2", work), { group: "list" }),
    pay: droppable(({ order }, work) => this.note(`pay ${order}`, work), { by: ({ order }) => order }),
    say: queued(({ word }, work) => this.note(word, work)),
    rename: ({ name }, { emit }) => emit(this.state.copyWith({ name })),
    fail: () => {
      throw new TypeError("rahasia");
    },
  });
  constructor() {
    super(ShopState());
  }
  /**
   * Reads the state after the await, so that entries logged during the wait are kept.
   */
  private async note(what: string, { emit, signal }: { emit(state: ShopState): void; signal: AbortSignal }) {
    await ask(what, signal);
    emit(this.state.copyWith({ log: [...this.state.log, what] }));
  }
}

let shop: ShopBloc;
beforeEach(() => {
  answers = [];
  shop = new ShopBloc();
});

test("handles events in order, after the running code has finished", async () => {
  shop.add(ShopEvent.rename({ name: "a" }));
  shop.add(ShopEvent.rename({ name: "b" }));
  expect(shop.state.name).toBe("");
  await settle();
  expect(shop.state.name).toBe("b");
});

test("aborts earlier loads of the same group, and ignores their late responses", async () => {
  shop.add(ShopEvent.search({ word: "kartu" }));
  shop.add(ShopEvent.search({ word: "konsol" }));
  shop.add(ShopEvent.refresh());
  await settle();
  // The signals stand in the order of asking: kartu, konsol, refresh. The answers below arrive in
  // reverse.
  expect(answers.map(({ signal }) => signal.aborted)).toEqual([true, true, false]);
  for (const question of ["refresh", "konsol", "kartu"]) await answer(question);
  expect(shop.state.log).toEqual(["refresh"]);
});

test("resolves an aborted load only when the newest load has ended, so that its result is there", async () => {
  // Reads the log at the moment the first `add` resolves. By then `refresh` has aborted kartu, and
  // konsol has aborted `refresh`.
  const logged = shop.add(ShopEvent.search({ word: "kartu" })).then(() => shop.state.log);
  await settle();
  shop.add(ShopEvent.refresh());
  await answer("kartu");
  shop.add(ShopEvent.search({ word: "konsol" }));
  await answer("refresh");
  await answer("konsol");
  expect(await logged).toEqual(["konsol"]);
});

test("requests the next page once, but not during a search, and ignores its response after a new search", async () => {
  shop.add(ShopEvent.nextPage());
  shop.add(ShopEvent.nextPage());
  shop.add(ShopEvent.search({ word: "kartu" }));
  shop.add(ShopEvent.nextPage());
  await settle();
  // The second page event finds the first still running, and the third finds the search, so both
  // are dropped.
  expect(asked()).toEqual(["page 2", "kartu"]);
  await answer("page 2");
  await answer("kartu");
  expect(shop.state.log).toEqual(["kartu"]);
});

test("handles a double tap once for each order, and handles a later tap again", async () => {
  for (const order of [1, 1, 2]) shop.add(ShopEvent.pay({ order }));
  await settle();
  expect(asked()).toEqual(["pay 1", "pay 2"]);
  await answer("pay 1");
  shop.add(ShopEvent.pay({ order: 1 }));
  await settle();
  expect(asked()).toEqual(["pay 1", "pay 2", "pay 1"]);
});

test("handles queued events one after the other", async () => {
  for (const word of ["halo", "masih ada?", "oke"]) shop.add(ShopEvent.say({ word }));
  await settle();
  expect(asked()).toEqual(["halo"]);
  // Each answer also lets the next event start, so its question is there when the loop reaches it.
  for (const word of ["halo", "masih ada?", "oke"]) await answer(word);
  expect(shop.state.log).toEqual(["halo", "masih ada?", "oke"]);
});

test("never handles a queued event whose turn had not come when the bloc was closed", async () => {
  for (const word of ["halo", "masih ada?"]) shop.add(ShopEvent.say({ word }));
  await settle();
  // Aborts both tasks, so when halo ends, the waiting one skips its handler.
  shop.close();
  await answer("halo");
  expect(asked()).toEqual(["halo"]);
});

test("calls listeners with the previous and the new state, but not for an equal state", async () => {
  const seen: string[] = [];
  shop.listen((previous, next) => seen.push(`${previous.name}>${next.name}`));
  for (const name of ["a", "a", "b"]) shop.add(ShopEvent.rename({ name }));
  await settle();
  expect(seen).toEqual([">a", "a>b"]);
});

test("logs which event failed, but not the error's message", async () => {
  const log = vi.spyOn(console, "error").mockImplementation(() => {});
  // Resolves although the handler throws, because `add` catches the error and logs it with the
  // event's label.
  await shop.add(ShopEvent.fail());
  expect(log.mock.calls.join()).toContain("ShopEvent.fail");
  expect(log.mock.calls.join()).not.toContain("rahasia");
  log.mockRestore();
});

test("discards a shared bloc and ignores its late response when a user signs in", async () => {
  const first = read(ShopBloc);
  expect(read(ShopBloc)).toBe(first);
  first.add(ShopEvent.pay({ order: 1 }));
  await settle();
  // `ShopBloc` inherits the lifetime "session", which a sign-in ends, so its instance is closed
  // and removed.
  discardBlocs("sign-in");
  await answer("pay 1");
  expect(first.state.log).toEqual([]);
  expect(read(ShopBloc)).not.toBe(first);
});
