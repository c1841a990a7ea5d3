import { useRef, useState } from "react";
import { flushSync } from "react-dom";

type Problems = Readonly<Record<string, string | undefined>>;

/**
 * Tells what is wrong in a form, from the first attempt to send it on, and leads to the first wrong field:
 *
 *     const { form, errors, isReady } = useFormCheck(problemsOf(details));
 *     <div ref={form}><TextField errorText={errors.name} … /></div>
 *     <Button label="Simpan" onPress={() => isReady() && bloc.add(…)} />
 */
export function useFormCheck<P extends Problems>(problems: P) {
  const form = useRef<HTMLDivElement>(null);
  const [isTried, setTried] = useState(false);
  const goToWrongField = () => {
    const field = form.current?.querySelector<HTMLElement>("[aria-invalid=true]");
    field?.focus();
    // what is wrong stands beneath it, maybe below the edge
    const note = document.getElementById(field?.getAttribute("aria-describedby") ?? "");
    note?.scrollIntoView({ block: "nearest" });
  };
  const isReady = () => {
    flushSync(() => setTried(true));
    goToWrongField();
    return !Object.values(problems).some(Boolean);
  };
  const errors: Partial<P> = isTried ? problems : {};
  return { form, errors, isTried, isReady, goToWrongField };
}
