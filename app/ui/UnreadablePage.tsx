import { goToNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { AppTopBar } from "./AppTopBar";
import { EmptyState } from "./EmptyState";

/** Stands for a page whose link or address makes no sense. */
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
