import { useEffect, useRef } from "react";
import { isLoading, type Loaded } from "@/core/loaded";
import { useBack, usePage } from "@/core/page";
import { ButtonPair } from "./Button";
import { SheetFrame, showBottomSheetView } from "./sheet";

interface UnsavedForm {
  question: string;
  hasChanged: boolean;
  save: () => void;
  /** What the form has sent. Nobody leaves while it is on its way. */
  saving: Loaded<unknown> | null;
}

/**
 * Asks whoever leaves a form whether his changes shall be saved. For forms that are filled in by sheets: "save" there has
 * only filled in the form. Who wants that leaves once they are saved.
 */
export function useAskToSave({ question, hasChanged, save, saving }: UnsavedForm) {
  const page = usePage();
  const isLeaving = useRef(false);
  // he may have had to sign in again over the question: then the form has another bloc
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

/** Nothing when he wants to go on with the form. */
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
