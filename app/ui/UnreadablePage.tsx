import { goToNamedRoute } from "@/core/navigator";
import { Button } from "./Button";

/** Stands for a page whose link or address makes no sense. */
export function UnreadablePage() {
  return (
    <div className="m-auto flex flex-col items-center gap-8 p-24 text-center">
      <h1 className="font-medium text-16">Halaman Tidak Ditemukan</h1>
      <p className="mb-8 text-12 text-ink-300">Link ini tidak lengkap atau sudah tidak berlaku.</p>
      <Button label="Kembali ke Home" onPress={() => goToNamedRoute("navigation")} />
    </div>
  );
}
