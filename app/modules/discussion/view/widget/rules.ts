/*
 * Lists the rules of the discussion, each with its text and a matching icon.
 */
import PriceIcon from "icon:arrow-down-right";
import MoneyIcon from "icon:currency-dollar";
import DigitsIcon from "icon:hash";
import PhoneIcon from "icon:phone-slash";
import MeetingIcon from "icon:x-circle";

/**
 * The icons are components, not elements, so whoever shows the list sets their size and colour.
 */
export const rules = [
  { text: "Dilarang nego harga barang.", icon: PriceIcon },
  { text: "Dilarang mengajak bertransaksi diluar Velunda.", icon: MoneyIcon },
  { text: "Dilarang berkomunikasi diluar Velunda.", icon: PhoneIcon },
  { text: "Dilarang mengajak COD.", icon: MeetingIcon },
  { text: "Pembeli dilarang menulis angka.", icon: DigitsIcon },
];
