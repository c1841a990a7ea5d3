import { leaveSignal, pushSheet } from "@/core/navigator";
import { useBack, usePage } from "@/core/page";
import { Spinner } from "../buttons/Button";
import { TextLink } from "../buttons/TextLink";

/**
 * Covers the whole app and blocks taps and keys until the returned function is called. "Back" is blocked too, unless
 * `canGiveUp` is set: then the user can close the overlay, which aborts a `leaveSignal` created after the overlay.
 */
export function showLoadingOverlay(text = "Loading", { canGiveUp = false } = {}): () => void {
  const { entry } = pushSheet("loading", () => <LoadingOverlay text={text} canGiveUp={canGiveUp} />, text);
  return () => entry.close();
}

/**
 * Covers the app until `prepare` has finished. Returns null as soon as the user cancels or another page opens, even if
 * the phone never answers; a failure is then ignored.
 */
export async function whileWaiting<T>(prepare: (left: AbortSignal) => Promise<T>, text?: string): Promise<T | null> {
  const hideOverlay = showLoadingOverlay(text, { canGiveUp: true });
  const left = leaveSignal();
  const cancelled = new Promise<null>((done) => left.addEventListener("abort", () => done(null)));
  try {
    return await Promise.race([cancelled, prepare(left)]);
  } finally {
    hideOverlay();
  }
}

function LoadingOverlay({ text, canGiveUp }: { text: string; canGiveUp: boolean }) {
  const page = usePage();
  useBack(() => !canGiveUp);
  return (
    <div className="flex flex-1 items-center justify-center bg-black/50">
      <div className="flex flex-col items-center gap-12 rounded-8 bg-white px-24 py-20 text-14 text-brand">
        <Spinner label={text} />
        <span className="text-ink">{text}</span>
        {canGiveUp && (
          <TextLink onPress={() => page.close()} standalone>
            Batal
          </TextLink>
        )}
      </div>
    </div>
  );
}
