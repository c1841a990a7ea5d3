import type { ReactNode } from "react";
import { parseDateOrNow } from "@/core/clock";
import { useBlockBack, usePage } from "@/core/page";
import type { ProductModel } from "@/modules/product/product.model";
import { ButtonPair, type ButtonProps } from "@/ui/buttons/Button";
import { formatDate } from "@/ui/format/dates";
import { SheetFrame } from "@/ui/popups/sheet";
import { ProductSummaryCard } from "@/ui/products/ProductSummaryCard";

interface ProductSheetProps extends ChangeSheetProps {
  product: ProductModel;
  /** Shown below the product's name, like `extraLine`. */
  line: string;
  extraLine?: string;
}

/** A sheet that changes something about one product, which is shown at the top. */
export function ProductSheet({ product, line, extraLine, children, ...sheet }: ProductSheetProps) {
  const { name, images, updatedAt } = product;
  const updated = updatedAt ? formatDate(parseDateOrNow(updatedAt), "longTime") : "-";
  return (
    <ChangeSheet {...sheet}>
      <p className="text-10 text-grey-mid">Last Updated {updated}</p>
      <ProductSummaryCard imageUrl={images?.[0]?.imagePath} name={name} line={line} extraLine={extraLine} />
      {children}
    </ChangeSheet>
  );
}

interface ChangeSheetProps {
  title: string;
  back?: string;
  button: ButtonProps;
  children?: ReactNode;
}

/** A sheet with a button to go back and a button to send the change. While sending, the sheet is blocked. */
export function ChangeSheet({ title, back = "Kembali", button, children }: ChangeSheetProps) {
  const page = usePage();
  useBlockBack(button.loading === true);
  return (
    <SheetFrame
      title={title}
      footer={
        <ButtonPair left={{ label: back, enabled: !button.loading, onPress: () => page.back() }} right={button} />
      }
    >
      <div inert={button.loading} className="flex flex-col gap-16 pb-8">
        {children}
      </div>
    </SheetFrame>
  );
}
