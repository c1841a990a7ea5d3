import { usePage } from "@/core/page";
import { AppTopBar } from "./AppTopBar";
import { MembersOnly } from "./LoadedView";

/** What a guest sees of a page for members. */
export default function GuestPage() {
  const { title } = usePage().place;
  return (
    <>
      <AppTopBar title={title} />
      <MembersOnly>{null}</MembersOnly>
    </>
  );
}
