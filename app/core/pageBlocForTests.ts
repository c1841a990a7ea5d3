import { type AnyBloc, onBlocsDiscarded } from "./blocs";

/**
 * Does what `usePageBloc` does, without a page: when the bloc's lifetime ends, a new bloc replaces it. Returns a function
 * that returns the present bloc.
 */
export function pageBlocForTests<B extends AnyBloc>(create: () => B): () => B {
  let bloc = create();
  onBlocsDiscarded((ends) => {
    if (!ends.includes(bloc.lifetime)) return;
    bloc.close();
    bloc = create();
  });
  return () => bloc;
}
