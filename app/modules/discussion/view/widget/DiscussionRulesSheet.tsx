import { useState } from "react";
import type { Opened } from "@/core/navigator";
import { AssetImage } from "@/ui/AssetImage";
import { Button, ButtonPair } from "@/ui/Button";
import { SheetFrame, showBottomSheetView } from "@/ui/sheet";
import { TermsCheckbox } from "@/ui/terms";
import { rules } from "./rules";

/** Shows the rules to whoever wants to read them again. */
export const showDiscussionRules = () =>
  showBottomSheetView(
    (close) => (
      <SheetFrame footer={<Button label="Tutup" fullWidth onPress={close} />}>
        <Rules />
      </SheetFrame>
    ),
    { dismissible: false, draggable: false },
  );

/** Asks whoever enters a discussion to accept its rules, and promises true if he does. */
export const askToAcceptDiscussionRules = (): Opened<boolean> =>
  showBottomSheetView<boolean>((close) => <ConsentSheet onAnswer={close} />, { dismissible: false, draggable: false });

function ConsentSheet({ onAnswer }: { onAnswer: (accepts: boolean) => void }) {
  const [hasAgreed, setAgreed] = useState(false);
  const buttons = (
    <ButtonPair
      left={{ label: "Batal", onPress: () => onAnswer(false) }}
      right={{ label: "Setuju", enabled: hasAgreed, onPress: () => onAnswer(true) }}
    />
  );
  return (
    <SheetFrame footer={buttons}>
      <Rules />
      <TermsCheckbox chapter="diskusi" value={hasAgreed} onChange={setAgreed} />
    </SheetFrame>
  );
}

const Rules = () => (
  <>
    <h2 className="text-center font-semibold text-14 text-black leading-135">Peraturan Diskusi</h2>
    <AssetImage path="image/warning.svg" height={120} className="my-12 self-center" />
    <ul className="flex flex-col gap-8 pb-8 text-12 leading-135">
      {rules.map(({ text, icon: RuleIcon }) => (
        <li key={text} className="flex items-center gap-12 rounded-4 bg-surface p-12">
          <RuleIcon className="size-20" />
          {text}
        </li>
      ))}
    </ul>
  </>
);
