/** "black" and "brand" are for light backgrounds, "white" is for pictures and dark backgrounds. */
export type ProgressColor = keyof typeof progressFills;

export const progressFills = {
  black: { on: "bg-black", off: "bg-[#d5d5d5]" },
  brand: { on: "bg-brand", off: "bg-[#d5d5d5]" },
  white: { on: "bg-white", off: "bg-white/40" },
};
