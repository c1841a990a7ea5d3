import { useRef } from "react";
import { waiting } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { useInView } from "@/ui/useInView";
import { ExploreBloc, ExploreEvent, type ExploreState, type Section } from "../../explore.bloc";
import { retryHome, useHomeFailure } from "./homeFailure";

/**
 * Returns the properties of a section for a `LoadedSection` or a `LoadedView`. If the section has not been requested
 * yet, it is loaded when more than `fraction` of the element with the returned `ref` comes into view.
 */
export function useSection<S extends Section>(section: S, fraction = 0.1) {
  const ref = useRef<HTMLElement>(null);
  const [content, bloc] = useBloc(ExploreBloc, (state): ExploreState["sections"][S] => state.sections[section]);
  useInView(ref, fraction, () => bloc.add(ExploreEvent.sectionSeen({ section })), !content && bloc);
  return { ref, of: content ?? waiting, retry: retryHome, failure: useHomeFailure(section) };
}
