import { Button } from "../buttons/Button";

/** Shown instead of the app if it could not start. */
export function StartFailure() {
  return (
    <main className="flex h-full flex-col items-center justify-center gap-8 p-24 text-center">
      <h1 className="font-medium text-16">Velunda Belum Bisa Dibuka</h1>
      <p className="mb-8 text-12 text-ink-300">Coba beberapa saat lagi ya.</p>
      <Button label="Coba Lagi" onPress={() => location.reload()} fullWidth={false} />
    </main>
  );
}
