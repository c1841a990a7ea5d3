import { usePage } from "@/core/page";
import { AppTopBar } from "./AppTopBar";

/** Stands for a screen that is still to come. */
export function PlainPage() {
  const page = usePage();
  return (
    <>
      <AppTopBar title={page.place.title} />
      <p className="m-auto text-12 text-grey">Segera hadir</p>
    </>
  );
}
