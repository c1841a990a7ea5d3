import { usePage } from "@/core/page";
import { AppTopBar } from "../bars/AppTopBar";
import { Spinner } from "../buttons/Button";

/**
 * Shown while the code of a page is loading. The user can already go back. Everything fades in only after 0.3 s, so
 * that it doesn't flash on fast connections.
 */
export function ArrivingPage() {
  const { title } = usePage().place;
  return (
    <div className="flex min-h-0 flex-1 animate-[appear_0.2s_0.3s_both] flex-col">
      <AppTopBar title={title} />
      <div className="m-auto text-brand">
        <Spinner />
      </div>
    </div>
  );
}
