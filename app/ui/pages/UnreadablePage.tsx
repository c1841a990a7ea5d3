import { goToNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { AppTopBar } from "../bars/AppTopBar";
import { EmptyState } from "../loading/EmptyState";

/** Shown instead of a page if its link is incomplete or wrong. */
export function UnreadablePage() {
  const { title } = usePage().place;
  return (
    <>
      <AppTopBar title={title} />
      <EmptyState
        title="Halaman Tidak Ditemukan"
        message="Link ini tidak lengkap atau sudah tidak berlaku."
        button={{ label: "Kembali ke Home", onPress: () => goToNamedRoute("navigation") }}
      />
    </>
  );
}
