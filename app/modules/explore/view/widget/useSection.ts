import { useRef } from "react";
import { useBloc } from "@/core/useBloc";
import { useSeen } from "@/ui/useSeen";
import { ExploreBloc, ExploreEvent, type ExploreState, type Section } from "../../explore.bloc";

/**
 * The content of a section, which is asked for when more than a share of the section comes into view. It is missing until
 * then, and null while it is on its way. Give the reference to the section's element.
 */
export function useSection<S extends Section>(section: S, { fraction = 0.1, retriesEmpty = false } = {}) {
  const ref = useRef<HTMLElement>(null);
  const [content, bloc] = useBloc(ExploreBloc, (state): ExploreState["sections"][S] => state.sections[section]);
  const isMissing = content === undefined;
  useSeen(
    ref,
    fraction,
    () => {
      if (isMissing || (retriesEmpty && content?.length === 0)) bloc.add(ExploreEvent.getSection({ section }));
    },
    isMissing && bloc,
  );
  return [content, ref] as const;
}
