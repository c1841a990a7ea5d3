/*
 * Shows a rejected member the reason and, depending on the tries used, either a box for another
 * photo or a button that mails support. The box and the send button in the footer both read the
 * photo from the same bloc, so picking a photo in the box makes the button appear. Sending uses
 * the same upload event as the regular photo step, and the result is handled by the page that
 * renders this view.
 */
import CardIcon from "icon:identification-card";
import RejectedIcon from "icon:prohibit";
import RemoveIcon from "icon:x";
import { isLoading } from "@/core/loaded";
import { settings } from "@/core/settings";
import { useBloc } from "@/core/useBloc";
import type { UserModel } from "@/modules/profile/profile.model";
import { Button } from "@/ui/buttons/Button";
import { tapArea } from "@/ui/buttons/tapArea";
import { DashedBorder } from "@/ui/content/DashedBorder";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { openSupportMail } from "@/ui/support";
import { type VerifiedBloc, VerifiedEvent } from "../../verified.bloc";
import { PhotoTips } from "./IdentityPhotoStep";
import { PhotoButtons } from "./PhotoButtons";
import { PhotoOfCard } from "./PhotoOfCard";
import { GlassBox, StepFrame } from "./StepFrame";

/**
 * The heading about the limit spells out "3x" by itself, so it has to change together with this
 * number.
 */
const maxTries = 3;

/** Shows why the photo was rejected, and lets the member send another photo while there are tries left. */
export function RejectedIdentity({ user, bloc }: { user: UserModel; bloc: VerifiedBloc }) {
  const [{ attachment, uploading }] = useBloc(bloc);
  // A missing count is taken as 0, which leaves the upload box available. With 2 tries the box is
  // still shown; with 3 the notice and the support button replace it.
  const tries = user.verificationIdentityCount ?? 0;
  // The footer is null until a photo is chosen, so nothing can be sent without one. While the
  // upload runs, the button shows that it is loading.
  return (
    <StepFrame
      footer={
        attachment && (
          <Button
            label="Kirim"
            loading={isLoading(uploading)}
            onPress={() => bloc.add(VerifiedEvent.uploadIdentity())}
          />
        )
      }
    >
      <p className="flex items-center gap-8 rounded-8 bg-danger p-12 font-medium">
        <RejectedIcon className="size-20 shrink-0" />
        Verifikasi Ditolak{tries === maxTries ? " Secara Permanen." : "."}
      </p>
      <span className="flex items-center gap-8 font-semibold text-14">
        <AssetImage path="icon/icon.png" width={28} className="rounded-6" />
        Velunda
      </span>
      <GlassBox>
        <h2 className="font-semibold">Alasan Penolakan</h2>
        {user.reasonDeclineIdentity}
      </GlassBox>
      {tries >= maxTries ? (
        <>
          <GlassBox>
            <h2 className="font-semibold">Batas Pengajuan Verifikasi Sebanyak 3x</h2>
            Kamu sudah melewati batas maksimal verifikasi identitas. Silahkan hubungi CS untuk informasi lebih lanjut.
          </GlassBox>
          <Button
            label={`Email ke ${settings.supportEmail}`}
            variant="light"
            onPress={() => openSupportMail("Verifikasi Ditolak")}
          />
        </>
      ) : (
        <IdentityUploadBox bloc={bloc} />
      )}
    </StepFrame>
  );
}

/**
 * Switches between picking and previewing on the attachment alone, like the regular photo step,
 * but within one box and without leaving the rejection reason.
 */
function IdentityUploadBox({ bloc }: { bloc: VerifiedBloc }) {
  const [{ attachment, uploading }] = useBloc(bloc);
  // Removing the photo sends a null choice, which releases the file and brings back the tips and
  // buttons. That is blocked while the photo is being uploaded. PhotoButtons gets no ratio here,
  // unlike in the guide of the regular step.
  return (
    <DashedBorder color="white">
      {attachment ? (
        <div className="flex items-center gap-12 p-12">
          <PhotoOfCard photo={attachment} className="w-120 shrink-0" />
          <span className="min-w-0 flex-1 truncate">{attachment.name}</span>
          <button
            type="button"
            aria-label="Hapus foto"
            disabled={isLoading(uploading)}
            onClick={() => bloc.add(VerifiedEvent.chooseImage({ image: null }))}
            className={tapArea}
          >
            <RemoveIcon className="size-20" />
          </button>
        </div>
      ) : (
        <div className="flex flex-col gap-12 p-12">
          <h2 className="flex items-center gap-8 font-semibold">
            <CardIcon className="size-24" />
            Upload Foto Kartu Identitas
          </h2>
          <PhotoTips />
          <PhotoButtons bloc={bloc} />
        </div>
      )}
    </DashedBorder>
  );
}
