import type { ReactNode, Ref } from "react";
import { type Loaded, valueIn } from "@/core/loaded";
import type { Icon } from "./icon";
import { LoadedView } from "./LoadedView";
import { SectionHeader } from "./SectionHeader";

interface LoadedSectionProps<T> {
  title: string;
  /** Stands behind the title. */
  icon?: Icon;
  /** The way to all that the section shows a part of. */
  onSeeAll?: () => void;
  of: Loaded<readonly T[]>;
  retry: () => void;
  /** Left out where there may well be nothing to show: such a section takes its place when it has something. */
  skeleton?: ReactNode;
  /** null where another part of the page tells of the failure, and this one hides. */
  failure?: "section" | null;
  ref?: Ref<HTMLElement>;
  children: (items: readonly T[]) => ReactNode;
}

/** A part of a page that loads and fails for itself. Its title never stands over nothing. */
export function LoadedSection<T>({
  title,
  icon,
  onSeeAll,
  of: loaded,
  retry,
  skeleton = null,
  failure = "section",
  ref,
  children,
}: LoadedSectionProps<T>) {
  const hasNothing = { waiting: !skeleton, failed: !failure, there: valueIn(loaded)?.length === 0 }[loaded.status];
  return (
    <section ref={ref} aria-label={title} hidden={hasNothing} className="flex flex-col gap-8 px-16">
      <SectionHeader title={title} icon={icon} onSeeAll={onSeeAll} />
      <LoadedView of={loaded} retry={retry} skeleton={skeleton} failure={failure}>
        {children}
      </LoadedView>
    </section>
  );
}
