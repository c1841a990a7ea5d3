/*
 * Shows the chosen category and sub-category as one large button that opens the picker. It holds
 * no choice of its own: the picker writes to the form, and the new details come back through
 * `useBloc`. Once the seller has tried to continue, an incomplete choice gets a red border and a
 * message.
 */
import NextIcon from "icon:caret-right";
import { type ReactNode, useId } from "react";
import { useBloc } from "@/core/useBloc";
import { DividerLine } from "@/ui/content/DividerLine";
import type { ConsignBloc } from "../../consign.bloc";
import { openCategoryPicker } from "./CategoryPickerPage";
import { BetaTag, FeeTag } from "./CategoryRows";
import { FieldLabel } from "./FieldLabel";

interface CategorySelectorBoxProps {
  form: ConsignBloc;
  /** True once the seller has tried to continue: a missing category is then marked as an error. */
  isAsked: boolean;
}

export function CategorySelectorBox({ form, isAsked }: CategorySelectorBoxProps) {
  const [{ selectedCategory: category, selectedSubCategory: subCategory }] = useBloc(form, ({ details }) => details);
  // Both parts are needed. A category without a sub-category, as after closing the picker halfway,
  // still counts as missing.
  const isMissing = isAsked && !(category && subCategory);
  // Links the message to the button, so that a screen reader reads the problem along with the
  // button. The link is set only while the message exists.
  const problemId = useId();
  return (
    <div className="flex flex-col gap-6">
      <FieldLabel>Kategori Produk</FieldLabel>
      <button
        type="button"
        aria-label={["Kategori Produk", category?.name, subCategory?.name].filter(Boolean).join(", ")}
        aria-invalid={isMissing}
        aria-describedby={isMissing ? problemId : undefined}
        onClick={() => openCategoryPicker(form)}
        className={`flex flex-col rounded-4 border bg-surface px-16 text-12 ${isMissing ? "border-danger" : "border-transparent"}`}
      >
        <Line name={category?.name}>{category && <BetaTag categoryId={category.id} />}</Line>
        {category && category.hasChild !== 1 && (
          <>
            <DividerLine />
            <Line name={subCategory?.name}>{subCategory && <FeeTag category={subCategory} />}</Line>
          </>
        )}
      </button>
      {isMissing && (
        <p id={problemId} className="text-10 text-danger">
          Kategori belum dipilih
        </p>
      )}
    </div>
  );
}

/**
 * Without a name, the line shows the grey prompt instead. It consists of spans because it stands
 * inside a button, where block elements such as `div` are not valid HTML.
 */
const Line = ({ name, children }: { name?: string; children: ReactNode }) => (
  <span className="flex min-h-44 w-full items-center gap-8 py-8 text-left leading-135">
    <span className={name ? "" : "text-grey"}>{name ?? "Pilih Kategori Produk"}</span>
    {children}
    <NextIcon className="ml-auto size-16" />
  </span>
);
