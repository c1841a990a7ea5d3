import { Button } from "@/ui/buttons/Button";
import { BulletList } from "@/ui/content/BulletList";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";

/** Explains how to measure a parcel. */
export const showDimensionInfoSheet = () =>
  showBottomSheetView((close) => (
    <SheetFrame title="Dimensi Barang" footer={<Button label="Ok, Saya Mengerti" onPress={() => close()} />}>
      <AssetImage path="image/upload-packing.svg" height={140} className="self-center" />
      <div className="py-16 text-12 leading-135">
        <BulletList
          items={[
            "Ukurlah dalam satuan centimeter (cm).",
            "Ukurlah barang beserta dengan kardus atau tempat pembungkus yang sama dengan saaat pengiriman.",
            "Gunakan selalu pembulatan ke atas, contoh: panjang sebenarnya 10,2cm maka dibulatkan menjadi 11cm.",
          ]}
        />
      </div>
    </SheetFrame>
  ));
