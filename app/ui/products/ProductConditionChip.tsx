import CheckIcon from "icon:check-circle-fill";

export type ProductConditionEnum = "BNIB" | "BNOB" | "VERY_GOOD" | "GOOD" | "JUDGE_BY_PICT";

/** The server numbers the conditions from 1 to 4. With any other number, buyers judge by the pictures. */
export function conditionFromCode(code: number | null | undefined): ProductConditionEnum | undefined {
  if (code === null || code === undefined) return undefined;
  return ([undefined, "BNIB", "BNOB", "VERY_GOOD", "GOOD"] as const)[code] ?? "JUDGE_BY_PICT";
}

const looks = {
  BNIB: { label: "Brand New In Box", simple: "Baru", tone: "brand-dark" },
  BNOB: { label: "Brand New Open Box", simple: "Bekas", tone: "brand-dark" },
  VERY_GOOD: { label: "Very Good Condition", simple: "Very Good Condition", tone: "success" },
  GOOD: { label: "Good Condition", simple: "Good Condition", tone: "success" },
  JUDGE_BY_PICT: { label: "Judge by Pict", simple: "Judge by Pict", tone: "star" },
} as const;

interface ProductConditionChipProps {
  condition: ProductConditionEnum;
  /** Says only "Baru" or "Bekas" for products that come with their box. */
  simpleWording?: boolean;
  /** "detail" is the larger size, for the product's own page. */
  size?: "card" | "detail";
}

export function ProductConditionChip({ condition, simpleWording = false, size = "card" }: ProductConditionChipProps) {
  const { label, simple, tone } = looks[condition];
  const isDetail = size === "detail";
  const colour = {
    "brand-dark": "text-brand-dark",
    success: isDetail ? "text-success-dark" : "text-success",
    star: "text-star",
  }[tone];
  return (
    <span
      className={`inline-flex w-fit max-w-full items-center gap-4 border border-current text-10 ${colour} ${isDetail ? "h-24 rounded-4 px-8" : "h-22 rounded-2 px-4"}`}
    >
      <CheckIcon className="size-12" />
      <span className="truncate">{simpleWording ? simple : label}</span>
    </span>
  );
}
