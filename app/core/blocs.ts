import type { Bloc, Event, Lifetime } from "./bloc";

// biome-ignore lint/suspicious/noExplicitAny: a bloc's events and state are known where it is read
export type AnyBloc = Bloc<any, any>;
export type BlocType<B extends AnyBloc> = (new () => B) & { readonly lifetime: Lifetime };
export type StateOf<B> = B extends Bloc<Event & never, infer S> ? S : never;

const blocs = new Map<BlocType<AnyBloc>, AnyBloc>();
const listeners = new Set<(ends: readonly Lifetime[]) => void>();

/** The one instance of a bloc, made when first read. */
export function read<B extends AnyBloc>(type: BlocType<B>): B {
  let bloc = blocs.get(type) as B | undefined;
  if (!bloc) {
    bloc = new type();
    blocs.set(type, bloc);
  }
  return bloc;
}

const ending = {
  "sign-in": ["session"],
  "sign-out": ["session", "sign-in"],
  "member-gone": ["member"],
} as const satisfies Record<string, readonly Lifetime[]>;

let areWaiting = false;
/** Whether a member's blocs wait for him, after an expiry. Once they are gone, what a guest begins is his own. */
export const blocsAreWaiting = () => areWaiting;

/** Ends the blocs that know the last user, and their late answers with them. Mounted screens move to new ones. */
export function discardBlocs(at: keyof typeof ending) {
  if (at !== "sign-in") areWaiting = at === "sign-out";
  const ends: readonly Lifetime[] = ending[at];
  for (const [type, bloc] of [...blocs]) {
    if (!ends.includes(type.lifetime)) continue;
    blocs.delete(type);
    bloc.close();
  }
  for (const listener of [...listeners]) listener(ends);
}

/** Tells which lifetimes have ended. */
export function onBlocsDiscarded(listener: (ends: readonly Lifetime[]) => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
