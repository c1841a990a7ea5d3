import type { Bloc, Event, Lifetime } from "./bloc";

// biome-ignore lint/suspicious/noExplicitAny: the types of events and state are known where a bloc is read
export type AnyBloc = Bloc<any, any>;
export type BlocType<B extends AnyBloc> = (new () => B) & { readonly lifetime: Lifetime };
export type StateOf<B> = B extends Bloc<Event & never, infer S> ? S : never;

const blocs = new Map<BlocType<AnyBloc>, AnyBloc>();
const listeners = new Set<(ends: readonly Lifetime[]) => void>();

/** Returns the shared instance of a bloc. The first call creates it. */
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
/**
 * Whether blocs with the lifetime "member" may still hold the work of a member whose session has ended. If not, they
 * hold nothing of an earlier member.
 */
export const blocsAreWaiting = () => areWaiting;

/** Closes the blocs whose lifetime has ended, and ignores their late responses. Mounted screens switch to new blocs. */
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

/** Calls the listener with the lifetimes that have ended. */
export function onBlocsDiscarded(listener: (ends: readonly Lifetime[]) => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
