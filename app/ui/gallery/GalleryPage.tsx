import { type ComponentType, lazy, type ReactNode, Suspense } from "react";
import { AppTopBar } from "../bars/AppTopBar";

const groups = Object.entries(import.meta.glob<{ default: ComponentType }>("/app/**/*.gallery.tsx")).map(
  ([file, load]) => ({
    name: /([^/]+)\.gallery/.exec(file)?.[1] ?? file,
    isInKit: file.startsWith("/app/ui/"),
    Group: lazy(load),
  }),
);

/**
 * Shows the components of the UI kit in their variants. `/kit?group=NAME` shows only the components of
 * `NAME.gallery.tsx`, a file of the UI kit or of a module.
 */
export default function GalleryPage({ group }: { group: string }) {
  return (
    <>
      <AppTopBar title="Kit" showBack={false} elevated />
      <div className="flex-1 overflow-y-auto pb-32">
        {groups
          .filter(({ name, isInKit }) => (group ? name === group : isInKit))
          .map(({ name, Group }) => (
            <section key={name} aria-label={name}>
              <h2 className="bg-surface px-16 py-8 font-semibold text-16">{name}</h2>
              <Suspense fallback={<p className="p-16">…</p>}>
                <Group />
              </Suspense>
            </section>
          ))}
      </div>
    </>
  );
}

/** A part of the gallery, such as one component, below its name. */
export function Piece({ name, children }: { name: string; children: ReactNode }) {
  return (
    <div className="flex flex-col gap-8 border-line border-b p-16" data-piece={name}>
      <h3 className="font-mono text-10 text-grey">{name}</h3>
      {children}
    </div>
  );
}
