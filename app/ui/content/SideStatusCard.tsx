/*
 * Turns a status type into a background colour and a line colour. The named types take theirs from
 * `looks`, whose keys also define which names are allowed, while "custom" has to bring both
 * colours itself.
 */
import type { ReactNode } from "react";

export type SideStatusCardType = keyof typeof looks | "custom";

type SideStatusCardProps = { children: ReactNode } & (
  | { type: keyof typeof looks }
  | { type: "custom"; backgroundColor: string; sideColor: string }
);

const looks = {
  success: { backgroundColor: "#f5fdfc", sideColor: "#b5e4e0" },
  warning: { backgroundColor: "#fff8f1", sideColor: "#fcce9a" },
  danger: { backgroundColor: "#fff1f1", sideColor: "#fbacb6" },
};

/** A tinted notice with a coloured line on its left. */
export function SideStatusCard({ children, ...look }: SideStatusCardProps) {
  // "danger" finds #fff1f1 and #fbacb6 in the table. Checking for "custom" first leaves only its
  // keys for the lookup.
  const { backgroundColor, sideColor } = look.type === "custom" ? look : looks[look.type];
  return (
    <div className="w-full rounded-4 px-[10px] py-[8px] text-12 leading-135" style={{ backgroundColor }}>
      <div className="border-l-[3px] pl-[9px]" style={{ borderColor: sideColor }}>
        {children}
      </div>
    </div>
  );
}
