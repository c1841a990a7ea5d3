import { usePage } from "@/core/page";
import { AppTopBar } from "./AppTopBar";
import { ComingSoon } from "./ComingSoon";

/** A page with nothing but its title, until its screen is there. */
export default function PlainPage() {
  const { title } = usePage().place;
  return (
    <>
      <AppTopBar title={title} />
      <ComingSoon title={title} />
    </>
  );
}
