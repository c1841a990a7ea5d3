import { useEffect, useEffectEvent, useRef } from "react";
import type { Loaded } from "@/core/loaded";
import { usePage } from "@/core/page";
import { showFailure } from "./showFailure";
import { showSnackBar } from "./snackBar";

/**
 * Ends a form by the server's word. A refusal is shown, and all that was typed stays; a confirmation is shown and closes
 * this very page, which hands the answer to whoever opened it. Give it what the form's bloc has sent, null before that:
 *
 *     useFormEnd(state.saving);
 *     <Button label="Simpan" loading={isLoading(state.saving)} … />
 */
export function useFormEnd<T>(sent: Loaded<T> | null, onConfirmed?: (answer: T) => void) {
  const page = usePage();
  const last = useRef(sent);
  const end = useEffectEvent((answer: T) => {
    if (onConfirmed) return onConfirmed(answer);
    if (typeof answer === "string") showSnackBar(answer, { kind: "success" });
    page.close(answer);
  });
  useEffect(() => {
    // what an earlier form has sent through the same bloc is not this one's
    const isNews = last.current !== sent;
    last.current = sent;
    if (!isNews) return;
    if (sent?.status === "failed") showFailure(sent.reason);
    if (sent?.status === "there" && !sent.renewal) end(sent.value);
  }, [sent]);
}
