/** The parcels of an order, its own and those of a complaint, each with the title of its tracking page. */
export const trackedParcels = {
  main: "Lacak Pesanan",
  charge: "Lacak Retur",
  return: "Lacak Retur",
  replacement: "Lacak Retur",
} as const;
export type TrackedParcel = keyof typeof trackedParcels;
