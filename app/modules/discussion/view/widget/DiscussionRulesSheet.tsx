import { useState } from "react";
import type { Opened } from "@/core/navigator";
import { Button, ButtonPair } from "@/ui/buttons/Button";
import { Rules } from "@/ui/content/Rules";
import { TermsCheckbox } from "@/ui/forms/terms";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { rules } from "./rules";

/** Shows the rules to read again, without asking for consent. */
export const showDiscussionRules = () =>
  showBottomSheetView(
    (close) => (
      <SheetFrame footer={<Button label="Tutup" onPress={close} />}>
        <Rules title="Peraturan Diskusi" rules={rules} />
      </SheetFrame>
    ),
    { dismissible: false, draggable: false },
  );

/** Asks the user to accept the rules before they enter a discussion. Resolves to true if they accept. */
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
      <Rules title="Peraturan Diskusi" rules={rules} />
      <TermsCheckbox chapter="diskusi" value={hasAgreed} onChange={setAgreed} />
    </SheetFrame>
  );
}
