import { Component, type ReactNode } from "react";
import { logError } from "@/core/log";
import { Button } from "./Button";

/** A page that fails to load or to draw says so and offers another try, instead of staying blank. */
export class FailureBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }
  override componentDidCatch(error: unknown) {
    logError("FailureBoundary", error);
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return (
      <div role="alert" className="m-auto flex flex-col items-center gap-12 bg-white p-24 text-center">
        <p className="font-medium text-14">Halaman Tidak Bisa Dibuka</p>
        <p className="text-12 text-ink-300">Cek koneksi internetmu dan coba lagi ya.</p>
        {/* a page that could not be fetched stays failed in this document, so the whole app starts again */}
        <Button label="Coba Lagi" onPress={() => location.reload()} />
      </div>
    );
  }
}
