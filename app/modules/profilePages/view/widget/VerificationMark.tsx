import IdentityIcon from "icon:identification-badge";
import CloseIcon from "icon:x";
import { useEffect, useState } from "react";
import { pushNamedRoute } from "@/core/navigator";
import { type UserModel, verificationOf } from "@/modules/profile/profile.model";
import { openIdentityVerification } from "@/modules/profile/verificationPrompts";
import { tapArea } from "@/ui/buttons/tapArea";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { RegisteredMark } from "@/ui/products/RegisteredMark";

interface VerificationMarkProps {
  user: UserModel;
  isScrolled: boolean;
}

/**
 * Shows whether the member's identity is verified. If not, a tap opens the verification, or a message that the member's
 * photo is still under review.
 */
export function VerificationMark({ user, isScrolled }: VerificationMarkProps) {
  if (user.isVlStore === 1) return <AssetImage path="image/verified-profile.svg" width={16} label="Terverifikasi" />;
  const status = verificationOf(user);
  if (status === "VERIFIED") return <RegisteredMark onDark />;
  return (
    <>
      <button
        type="button"
        onClick={openIdentityVerification}
        className={`ml-auto flex h-22 shrink-0 items-center gap-4 rounded-full border border-white/60 border-dashed px-8 text-10 text-white ${tapArea}`}
      >
        Verify Now
        <IdentityIcon className="size-14" />
      </button>
      {status === "REJECTED" && <DeclinedVerificationTooltip user={user} isScrolled={isScrolled} />}
    </>
  );
}

/** After this many rejected photos, the member can't send any more. */
const lastTry = 3;

/** Appears a moment after the page, so that it is noticed, and is hidden while the page is scrolled down. */
function DeclinedVerificationTooltip({ user, isScrolled }: VerificationMarkProps) {
  const [isOpen, setOpen] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setOpen(true), 500);
    return () => clearTimeout(timer);
  }, []);
  if (!isOpen || isScrolled) return null;
  return (
    <div className="absolute top-full right-0 z-10 mt-8 flex animate-appear items-center rounded-4 bg-white text-10 text-ink shadow-card before:absolute before:-top-4 before:right-24 before:size-8 before:rotate-45 before:bg-white">
      <button type="button" onClick={() => void pushNamedRoute("verify-account")} className="relative py-8 pl-12">
        Verifikasi Ditolak,{" "}
        <b className="font-semibold text-brand">
          {user.verificationIdentityCount === lastTry ? "Lihat Detail." : "Ajukan Ulang."}
        </b>
      </button>
      <button type="button" aria-label="Tutup" onClick={() => setOpen(false)} className="p-8 text-grey">
        <CloseIcon className="size-12" />
      </button>
    </div>
  );
}
