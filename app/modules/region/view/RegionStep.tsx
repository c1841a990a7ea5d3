/*
 * Draws one level as a quarter of the strip of lists, and makes it inert while another level is
 * shown.
 */
import type { ComponentProps } from "react";
import { PickerPage } from "@/ui/fields/PickerPage";

/**
 * Passes on the picker's props except `noun` and `of`, which come from `title` and `regions`.
 */
type RegionStepProps<T> = Omit<ComponentProps<typeof PickerPage<T>>, "noun" | "title" | "of"> & {
  title: string;
  isShown: boolean;
  regions: ComponentProps<typeof PickerPage<T>>["of"];
};

/** The list for one level, such as the provinces. */
export function RegionStep<T>({ title, isShown, regions, ...list }: RegionStepProps<T>) {
  return (
    <section data-step inert={!isShown} aria-label={title} className="flex h-full w-1/4 flex-col">
      <PickerPage noun={title} of={regions} {...list} />
    </section>
  );
}
