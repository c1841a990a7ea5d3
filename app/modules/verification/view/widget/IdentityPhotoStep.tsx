/*
 * Covers the last step of the verification, in two phases that depend only on the photo in the
 * bloc. Without a photo it shows a guide with examples and the buttons for picking one. Once
 * PhotoButtons has put a photo into the bloc, the same component renders a preview with buttons to
 * retake or send it. Retaking clears the photo, which brings the guide back.
 */
import CheckIcon from "icon:check";
import RightIcon from "icon:check-circle-fill";
import SecureIcon from "icon:shield-check";
import WrongIcon from "icon:x-circle-fill";
import { isLoading } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { identityCardRatio } from "@/services/media";
import { ButtonPair } from "@/ui/buttons/Button";
import { DashedBorder } from "@/ui/content/DashedBorder";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { type VerifiedBloc, VerifiedEvent } from "../../verified.bloc";
import { PhotoButtons } from "./PhotoButtons";
import { PhotoOfCard } from "./PhotoOfCard";
import { GlassBox, StepFrame } from "./StepFrame";

/**
 * All four examples use the same picture; the classes in look spoil it by blurring, shifting and
 * enlarging, or removing the colour. An entry without isRight gets the red cross, so a new good
 * example has to set it.
 */
const examples = [
  { title: "Tidak Blur", look: "blur-[3px]" },
  { title: "Tidak Terpotong", look: "-translate-x-1/4 scale-125" },
  { title: "Tidak Hitam putih / Fotokopi", look: "grayscale" },
  { title: "Foto KTP jelas, berwarna, dan tidak terpotong", look: "", isRight: true },
];

/** Shows how to photograph the identity card, and then the photo for a last check. */
export function IdentityPhotoStep({ bloc }: { bloc: VerifiedBloc }) {
  const [{ attachment, uploading }] = useBloc(bloc);
  // No step change is needed between guide and preview: the index stays at 3 and the attachment
  // alone decides.
  if (!attachment) return <PhotoGuide bloc={bloc} />;
  return (
    <StepFrame
      footer={
        <ButtonPair
          left={{
            label: "Ambil Ulang",
            enabled: !isLoading(uploading),
            // Choosing null also releases the photo file, which is why this button is disabled
            // during an upload.
            onPress: () => bloc.add(VerifiedEvent.chooseImage({ image: null })),
          }}
          right={{
            label: "Kirim",
            loading: isLoading(uploading),
            // The event carries no photo, because the bloc sends the one in its state, which is
            // also the one previewed here.
            onPress: () => bloc.add(VerifiedEvent.uploadIdentity()),
          }}
        />
      }
    >
      <h2 className="text-center font-semibold text-16">Periksa Hasil Pemindaian</h2>
      <p className="text-center">Pastikan semua bagian KTP terlihat jelas, terutama foto dan teks.</p>
      <div className="px-32">
        <DashedBorder color="white">
          <PhotoOfCard photo={attachment} className="w-full" />
        </DashedBorder>
      </div>
      <GlassBox>
        <span className="flex items-center gap-8 font-semibold">
          <SecureIcon className="size-20" />
          100% Data Secured
        </span>
        Data verifikasi yang diterima tidak akan disalahgunakan.
      </GlassBox>
    </StepFrame>
  );
}

/**
 * Passes the card's ratio to the picker, the same ratio in which PhotoOfCard shows the result. The
 * picture frames hide their overflow, which is what makes the enlarged example look cut off.
 */
const PhotoGuide = ({ bloc }: { bloc: VerifiedBloc }) => (
  <StepFrame footer={<PhotoButtons bloc={bloc} ratio={identityCardRatio} />}>
    <h2 className="text-center font-semibold text-16">Panduan Foto KTP</h2>
    <p className="text-center">Pastikan semua bagian KTP terlihat jelas, sesuai dengan panduan dibawah ini</p>
    <ul className="grid grid-cols-2 gap-16">
      {examples.map(({ title, look, isRight }) => (
        <li key={title} className="flex flex-col items-center gap-8 text-center">
          <span className="w-full overflow-hidden rounded-8">
            <AssetImage path="image/ktp.svg" className={`w-full ${look}`} />
          </span>
          {isRight ? (
            <RightIcon className="size-20 text-[#4ade9b]" />
          ) : (
            <WrongIcon className="size-20 text-[#ff8a98]" />
          )}
          {title}
        </li>
      ))}
    </ul>
    <PhotoTips />
  </StepFrame>
);

/**
 * Also shown in the upload box after a rejection. The tips serve as keys, so no two may be equal.
 */
export const PhotoTips = () => (
  <GlassBox>
    {["Pastikan foto tidak blur", "Pastikan pencahayaan foto memadai"].map((tip) => (
      <span key={tip} className="flex items-center gap-8">
        <CheckIcon className="size-16" />
        {tip}
      </span>
    ))}
  </GlassBox>
);
