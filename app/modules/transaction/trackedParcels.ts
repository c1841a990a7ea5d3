/** The parcels that an order can have, its own and those of a complaint, with the title of their page. */
export const trackedParcels = {
  main: "Lacak Pesanan",
  charge: "Lacak Retur",
  return: "Lacak Retur",
  replacement: "Lacak Retur",
} as const;
export type TrackedParcel = keyof typeof trackedParcels;
