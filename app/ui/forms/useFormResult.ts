import { useEffect, useEffectEvent, useRef } from "react";
import type { Loaded } from "@/core/loaded";
import { usePage } from "@/core/page";
import { showFailure } from "../popups/showFailure";
import { showSnackBar } from "../popups/snackBar";

/**
 * Handles the response to a form. If saving fails, shows why, and the form stays as it is. If saving succeeds, calls
 * `onConfirmed`. Without `onConfirmed`, it shows the response if it is a text, and closes the page with the response as
 * its result. `sent` is the request that saves the form. It comes from the form's bloc, and is null until the form is
 * sent:
 *
 *     useFormResult(state.saving);
 *     <Button label="Simpan" loading={isLoading(state.saving)} … />
 */
export function useFormResult<T>(sent: Loaded<T> | null, onConfirmed?: (answer: T) => void) {
  const page = usePage();
  const last = useRef(sent);
  const end = useEffectEvent((answer: T) => {
    if (onConfirmed) return onConfirmed(answer);
    if (typeof answer === "string") showSnackBar(answer, { kind: "success" });
    page.close(answer);
  });
  useEffect(() => {
    // a request that was already there when this form opened belongs to an earlier form with the same bloc
    const isNews = last.current !== sent;
    last.current = sent;
    if (!isNews) return;
    if (sent?.status === "failed") showFailure(sent.reason);
    if (sent?.status === "there" && !sent.renewal) end(sent.value);
  }, [sent]);
}
