/*
 * Gives registration steps their common look: a back button above a scrolling body, a heading, and
 * a progress bar.
 */
import type { ReactNode } from "react";
import { usePage } from "@/core/page";
import { BackButton } from "@/ui/AppTopBar";
import { SegmentedProgressBar } from "@/ui/SegmentedProgressBar";

/** The plain white page of a registration step. */
export function RegistrationPage({ children }: { children: ReactNode }) {
  const page = usePage();
  return (
    <>
      <header className="shrink-0 pt-(--safe-top)">
        <BackButton onPress={() => page.back()} />
      </header>
      <div className="mb-(--keyboard) flex min-h-0 flex-1 flex-col gap-16 overflow-y-auto px-24 pb-[calc(24*var(--u)+var(--safe-bottom))]">
        {children}
      </div>
    </>
  );
}

/**
 * The children land inside a paragraph, so they should be text or inline elements.
 */
export function StepHeading({ title, children }: { title: string; children: ReactNode }) {
  return (
    <div className="flex flex-col gap-4">
      <h1 className="font-semibold text-18">{title}</h1>
      <p className="text-12 leading-135">{children}</p>
    </div>
  );
}

/**
 * Steps count from 1 but the bar's `current` from 0: step 3 becomes 2. The type admits just the
 * four steps that `count` draws.
 */
export function StepProgress({ step }: { step: 1 | 2 | 3 | 4 }) {
  return (
    <div className="flex">
      <SegmentedProgressBar count={4} current={step - 1} cumulative color="brand" segmentWidth={24} />
    </div>
  );
}
