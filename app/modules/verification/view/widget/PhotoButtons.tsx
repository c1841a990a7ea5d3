/*
 * Offers two sources for a photo of the identity card and passes the picked one to the bloc, for
 * both the first attempt and the one after a rejection.
 */
import CameraIcon from "icon:camera";
import GalleryIcon from "icon:image";
import { pickIdentityCardPhoto } from "@/services/media";
import { ButtonPair } from "@/ui/buttons/Button";
import { type VerifiedBloc, VerifiedEvent } from "../../verified.bloc";

/** Lets the member take a photo with the camera, or choose a photo from the gallery. */
export function PhotoButtons({ bloc, ratio }: { bloc: VerifiedBloc; ratio?: number }) {
  const pick = async (source: "camera" | "gallery") => {
    const image = await pickIdentityCardPhoto(source, ratio);
    // Without a picked image no event is sent, so a photo chosen earlier stays.
    if (image) bloc.add(VerifiedEvent.chooseImage({ image }));
  };
  return (
    <ButtonPair
      left={{ label: "Buka Kamera", icon: CameraIcon, variant: "light", onPress: () => void pick("camera") }}
      right={{ label: "Pilih Dari Galeri", icon: GalleryIcon, variant: "light", onPress: () => void pick("gallery") }}
    />
  );
}
