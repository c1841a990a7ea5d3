import DownIcon from "icon:arrow-down-right";
import PhotosIcon from "icon:camera";
import RespondIcon from "icon:chat-circle-dots";
import ViewIcon from "icon:eye";
import EditIcon from "icon:pencil-simple";
import RepostIcon from "icon:repeat";
import type { ButtonProps } from "@/ui/buttons/Button";
import type { CardAction } from "../../cardActions";

/** The label and look of each action. A button is filled if the product waits for the seller, otherwise outlined. */
export const actionLooks: Readonly<Record<CardAction, Pick<ButtonProps, "label" | "icon" | "variant">>> = {
  edit: { label: "Edit", icon: EditIcon },
  delete: { label: "Hapus Produk" },
  photos: { label: "Upload Foto", icon: PhotosIcon },
  fix: { label: "Perbaiki", icon: EditIcon },
  respond: { label: "Beri Respon", icon: RespondIcon },
  view: { label: "Lihat Iklan", icon: ViewIcon, variant: "outlined" },
  downprice: { label: "Downprice", icon: DownIcon, variant: "outlined" },
  repost: { label: "Repost", icon: RepostIcon, variant: "outlined" },
  weight: { label: "Edit Berat" },
  stock: { label: "Edit Stok" },
  markAsSold: { label: "Mark as Sold" },
  sales: { label: "Detail Penjualan" },
};
