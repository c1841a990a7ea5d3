import { useEffect, useRef } from "react";
import { isLoading, type Loaded } from "@/core/loaded";
import { useBack, usePage } from "@/core/page";
import { ButtonPair } from "../buttons/Button";
import { SheetFrame, showBottomSheetView } from "../popups/sheet";

interface UnsavedForm {
  question: string;
  hasChanged: boolean;
  save: () => void;
  /** The request that saves the form. The user can't leave while it is running. */
  saving: Loaded<unknown> | null;
}

/**
 * Asks users who leave a form whether to save their changes. They may believe that the changes are saved already, for
 * example after "save" in a bottom sheet that only fills in the form. If the user wants to save, the page closes after
 * the changes are saved.
 */
export function useAskToSave({ question, hasChanged, save, saving }: UnsavedForm) {
  const page = usePage();
  const isLeaving = useRef(false);
  // the session may expire while the question is open: after signing in again, the form has a new bloc and a new `save`
  const current = useRef(save);
  useEffect(() => {
    current.current = save;
  });
  useBack(() => {
    if (isLoading(saving) || !hasChanged) return isLoading(saving);
    ask(question).then((isWanted) => {
      isLeaving.current = isWanted === true;
      if (isWanted) current.current();
      else if (isWanted === false) page.close();
    });
    return true;
  });
  useEffect(() => {
    if (isLoading(saving)) return;
    if (isLeaving.current && saving?.status === "there") page.close();
    isLeaving.current = false;
  }, [saving, page]);
}

/** Resolves with undefined if the user closes the question to continue with the form. */
const ask = (question: string) =>
  showBottomSheetView<boolean>((close) => (
    <SheetFrame
      footer={
        <ButtonPair
          left={{ label: "Jangan Simpan", onPress: () => close(false) }}
          right={{ label: "Simpan", onPress: () => close(true) }}
        />
      }
    >
      <h2 className="py-8 text-center font-medium text-14">{question}</h2>
    </SheetFrame>
  ));
