import type { Opened } from "@/core/navigator";
import { closingFirst, showListBottomSheet } from "./showListBottomSheet";

interface MediaActions {
  onCamera: () => void;
  onGallery: () => void;
  onVideo?: () => void;
  onNewProduct?: () => void;
}

/** Asks what to add, such as a new photo. Each given action has a row. The sheet closes before the action runs. */
export function showMediaPickerSheet({ onCamera, onGallery, onVideo, onNewProduct }: MediaActions): Opened<unknown> {
  const rows = [
    { label: "Buka Kamera", action: onCamera },
    { label: "Upload Image", action: onGallery },
    { label: "Upload Video", action: onVideo },
    { label: "Tambah Produk Baru", action: onNewProduct },
  ];
  return showListBottomSheet({
    title: "Media",
    entries: rows.flatMap(({ label, action }) => (action ? { label, onPress: closingFirst(action) } : [])),
  });
}
