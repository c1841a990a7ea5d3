/*
 * Shows one slot for each entry of the form's `imagePaths` and turns taps into events that carry
 * the slot's index. The bloc owns the photos and the state of their uploads; this step only
 * derives from them what a slot displays. A picked file goes to the bloc at once, and its upload
 * status comes back through the same list. Going on needs one filled slot.
 */
import { messageOf, needsSignIn, UnknownOutcomeError } from "@/core/api";
import { type Failed, failureOf } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { openMediaPickerSheet } from "@/services/media";
import { PhotoSlot } from "@/ui/fields/PhotoSlot";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { type ConsignBloc, ConsignEvent } from "../../consign.bloc";
import { canRemove } from "../../consignPhotos";
import { sendProduct } from "../sendProduct";
import { FormStep } from "./FormStep";

/** The second step: up to ten photos. The first five slots suggest what to show; one photo is enough. */
export function ConsignPhotoStep({ form }: { form: ConsignBloc }) {
  const page = usePage();
  const [photos] = useBloc(form, (state) => state.imagePaths);
  // An empty slot is falsy, and a photo counts as soon as it is in its slot. One that is still
  // being sent or has failed therefore doesn't hold the seller back here.
  const goOn = () => {
    if (photos.some(Boolean)) form.add(ConsignEvent.nextStep());
    else showMessageSheet({ title: "Failed", message: "Masukkan minimal 1 foto produk" });
  };
  return (
    <FormStep
      form={form}
      buttons={[
        { label: "Sebelumnya", onPress: () => form.add(ConsignEvent.previousStep()) },
        { label: "Lanjut", onPress: goOn },
      ]}
    >
      <div className="grid grid-cols-2 gap-12 p-16">
        {photos.map((photo, index) => {
          // An empty slot and a photo without an upload are both passed on as null.
          const failure = failureOf(photo?.upload ?? null);
          // The position is the slot's identity: the key, the guide entry and the add and remove
          // events use the same index. Retrying names no slot, because `uploadImages` is an event
          // for the form as a whole.
          return (
            <PhotoSlot
              key={index}
              {...(guide[index] ?? anyOther)}
              url={photo?.path}
              isSending={photo?.upload?.status === "waiting"}
              problem={failure ? problemOf(failure) : undefined}
              onAdd={() => openMediaPickerSheet((file) => form.add(ConsignEvent.addImageUpload({ index, file })))}
              onRemove={
                photo && canRemove(photo) ? () => form.add(ConsignEvent.removeImageUpload({ index })) : undefined
              }
              onRetry={() => sendProduct(form, page, ConsignEvent.uploadImages())}
            />
          );
        })}
      </div>
    </FormStep>
  );
}

/**
 * Returns the message for a failed photo. If there was no response or the session has expired, the photo can be sent
 * again: it never arrives twice.
 */
const problemOf = ({ reason }: Failed) =>
  reason instanceof UnknownOutcomeError || needsSignIn(reason) ? "Belum di-upload." : messageOf(reason);

/**
 * The order matters, as entry 0 belongs to the first slot. From index 5 on there is no entry and
 * `anyOther` steps in.
 */
const guide = [
  { label: "Foto Box", picture: "image/upload-fotobox.svg" },
  { label: "Sisi Depan", picture: "image/upload-depan.svg" },
  { label: "Sisi Kanan / Kiri", picture: "image/upload-kiri-kanan.svg" },
  { label: "Sisi Atas / Bawah", picture: "image/upload-atas-bawah.svg" },
  { label: "Kelengkapan", picture: "image/upload-kelengkapan.svg" },
];
const anyOther = { label: "Lainnya", picture: "image/upload-lainnya.svg" };
