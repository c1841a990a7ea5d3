import type { Work } from "./bloc";

/**
 * Something that is loaded: on its way, failed with its reason, or there. "Nothing there" is an answer of the server, an
 * empty value, and never the look of a failure.
 *
 *     addresses: value<Loaded<readonly AddressModel[]>>(waiting),
 *
 *     started: latest((_, work) => load(this, "addresses", getAddresses(work.signal), work)),
 *
 * A change of something on the server goes the same way, by `submit`: null before it begins, then waiting, refused with
 * the reason, or confirmed with the answer.
 */
export type Loaded<T> = Waiting | Failed | There<T>;

export interface Waiting {
  readonly status: "waiting";
}
export interface Failed {
  readonly status: "failed";
  readonly reason: unknown;
}
export interface There<T> {
  readonly status: "there";
  readonly value: T;
  /** What is there stays while a newer answer is on its way, and when that fails. */
  readonly renewal: Waiting | Failed | null;
}

export const waiting: Waiting = { status: "waiting" };
export const failed = (reason: unknown): Failed => ({ status: "failed", reason });
export const there = <T>(value: T): There<T> => ({ status: "there", value, renewal: null });

/** A bloc's state that holds something loaded in one of its fields. */
type Holder<F extends string, T, S> = { readonly [N in F]: Loaded<T> | null } & {
  copyWith(changes: { readonly [N in F]?: Loaded<T> }): S;
};

/**
 * Shows in a field of the bloc's state how a request goes. A failure is thrown on, for the log.
 *
 * To renew what is there is the same: it stays while the newer answer is on its way, and when that fails. Nobody is told
 * but who has pulled the page down, and `useRetry` tries again.
 */
export function load<F extends string, T, S extends Holder<F, T, S>>(
  bloc: { readonly state: S },
  field: F,
  request: Promise<T>,
  work: Work<S>,
) {
  return follow(request, { get: () => bloc.state[field], set: setter(bloc, field, work) });
}

/**
 * The same for a change of something on the server: nothing of an earlier one stays. `afterwards`, whatever the answer,
 * also a lost one, what shows the thing is read anew. Nobody waits for that: the next try may begin at once.
 */
export async function submit<F extends string, T, S extends Holder<F, T, S>>(
  bloc: { readonly state: S },
  field: F,
  request: Promise<T>,
  work: Work<S>,
  afterwards?: () => void,
) {
  try {
    await follow(request, { get: () => null, set: setter(bloc, field, work) });
  } finally {
    afterwards?.();
  }
}

const setter =
  <F extends string, T, S extends Holder<F, T, S>>(bloc: { readonly state: S }, field: F, { emit }: Work<S>) =>
  (now: Loaded<T>) =>
    emit(bloc.state.copyWith({ [field]: now } as { readonly [N in F]: Loaded<T> }));

/** What `load` does, for something that lies deeper in a state, as one of many by their ids. */
export async function follow<T>(
  request: Promise<T>,
  { get, set }: { get: () => Loaded<T> | null | undefined; set: (now: Loaded<T>) => void },
) {
  const show = (state: Waiting | Failed) => {
    const last = get();
    set(last?.status === "there" ? { ...last, renewal: state } : state);
  };
  show(waiting);
  try {
    set(there(await request));
  } catch (error) {
    show(failed(error));
    throw error;
  }
}

/** Several at once: each fails for itself, and all come to their end. */
export async function loadAll(...loads: readonly Promise<unknown>[]) {
  await Promise.allSettled(loads);
  await Promise.all(loads);
}

/** What is there, as far as it is. */
export const valueIn = <T>(loaded: Loaded<T> | null): T | undefined =>
  loaded?.status === "there" ? loaded.value : undefined;

/** The same with another value, as when the server has confirmed a change of it. */
export const withValue = <T, L extends Loaded<T>>(loaded: L & Loaded<T>, change: (value: T) => T): L =>
  loaded.status === "there" ? { ...loaded, value: change(loaded.value) } : loaded;

/** Why the last request failed, also when an earlier answer is still there. */
export function failureOf(loaded: Loaded<unknown> | null): Failed | null {
  const last = loaded?.status === "there" ? loaded.renewal : loaded;
  return last?.status === "failed" ? last : null;
}

/** A request is on its way, for the first time or again. */
export const isLoading = (loaded: Loaded<unknown> | null) =>
  (loaded?.status === "there" ? loaded.renewal : loaded)?.status === "waiting";
