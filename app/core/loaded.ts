import type { Work } from "./bloc";

/**
 * The state of something that is loaded: waiting, failed with a reason, or there. If the server has nothing, the state
 * is "there" with an empty value, so that a failure never looks like an empty list.
 *
 *     addresses: value<Loaded<readonly AddressModel[]>>(waiting),
 *
 *     started: latest((_, work) => load(this, "addresses", getAddresses(work.signal), work)),
 *
 * `submit` uses the same type for a change on the server: null before the change begins, then waiting, failed with a
 * reason, or there with the result.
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
  /** The state of a newer request. The old value stays while that request runs, and if it fails. */
  readonly renewal: Waiting | Failed | null;
}

export const waiting: Waiting = { status: "waiting" };
export const failed = (reason: unknown): Failed => ({ status: "failed", reason });
export const there = <T>(value: T): There<T> => ({ status: "there", value, renewal: null });

/** A bloc's state that has a `Loaded` value in one of its fields. */
export type Holder<F extends string, T, S> = { readonly [N in F]: Loaded<T> | null } & {
  copyWith(changes: { readonly [N in F]?: Loaded<T> }): S;
};

/**
 * Shows the progress of a request in a field of the bloc's state. Errors are thrown again, for the log.
 *
 * Use it to reload a value, too: the old value stays while the new request runs, and if it fails. Only a user who has
 * pulled the page down is told about that failure, and `useRetry` tries again.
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
 * Like `load`, but without keeping an earlier result: for a request about something else than before, such as another
 * category.
 */
export function loadAnew<F extends string, T, S extends Holder<F, T, S>>(
  bloc: { readonly state: S },
  field: F,
  request: Promise<T>,
  work: Work<S>,
) {
  return follow(request, { get: () => null, set: setter(bloc, field, work) });
}

const setter =
  <F extends string, T, S extends Holder<F, T, S>>(bloc: { readonly state: S }, field: F, { emit }: Work<S>) =>
  (now: Loaded<T>) =>
    emit(bloc.state.copyWith({ [field]: now } as { readonly [N in F]: Loaded<T> }));

/** Does what `load` does, for a value that lies deeper in the state, such as one of several values by their ids. */
export async function follow<T>(
  request: Promise<T>,
  { get, set }: { get: () => Loaded<T> | null | undefined; set: (now: Loaded<T>) => void },
) {
  const show = (state: Waiting | Failed) => set(withRenewal(get(), state));
  show(waiting);
  try {
    set(there(await request));
  } catch (error) {
    show(failed(error));
    throw error;
  }
}

/** Returns the state during a reload (`waiting`) or after a failed reload. The last loaded value stays. */
export const withRenewal = <T>(last: Loaded<T> | null | undefined, renewal: Waiting | Failed): Loaded<T> =>
  last?.status === "there" ? { ...last, renewal } : renewal;

/** Waits until all loads have ended, even if some of them fail. Then throws the first failure. */
export async function loadAll(...loads: readonly Promise<unknown>[]) {
  await Promise.allSettled(loads);
  await Promise.all(loads);
}

/** Returns the loaded value, or undefined if there is none. */
export const valueIn = <T>(loaded: Loaded<T> | null): T | undefined =>
  loaded?.status === "there" ? loaded.value : undefined;

/** Returns a copy of `loaded` with a changed value, for example after the server has confirmed a change. */
export const withValue = <T, L extends Loaded<T>>(loaded: L & Loaded<T>, change: (value: T) => T): L =>
  loaded.status === "there" ? { ...loaded, value: change(loaded.value) } : loaded;

/** Returns the failure of the last request, even if an earlier value is still there. */
export function failureOf(loaded: Loaded<unknown> | null): Failed | null {
  const last = loaded?.status === "there" ? loaded.renewal : loaded;
  return last?.status === "failed" ? last : null;
}

/** Whether a request is running, for the first time or again. */
export const isLoading = (loaded: Loaded<unknown> | null) =>
  (loaded?.status === "there" ? loaded.renewal : loaded)?.status === "waiting";
