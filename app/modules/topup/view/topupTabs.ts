/**
 * Labels the catalogue's tabs; pages treat index 1 as vouchers, so order matters.
 */
export const topupTabs = ["Top Up Game", "Voucher Game"];
