import { useRef, useState } from "react";
import { flushSync } from "react-dom";

type Problems = Readonly<Record<string, string | undefined>>;

/**
 * Returns the errors of a form, but none before the first attempt to send the form. Each attempt moves the focus to the
 * first wrong field:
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
    // the error message is below the field, and may be out of view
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
