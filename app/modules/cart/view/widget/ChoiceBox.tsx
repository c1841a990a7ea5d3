import { Checkbox } from "@/ui/fields/Checkbox";
import { PicturedInput } from "@/ui/fields/PicturedInput";

interface ChoiceBoxProps {
  label: string;
  isChosen: boolean;
  isBlocked: boolean;
  onChange: () => void;
}

/** The check box that selects a line or a store for the checkout. Its padding makes it easier to tap. */
export const ChoiceBox = ({ label, isChosen, isBlocked, onChange }: ChoiceBoxProps) => (
  <PicturedInput type="checkbox" aria-label={label} checked={isChosen} disabled={isBlocked} onChange={onChange}>
    <span className="flex py-8 pr-8 pl-16">
      <Checkbox checked={isChosen} />
    </span>
  </PicturedInput>
);
