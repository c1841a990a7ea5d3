import type { ReactNode } from "react";

/** The parameters of every route by its name. The route table adds them. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the route table
export interface RouteParameters {}
export type RouteName = keyof RouteParameters;

/** What the route table answers for a name: the page and its ancestors, outermost first. */
export interface Place {
  readonly name: string;
  readonly location: string;
  readonly title: string;
  readonly isForMembers?: boolean;
  readonly content: () => ReactNode;
}
export interface RouteTable {
  /** The ancestors that lack their parameters are left out. A link can't give every parameter. */
  find(name: string, query: URLSearchParams, isLink?: boolean): readonly Place[];
  /** The name of the route at a path. */
  nameAt(path: string): string | undefined;
}

/**
 * One page or sheet on the stack. It has an identity: whatever closes it, closes this one and no other, and does
 * nothing when it is gone.
 */
export class Entry<T = unknown> {
  static #count = 0;
  readonly id = ++Entry.#count;
  /** What the entry is closed with; nothing when it was left or removed. */
  readonly result: Promise<T | undefined>;
  #settle!: (result?: T) => void;
  #isCovered = false;
  readonly #uncoverListeners = new Set<() => void>();
  readonly #backHandlers: (() => boolean)[] = [];
  /** Whoever sees this page must not see the one beneath, so it can't be swiped aside. */
  hidesBeneath = false;
  #place: Place;

  constructor(
    readonly kind: "page" | "sheet",
    place: Place,
  ) {
    this.#place = place;
    this.result = new Promise((done) => {
      this.#settle = done;
    });
  }

  get place(): Place {
    return this.#place;
  }
  get name(): string {
    return this.place.name;
  }
  get isOpen(): boolean {
    return stack.includes(this as Entry);
  }
  /** A page lies above it, or it is closed and about to vanish. Sheets do not cover. */
  get isCovered(): boolean {
    return this.#isCovered;
  }
  get isOnTop(): boolean {
    return stack.at(-1) === this;
  }

  /** It is this route's page, with these parameters at least. */
  shows<N extends RouteName>(name: N, parameters?: Partial<RouteParameters[N]>): boolean {
    const { searchParams } = readLocation(this.place.location);
    return this.name === name && [...toQuery(parameters)].every(([key, value]) => searchParams.get(key) === value);
  }

  close(result?: T) {
    if (!this.isOpen) return;
    show(stack.filter((entry) => entry !== this));
    this.#settle(result);
  }

  /** Leaves as a person does: whoever took over "back" is asked first. */
  back() {
    if (!this.isOpen) return;
    for (const handler of [...this.#backHandlers].reverse()) if (handler()) return;
    if (stack.length > 1) this.close();
    else leaveApp();
  }

  onBack(handler: () => boolean): () => void {
    this.#backHandlers.push(handler);
    return () => void this.#backHandlers.splice(this.#backHandlers.indexOf(handler), 1);
  }
  onUncover(listener: () => void): () => void {
    this.#uncoverListeners.add(listener);
    return () => void this.#uncoverListeners.delete(listener);
  }

  /** For the stack alone. */
  cover(isCovered: boolean): (() => void) | undefined {
    const isUncovered = this.#isCovered && !isCovered;
    this.#isCovered = isCovered;
    return isUncovered ? () => [...this.#uncoverListeners].forEach((tell) => void tell()) : undefined;
  }
  removed() {
    this.#settle();
  }
  change(place: Partial<Pick<Place, "location" | "title">>) {
    this.#place = { ...this.#place, ...place };
  }
}

/** A location with its path and its parameters apart. It has no host, which `URL` asks for. */
export const readLocation = (location: string) => new URL(location, "app://velunda");

/** The promise of a result that also knows its entry: `opened.entry.isOpen`. */
export type Opened<T> = Promise<T | undefined> & { readonly entry: Entry<T> };

/** The main screen's route. The stack holds it once, with its tabs and their scroll positions. */
const home = "navigation";

let stack: readonly Entry[] = [];
let table: RouteTable = { find: () => [], nameAt: () => undefined };
let leaveApp: () => void = () => {};
const listeners = new Set<() => void>();

export function setUpNavigator(options: { routes: RouteTable; leaveApp: () => void }) {
  table = options.routes;
  leaveApp = options.leaveApp;
}

/** All entries, drawn in order. */
export const readStack = () => stack;
export function onStackChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

type Arguments<N extends RouteName> = object extends RouteParameters[N]
  ? [parameters?: RouteParameters[N]]
  : [parameters: RouteParameters[N]];

/** Puts the route's page on top and promises the value that it closes with. Nothing lies beneath the main screen. */
export function pushNamedRoute<T = unknown, N extends RouteName = RouteName>(
  name: N,
  ...[parameters]: Arguments<N>
): Opened<T> {
  const places = table.find(name, toQuery(parameters));
  if (name !== home) return open(pageOf(places.at(-1)));
  goTo(places);
  return Object.assign(Promise.resolve(undefined), { entry: stack[0] as Entry<T> });
}

/** The page on top, whatever sheets lie above it. */
export const topPage = () => stack.findLast(({ kind }) => kind === "page");

/** Opens a page above what is open, unless that very page is on top already. */
export function pushUnlessOnTop<N extends RouteName>(name: N, ...parameters: Arguments<N>) {
  if (!topPage()?.shows(name, ...parameters)) pushNamedRoute(name, ...parameters);
}

/** Makes the route and its ancestors the whole stack. The main screen stays the one it was. */
export function goToNamedRoute<N extends RouteName>(name: N, ...[parameters]: Arguments<N>) {
  goTo(table.find(name, toQuery(parameters)));
}

/** The same for a location that a link means, or one that the app itself has shown before. */
export function goToLocation(location: string, { isLink = true } = {}) {
  const { pathname, searchParams } = readLocation(location);
  goTo(table.find(table.nameAt(pathname) ?? pathname, searchParams, isLink));
}

function goTo(places: readonly Place[]) {
  const main = stack.find((entry) => entry.name === home);
  replace(places.map((place) => (place.name === home && main) || pageOf(place)));
}

/** Writes into a page's address what has been chosen there, so that a reload finds it. The page stays as it is. */
export function relocatePage<N extends RouteName>(
  page: { readonly id: number },
  name: N,
  ...[parameters]: Arguments<N>
) {
  const location = table.find(name, toQuery(parameters)).at(-1)?.location;
  if (location) stack.find(({ id }) => id === page.id)?.change({ location });
  show(stack);
}

/** Names a page anew that shows something else now, as the main screen does with each of its tabs. */
export function nameAnew(page: { readonly id: number }, title: string) {
  stack.find(({ id }) => id === page.id)?.change({ title });
  show([...stack]);
}

/** Leads back to the last open page of this name: whatever lies above it goes. */
export function returnToPage(name: RouteName) {
  const index = stack.findLastIndex((entry) => entry.name === name);
  if (index >= 0) replace(stack.slice(0, index + 1));
}

/** Every value travels as text, and what is missing not at all. */
function toQuery(parameters: object = {}): URLSearchParams {
  const given = Object.entries(parameters).filter(([, value]) => value !== undefined && value !== null);
  return new URLSearchParams(given.map(([name, value]) => [name, String(value)]));
}

/** Opens a layer above the page on top, without covering it. It goes by the page's title, unless it has its own. */
export function pushSheet<T>(name: string, content: () => ReactNode, title?: string): Opened<T> {
  const page = stack.at(-1)?.place;
  return open(
    new Entry<T>("sheet", { name, location: page?.location ?? "/", title: title ?? page?.title ?? "", content }),
  );
}

/**
 * Aborts as soon as somebody leaves the page or sheet that is on top now. What a tap there has begun ends with that, and
 * nothing opens behind his back.
 */
export function untilLeft(): AbortSignal {
  const begunOn = stack.at(-1);
  const left = new AbortController();
  const stop = onStackChange(() => {
    if (begunOn?.isOpen && !begunOn.isCovered) return;
    stop();
    left.abort();
  });
  return left.signal;
}

/**
 * Calls `lead`, which opens another page, as soon as this page is seen: at once, or when nothing covers it any more. So
 * an answer that comes late interrupts nobody. If the page was left, `lead` is never called.
 */
export function whenSeen(page: Pick<Entry, "isOpen" | "isCovered" | "onUncover">, lead: () => void): () => void {
  if (!page.isCovered) {
    lead();
    return () => {};
  }
  const stop = page.onUncover(() => {
    stop();
    lead();
  });
  return stop;
}

/** "Back" from outside the pages: the Android key, Escape, the browser's button. */
export function goBack() {
  stack.at(-1)?.back();
}

function open<T>(entry: Entry<T>): Opened<T> {
  show([...stack, entry as Entry]);
  return Object.assign(entry.result, { entry });
}

function pageOf<T>(place: Place | undefined): Entry<T> {
  if (!place) throw new Error("no such route");
  return new Entry("page", place);
}

function replace(next: readonly Entry[]) {
  const gone = stack.filter((entry) => !next.includes(entry));
  show(next);
  for (const entry of gone) entry.removed();
}

function show(next: readonly Entry[]) {
  const top = next.findLastIndex((entry) => entry.kind === "page");
  for (const entry of stack) if (!next.includes(entry)) entry.cover(true);
  stack = next;
  const uncovered = next.map((entry, index) => entry.cover(index < top));
  for (const listener of [...listeners]) listener();
  for (const tell of uncovered) tell?.();
}
