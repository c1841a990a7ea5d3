import type { ReactNode, Ref } from "react";
import { type Loaded, valueIn } from "@/core/loaded";
import { SectionHeader } from "../content/SectionHeader";
import type { Icon } from "../icon";
import { LoadedView } from "./LoadedView";

interface LoadedSectionProps<T> {
  title: string;
  /** Shown after the title. */
  icon?: Icon;
  /** Opens the whole list, of which the section shows only a part. */
  onSeeAll?: () => void;
  of: Loaded<readonly T[]>;
  retry: () => void;
  /** Shown while loading. Leave it out if the section is often empty: then the section is hidden while it loads. */
  skeleton?: ReactNode;
  /** null hides the section after a failure. Use it if another part of the page already reports the failure. */
  failure?: "section" | null;
  ref?: Ref<HTMLElement>;
  children: (items: readonly T[]) => ReactNode;
}

/** A section of a page that loads and fails on its own. While there is nothing below its title, it is hidden. */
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
