import { usePage } from "@/core/page";
import { AppTopBar } from "./AppTopBar";
import { Spinner } from "./Button";

/** Stands for a page whose code is still on its way. One can go back at once; it shows only when the line is slow. */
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
