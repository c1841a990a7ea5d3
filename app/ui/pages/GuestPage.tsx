import { usePage } from "@/core/page";
import { AppTopBar } from "../bars/AppTopBar";
import { SignInFirst } from "../loading/LoadedView";

/** Shown to guests in place of a page for members: its title, and a button to sign in. */
export default function GuestPage() {
  const { title } = usePage().place;
  return (
    <>
      <AppTopBar title={title} />
      <SignInFirst />
    </>
  );
}
