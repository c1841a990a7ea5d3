import { Component, type ReactNode } from "react";
import { logError } from "@/core/log";
import { Button } from "../buttons/Button";

/** Shows an error message and a retry button instead of a page or sheet that fails to load or to render. */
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
        {/* some browsers never load a module again after a failure, so the whole app has to be reloaded */}
        <Button label="Coba Lagi" onPress={() => location.reload()} fullWidth={false} />
      </div>
    );
  }
}
