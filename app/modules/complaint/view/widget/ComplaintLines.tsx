/*
 * Edits a list of line choices that the parent owns. A tick, a new quantity or an entered
 * reduction arrives as a partial change, is merged into its line, and leaves through `onChange` as
 * a new list. Nothing is stored here, so the parent must pass the new list back for a change to
 * show.
 */
import { CheckboxRow } from "@/ui/fields/CheckboxRow";
import { QuantityStepper } from "@/ui/fields/QuantityStepper";
import { TextField } from "@/ui/fields/TextField";
import { formatRupiah } from "@/ui/format/numbers";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { showSnackBar } from "@/ui/popups/snackBar";
import type { LineChoice } from "../../complaintWish";

interface ComplaintLinesProps {
  lines: readonly LineChoice[];
  onChange: (lines: readonly LineChoice[]) => void;
  /** Shows a field for the price reduction in each ticked line, which only certified stores need. */
  asksForReduction: boolean;
  /** The error texts, by the ids of the lines. */
  errors: Readonly<Record<string, string | undefined>>;
}

/** Lets the buyer tick the faulty products, and choose the number of faulty pieces. */
export function ComplaintLines({ lines, onChange, asksForReduction, errors }: ComplaintLinesProps) {
  // Finds the line by object identity, so `changed` must come from the current `lines`; an
  // outdated object would match nothing. Other lines keep their objects. Because changes are
  // merged, unticking a line keeps its quantity and reduction for when it is ticked again.
  const change = (changed: LineChoice, changes: Partial<LineChoice>) =>
    onChange(lines.map((choice) => (choice === changed ? { ...choice, ...changes } : choice)));
  return (
    <ul className="flex flex-col divide-y divide-line">
      {lines.map((choice) => (
        <li key={choice.line.id} className="flex flex-col gap-8 py-8">
          <SelectComplaintProductItem choice={choice} onChange={(changes) => change(choice, changes)} />
          {asksForReduction && choice.isChosen && (
            <TextField
              label="Ekpetasi pengurangan harga"
              kind="currency"
              prefix="Rp"
              value={choice.reduction}
              errorText={errors[choice.line.id]}
              onChange={(reduction) => change(choice, { reduction })}
            />
          )}
        </li>
      ))}
    </ul>
  );
}

interface SelectComplaintProductProps {
  choice: LineChoice;
  /**
   * Receives only the changed values, since `change` above adds the rest of the line.
   */
  onChange: (changes: Partial<LineChoice>) => void;
}
function SelectComplaintProductItem({ choice, onChange }: SelectComplaintProductProps) {
  const { line, isChosen, qty } = choice;
  // An order line without a quantity counts as one piece.
  const ordered = line.qty ?? 1;
  // Accepts 1 up to the ordered number and otherwise shows a message without changing anything.
  // With 3 ordered and 3 chosen, plus asks for 4 and is refused; with 1 chosen, minus asks for 0
  // and is refused too. The check doesn't look at the tick, so the quantity of an unticked line
  // can change as well.
  const setPieces = (pieces: number) => {
    if (pieces < 1) return showSnackBar("Tidak boleh kurang dari 1.", { kind: "error" });
    if (pieces > ordered) return showSnackBar(`Tidak boleh lebih dari ${ordered}.`, { kind: "error" });
    onChange({ qty: pieces });
  };
  return (
    <div className="flex items-center gap-8">
      <div className="min-w-0 flex-1">
        <CheckboxRow value={isChosen} onChange={(isChosen) => onChange({ isChosen })}>
          <span className="flex items-center gap-8 pl-4">
            <NetworkImageView url={line.productImage} className="size-44 rounded-4" />
            <span className="flex min-w-0 flex-1 flex-col gap-2">
              <span className="line-clamp-2 font-medium">{line.productName ?? "-"}</span>
              <span className="text-ink-300">{formatRupiah(line.amount)}</span>
            </span>
          </span>
        </CheckboxRow>
      </div>
      <QuantityStepper
        compact
        value={qty}
        min={0}
        onMinus={() => setPieces(qty - 1)}
        onPlus={() => setPieces(qty + 1)}
      />
    </div>
  );
}
