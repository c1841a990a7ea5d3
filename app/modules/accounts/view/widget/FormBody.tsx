import type { ReactNode } from "react";
import { Button, type ButtonProps } from "@/ui/Button";

/** The fields of a page, and below them the button that sends them. */
export function FormBody({ children, ...button }: { children: ReactNode } & ButtonProps) {
  return (
    <div className="mb-(--keyboard) flex min-h-0 flex-1 flex-col gap-16 overflow-y-auto px-16 pt-16 pb-[calc(16*var(--u)+var(--safe-bottom))]">
      {children}
      <div className="pt-8">
        <Button fullWidth {...button} />
      </div>
    </div>
  );
}
