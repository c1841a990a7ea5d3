import type { ReactNode } from "react";

/** The parameters of each route, by the route's name. `app/routes.ts` adds them. */
// biome-ignore lint/suspicious/noEmptyInterface: `app/routes.ts` extends it
export interface RouteParameters {}
type RouteName = keyof RouteParameters;

/** A page as the route table finds it: its name, its address and its content. */
export interface Place {
  readonly name: string;
  readonly location: string;
  readonly title: string;
  readonly isForMembers?: boolean;
  readonly content: () => ReactNode;
}
export interface RouteTable {
  /**
   * Returns the page and its ancestors, outermost first. Ancestors whose parameters are missing are left out.
   * Parameters that only the app may set are ignored if `isLink` is true.
   */
  find(name: string, query: URLSearchParams, isLink?: boolean): readonly Place[];
  /** The name of the route at a path. */
  nameAt(path: string): string | undefined;
}

/** A page or sheet on the stack. `close` closes exactly this layer, and does nothing if the layer is no longer open. */
export class Entry<T = unknown> {
  static #count = 0;
  readonly id = ++Entry.#count;
  /** The value that the layer was closed with; undefined if the user left it or if it was removed. */
  readonly result: Promise<T | undefined>;
  #settle!: (result?: T) => void;
  #isCovered = false;
  #wasReplaced = false;
  readonly #uncoverListeners = new Set<() => void>();
  readonly #backHandlers: (() => boolean)[] = [];
  /** The page beneath must stay hidden, so this page can't be swiped aside. */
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
  /** Whether a page lies above this layer, or the layer is closed. Sheets don't cover. */
  get isCovered(): boolean {
    return this.#isCovered;
  }
  get isOnTop(): boolean {
    return stack.at(-1) === this;
  }
  /** Whether other pages have replaced this layer, for example after a tap on a link. Nobody has closed it then. */
  get wasReplaced(): boolean {
    return this.#wasReplaced;
  }

  /** Whether this is the route's page, with the given parameters. The page may have further parameters. */
  shows<N extends RouteName>(name: N, parameters?: Partial<RouteParameters[N]>): boolean {
    const { searchParams } = readLocation(this.place.location);
    return this.name === name && [...toQuery(parameters)].every(([key, value]) => searchParams.get(key) === value);
  }

  close(result?: T) {
    if (!this.isOpen) return;
    show(stack.filter((entry) => entry !== this));
    this.#settle(result);
  }

  /**
   * Does what the user's "back" does. Handlers that `onBack` has added are called first, and may prevent the closing.
   */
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

  /** Called only in this file. If the layer has just been uncovered, returns a function that tells its listeners. */
  cover(isCovered: boolean): (() => void) | undefined {
    const isUncovered = this.#isCovered && !isCovered;
    this.#isCovered = isCovered;
    return isUncovered ? () => [...this.#uncoverListeners].forEach((tell) => void tell()) : undefined;
  }
  removed() {
    this.#wasReplaced = true;
    this.#settle();
  }
  change(place: Partial<Pick<Place, "location" | "title">>) {
    this.#place = { ...this.#place, ...place };
  }
}

/** Splits a location into its path and its parameters. The host is a placeholder that `URL` requires. */
export const readLocation = (location: string) => new URL(location, "app://velunda");

/** The promise of a layer's result, together with the layer itself: `opened.entry.isOpen`. */
export type Opened<T> = Promise<T | undefined> & { readonly entry: Entry<T> };

/** The route of the main screen. The stack holds it only once, with its tabs and their scroll positions. */
const home = "navigation";

let stack: readonly Entry[] = [];
let table: RouteTable = { find: () => [], nameAt: () => undefined };
let leaveApp: () => void = () => {};
const listeners = new Set<() => void>();

export function setUpNavigator(options: { routes: RouteTable; leaveApp: () => void }) {
  table = options.routes;
  leaveApp = options.leaveApp;
}

/** Returns all open layers, from the bottom to the top. */
export const readStack = () => stack;
export function onStackChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

type Arguments<N extends RouteName> = object extends RouteParameters[N]
  ? [parameters?: RouteParameters[N]]
  : [parameters: RouteParameters[N]];

/**
 * Opens the route's page on top, and promises the value that the page is closed with. The main screen replaces the
 * whole stack, since nothing may lie beneath it.
 */
export function pushNamedRoute<T = unknown, N extends RouteName = RouteName>(
  name: N,
  ...[parameters]: Arguments<N>
): Opened<T> {
  const places = table.find(name, toQuery(parameters));
  if (name !== home) return open(pageOf(places.at(-1)));
  goTo(places);
  return Object.assign(Promise.resolve(undefined), { entry: stack[0] as Entry<T> });
}

/** The topmost page, without the sheets above it. */
export const topPage = () => stack.findLast(({ kind }) => kind === "page");

/** Opens the route's page on top, unless the topmost page is already this page with these parameters. */
export function pushUnlessOnTop<N extends RouteName>(name: N, ...parameters: Arguments<N>) {
  if (!topPage()?.shows(name, ...parameters)) pushNamedRoute(name, ...parameters);
}

/**
 * Replaces the whole stack with the route's page and its ancestors. If the main screen is one of them and is already
 * open, it stays open.
 */
export function goToNamedRoute<N extends RouteName>(name: N, ...[parameters]: Arguments<N>) {
  goTo(table.find(name, toQuery(parameters)));
}

/** Like `goToNamedRoute`, for a location. Set `isLink` to false only if the app itself has written the location. */
export function goToLocation(location: string, { isLink = true } = {}) {
  const { pathname, searchParams } = readLocation(location);
  goTo(table.find(table.nameAt(pathname) ?? pathname, searchParams, isLink));
}

function goTo(places: readonly Place[]) {
  const main = stack.find((entry) => entry.name === home);
  replace(places.map((place) => (place.name === home && main) || pageOf(place)));
}

/**
 * Writes into a page's address what the user has chosen on the page, so that a reload restores it. The page stays open.
 */
export function relocatePage<N extends RouteName>(
  page: { readonly id: number },
  name: N,
  ...[parameters]: Arguments<N>
) {
  const location = table.find(name, toQuery(parameters)).at(-1)?.location;
  if (location) stack.find(({ id }) => id === page.id)?.change({ location });
  show(stack);
}

/** Changes a page's title, for example when the main screen shows another tab. */
export function setPageTitle(page: { readonly id: number }, title: string) {
  stack.find(({ id }) => id === page.id)?.change({ title });
  // a new array, so that the pages are rendered again, with the new title
  show([...stack]);
}

/** Goes back to the topmost page with this name, and closes everything above it. */
export function returnToPage(name: RouteName) {
  const index = stack.findLastIndex((entry) => entry.name === name);
  if (index >= 0) replace(stack.slice(0, index + 1));
}

/** Converts parameters to texts. Missing values are left out. */
function toQuery(parameters: object = {}): URLSearchParams {
  const given = Object.entries(parameters).filter(([, value]) => value !== undefined && value !== null);
  return new URLSearchParams(given.map(([name, value]) => [name, String(value)]));
}

/**
 * Opens a sheet on top without covering the page beneath. Without a title of its own, the sheet has the title of the
 * layer beneath.
 */
export function pushSheet<T>(name: string, content: () => ReactNode, title?: string): Opened<T> {
  const page = stack.at(-1)?.place;
  return open(
    new Entry<T>("sheet", { name, location: page?.location ?? "/", title: title ?? page?.title ?? "", content }),
  );
}

/**
 * Returns a signal that aborts as soon as the user leaves the page or sheet that is now on top. Pass it to whatever a
 * tap has begun there, so that nothing opens after the user has gone elsewhere.
 */
export function leaveSignal(): AbortSignal {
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
 * Calls `lead`, which may open another page, as soon as this page is visible. This way, a late response does not
 * interrupt the user. If the page is closed first, `lead` is never called. Returns a function that cancels the call.
 */
export function whenVisible(page: Pick<Entry, "isOpen" | "isCovered" | "onUncover">, lead: () => void): () => void {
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

/** Handles "back" from outside the pages: the Android key, Escape and the browser's button. */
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
