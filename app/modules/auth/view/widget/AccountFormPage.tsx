import type { ReactNode } from "react";
import { AppTopBar } from "@/ui/bars/AppTopBar";

interface AccountFormPageProps {
  /** The title in the top bar. Most of these pages have a `PageHeading` instead. */
  title?: string;
  /** Replaces what the back arrow does. */
  onBack?: () => void;
  children: ReactNode;
}

/** A plain white page for a form about the user's account. */
export function AccountFormPage({ title, onBack, children }: AccountFormPageProps) {
  return (
    <>
      <AppTopBar title={title} onBack={onBack} />
      <div
        className={`mb-(--keyboard) flex min-h-0 flex-1 flex-col gap-16 overflow-y-auto pb-[calc(24*var(--u)+var(--safe-bottom))] ${title ? "px-16 pt-16" : "px-24"}`}
      >
        {children}
      </div>
    </>
  );
}

export function PageHeading({ title, children }: { title: string; children: ReactNode }) {
  return (
    <div className="flex flex-col gap-4">
      <h1 className="font-semibold text-18">{title}</h1>
      <p className="text-12 leading-135">{children}</p>
    </div>
  );
}

/** Shows which of the four steps of a registration is open. */
export function StepProgress({ step }: { step: number }) {
  return (
    <div role="img" aria-label={`Langkah ${step} dari 4`} className="flex gap-4">
      {[1, 2, 3, 4].map((bar) => (
        <span key={bar} className={`h-2 w-24 ${bar <= step ? "bg-brand" : "bg-line"}`} />
      ))}
    </div>
  );
}
