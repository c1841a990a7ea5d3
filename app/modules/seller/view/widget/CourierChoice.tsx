/*
 * Draws the couriers of a store with a check box for each service, and a separate head with the
 * title, the rule and the error. The choice itself belongs to the parent: `CourierChoice` only
 * reads the set of ids and passes a changed copy to `onChange`. A box therefore changes only when
 * the parent stores that copy and renders again.
 */
import type { Courier } from "@/modules/product/store.model";
import { InfoTip } from "@/ui/buttons/InfoTip";
import { CheckboxRow } from "@/ui/fields/CheckboxRow";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { marketplacePictureUrl } from "@/ui/pictures/pictureUrl";
import { courierServiceLabel } from "../../courierChoice";

interface CourierChoiceProps {
  couriers: readonly Courier[];
  /** The ids of the chosen services. */
  chosen: ReadonlySet<number>;
  /**
   * Receives a new set with the full choice, not just the id that changed.
   */
  onChange: (chosen: ReadonlySet<number>) => void;
  /** Shows the empty check boxes in red. */
  isWrong?: boolean;
}

/** Lists the couriers, with a check box for each service. */
export function CourierChoice({ couriers, chosen, onChange, isWrong = false }: CourierChoiceProps) {
  return couriers.map((courier) => (
    <section key={courier.id} aria-label={courier.name ?? ""} className="rounded-8 border border-line px-12 py-8">
      <h3 className="flex items-center gap-8 font-medium text-14">
        <NetworkImageView
          url={marketplacePictureUrl(courier.imagePath)}
          fit="contain"
          className="h-24 w-64 *:object-left"
        />
        <span className="min-w-0 flex-1">{courier.name}</span>
        {courier.description && <InfoTip title={titleOf(courier)} text={courier.description} />}
      </h3>
      {courier.courierService?.map(({ id, name, services, notes }) => {
        const label = `${name ?? ""} ${courierServiceLabel(services)}`;
        // A service without an id cannot be stored in the set, so its box stays empty and a tap on
        // it does nothing. Missing notes are shown as "-".
        return (
          <div key={id} className="flex items-center *:first:flex-1">
            <CheckboxRow
              uncheckedColor={isWrong ? "danger" : undefined}
              value={id !== null && chosen.has(id)}
              onChange={() => id !== null && onChange(toggled(chosen, id))}
            >
              {label}
            </CheckboxRow>
            <InfoTip title={titleOf(courier, name)} text={notes ?? "-"} />
          </div>
        );
      })}
    </section>
  ));
}

interface CourierChoiceHeadProps {
  /**
   * Also the accessible name of the field set.
   */
  title: string;
  rule: string;
  /** Shown in place of the rule. */
  errorText?: string;
}

/** The title of the choice, with its rule. It can have the focus, so that `useFormCheck` leads to an invalid choice. */
export const CourierChoiceHead = ({ title, rule, errorText }: CourierChoiceHeadProps) => (
  <fieldset aria-label={title} aria-invalid={!!errorText} tabIndex={-1} className="leading-135 outline-none">
    <h2 className="font-medium text-14">{title}</h2>
    <p role={errorText ? "alert" : undefined} className={`text-12 ${errorText ? "text-danger" : "text-grey"}`}>
      {errorText ?? rule}
    </p>
  </fieldset>
);

/**
 * Parts that are missing or false drop out. Courier "Kurir A" with service "Reg" and `isAutoAwb` 1
 * gives "Kurir A Reg (AWB Otomatis)"; without the service and the flag it is "Kurir A".
 */
const titleOf = (courier: Courier, service?: string | null) =>
  [courier.name, service, courier.isAutoAwb === 1 && "(AWB Otomatis)"].filter(Boolean).join(" ");

/**
 * With 3 and 5 chosen, toggling 5 gives {3} and toggling 8 gives {3, 5, 8}. The result has to be a
 * new set: React compares state by identity and would not notice a change inside the old one.
 */
const toggled = (chosen: ReadonlySet<number>, id: number) =>
  new Set(chosen.has(id) ? [...chosen].filter((other) => other !== id) : [...chosen, id]);
