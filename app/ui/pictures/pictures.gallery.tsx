import { Piece } from "../gallery/GalleryPage";
import { NetworkAvatar } from "./NetworkAvatar";
import { NetworkImageView } from "./NetworkImageView";

export default function Pictures() {
  return (
    <>
      <Piece name="NetworkImageView">
        <div className="flex gap-8">
          <NetworkImageView url="/produk/cards/7-1.svg" label="Kartu" className="size-75 rounded-8" />
          <NetworkImageView url="/produk/cards/7-1.svg" label="Kartu" fit="contain" className="h-75 w-60" />
          <NetworkImageView url="" className="size-75 rounded-8" />
          <NetworkImageView url="/tidak/ada.svg" className="size-75 rounded-8" />
        </div>
      </Piece>
      <Piece name="NetworkAvatar">
        <div className="flex gap-8">
          <NetworkAvatar url="/avatar/Budi Santoso.svg" size={48} label="Budi Santoso" />
          <NetworkAvatar url={null} size={48} />
        </div>
      </Piece>
    </>
  );
}
