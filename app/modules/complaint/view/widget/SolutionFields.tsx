/*
 * Provides the parts from which the complaint forms are put together: reason, solution, product
 * lines and a note on reductions. All of them read one `wish` and report partial changes to it.
 * `reductionAsked` links two of them: depending on the order and the chosen type, the amount is
 * asked "once" below the chips or "perLine" inside the ticked products, so the two kinds of field
 * don't appear together.
 */
import { isCertifiedOrder } from "@/modules/transaction/orderStatus";
import { SelectableChip } from "@/ui/buttons/SelectableChip";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { TextField } from "@/ui/fields/TextField";
import type { ComplaintSubject } from "../../complaintForm.bloc";
import { solutions } from "../../complaintSolution";
import { type ComplaintWish, reductionAsked } from "../../complaintWish";
import { ComplaintLines } from "./ComplaintLines";

/** What the fields of both complaint forms share: the entered values, and their errors. */
interface WishFieldsProps extends ComplaintSubject {
  wish: ComplaintWish;
  /**
   * Keyed by `reason`, `type` and `reduction`, and by line id for the reductions inside the
   * product list.
   */
  errors: Readonly<Record<string, string | undefined>>;
  /**
   * Expects only the changed values. The parent has to merge them into the wish, as `useWish`
   * does.
   */
  onChange: (changes: Partial<ComplaintWish>) => void;
}

export const ReasonField = ({ wish, errors, onChange }: WishFieldsProps) => (
  <TextField
    label="Alasan Komplain"
    kind="multiLine"
    minLines={4}
    maxLines={8}
    maxLength={255}
    value={wish.reason}
    errorText={errors.reason}
    onChange={(reason) => onChange({ reason })}
  />
);

/** The choice of a problem or solution, and the field for a price reduction, unless each line has its own field. */
export function SolutionFields({
  order,
  types,
  reductionLabel,
  ...form
}: WishFieldsProps & { reductionLabel: string }) {
  // Exchange is offered only for certified orders; other types pass the filter unchanged. If the
  // type has an error, the group is marked invalid, and its `tabIndex` of -1 lets code focus it
  // although the Tab key skips it.
  const { wish, errors, onChange } = form;
  return (
    <>
      <fieldset
        aria-label="Pilihan"
        aria-invalid={!!errors.type}
        tabIndex={-1}
        className="flex flex-wrap gap-8 outline-none"
      >
        {types
          .filter(({ id }) => id !== solutions.exchange || isCertifiedOrder(order))
          .map(({ id, name }) => (
            <SelectableChip
              key={id}
              label={name ?? ""}
              selected={wish.typeId === id}
              onPress={() => onChange({ typeId: id })}
            />
          ))}
      </fieldset>
      {errors.type && <p className="text-10 text-danger">{errors.type}</p>}
      {reductionAsked(order, wish.typeId) === "once" && (
        <>
          <TextField
            label={reductionLabel}
            kind="currency"
            prefix="Rp"
            value={wish.reduction}
            errorText={errors.reduction}
            onChange={(reduction) => onChange({ reduction })}
          />
          <ReductionNote />
        </>
      )}
    </>
  );
}

/**
 * Ticking or editing a line replaces the whole `lines` array in the wish. For any result other
 * than "perLine", the lines show no amount field.
 */
export const LineFields = ({ order, wish, errors, onChange }: WishFieldsProps) => (
  <ComplaintLines
    lines={wish.lines}
    asksForReduction={reductionAsked(order, wish.typeId) === "perLine"}
    errors={errors}
    onChange={(lines) => onChange({ lines })}
  />
);

/**
 * Tells the buyer to enter the reduction per piece. By this text, Rp 5.000 with 2 complained
 * pieces means Rp 10.000 in total.
 */
export const ReductionNote = () => (
  <SideStatusCard type="custom" backgroundColor="#f3f7fc" sideColor="#a9c4e6">
    <p className="text-10">
      Pengurangan harga diisi sesuai dengan harga barang per satuan. Jika komplain barang lebih dari satu maka pengisian
      pengurangan harga akan dikalikan sesuai dengan jumlah barang yang di komplain.
    </p>
  </SideStatusCard>
);
