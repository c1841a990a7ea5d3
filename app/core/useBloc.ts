import { useCallback, useEffect, useRef, useState, useSyncExternalStore } from "react";
import { unsubscribeAll } from "@/platform/runtime";
import type { Listener } from "./bloc";
import { type AnyBloc, type BlocType, onBlocsDiscarded, read, type StateOf } from "./blocs";
import { equal } from "./equal";
import { onStackChange } from "./navigator";
import { usePage } from "./page";

/** The class of a shared bloc, or an instance, such as a page's own bloc. */
type Source<B extends AnyBloc> = BlocType<B> | B;

/**
 * Returns the state to draw, and the bloc to add events to. With `select`, the screen is redrawn only when that part of
 * the state changes. While the page is covered, changes don't redraw it.
 */
export function useBloc<B extends AnyBloc>(source: Source<B>): [StateOf<B>, B];
export function useBloc<B extends AnyBloc, T>(source: Source<B>, select: (state: StateOf<B>) => T): [T, B];
export function useBloc<B extends AnyBloc>(source: Source<B>, select: (state: StateOf<B>) => unknown = itself) {
  const page = usePage();
  const bloc = useCurrent(source);
  const shown = useRef<{ bloc: B; value: unknown }>(undefined);

  const subscribe = useCallback(
    (redraw: () => void) => unsubscribeAll(bloc.listen(redraw), page.onUncover(redraw)),
    [bloc, page],
  );
  const value = useSyncExternalStore(subscribe, () => {
    const last = shown.current;
    if (last && page.isCovered) return last.value;
    const next = select(bloc.state);
    if (last && last.bloc === bloc && equal(last.value, next)) return last.value;
    shown.current = { bloc, value: next };
    return next;
  });
  return [value, bloc];
}
const itself = <S>(state: S) => state;

function useCurrent<B extends AnyBloc>(source: Source<B>): B {
  return useSyncExternalStore(onBlocsDiscarded, () => (typeof source === "function" ? read(source) : source));
}

/**
 * Creates a bloc that belongs to this page alone, for state that two open pages must not share. The bloc is closed when
 * the user leaves the page, even before the page has slid away. When the bloc's lifetime ends, a new bloc replaces it.
 */
export function usePageBloc<B extends AnyBloc>(create: () => B): B {
  const page = usePage();
  const [bloc, setBloc] = useState(create);
  const renew = useRef(create);
  useEffect(() => onBlocsDiscarded((ends) => ends.includes(bloc.lifetime) && setBloc(renew.current())), [bloc]);
  useEffect(() => {
    const endWithPage = () => {
      if (!page.isOpen) bloc.close();
    };
    endWithPage();
    const stop = onStackChange(endWithPage);
    return () => {
      stop();
      bloc.close();
    };
  }, [bloc, page]);
  return bloc;
}

/**
 * Calls the listener for each change of the state. While the page is covered, the listener is not called, unless
 * `covered` is true. When the page is uncovered, the listener gets one call with the last state it saw and the current
 * state, if they differ.
 */
export function useBlocListener<B extends AnyBloc>(
  source: Source<B>,
  listener: Listener<StateOf<B>>,
  { covered = false } = {},
) {
  const page = usePage();
  const bloc = useCurrent(source);
  const current = useRef(listener);
  useEffect(() => {
    current.current = listener;
  });
  // begins with the state of the first render, so that no change is missed before the effect runs
  const seen = useRef({ bloc, state: bloc.state });
  if (seen.current.bloc !== bloc) seen.current = { bloc, state: bloc.state };

  useEffect(() => {
    const tell = (previous: StateOf<B>, next: StateOf<B>) => {
      seen.current = { bloc, state: next };
      current.current(previous, next);
    };
    const catchUp = () => {
      if (!equal(seen.current.state, bloc.state)) tell(seen.current.state, bloc.state);
    };
    const isListening = () => covered || !page.isCovered;
    if (isListening()) catchUp();
    return unsubscribeAll(
      bloc.listen((previous, next) => {
        if (isListening()) tell(previous, next);
      }),
      page.onUncover(catchUp),
    );
  }, [bloc, page, covered]);
}
