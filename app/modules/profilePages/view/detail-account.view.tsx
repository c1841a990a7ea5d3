/*
 * Takes the loaded member and turns the profile into a plain list of labels and values under a
 * short header with picture, name and e-mail. Nothing is edited or kept in state here, so the page
 * shows whatever profile it is given.
 */
import { pushNamedRoute } from "@/core/navigator";
import { OwnProfile } from "@/modules/profile/OwnProfile";
import type { UserModel } from "@/modules/profile/profile.model";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { Button } from "@/ui/buttons/Button";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { formatDate } from "@/ui/format/dates";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { pictureUrl } from "@/ui/pictures/pictureUrl";
import { accountDetailsOf, genderNames } from "../accountDetails";

/** Shows the member's personal data, and leads to the form that changes them. */
export default function AccountDetailPage() {
  return (
    <>
      <AppTopBar title="Detail Akun" />
      <div className="flex min-h-0 flex-1 flex-col overflow-y-auto px-16 pb-[calc(16*var(--u)+var(--safe-bottom))]">
        <OwnProfile>{(member) => <Details user={member} />}</OwnProfile>
      </div>
    </>
  );
}

function Details({ user }: { user: UserModel }) {
  // These two come from the same conversion that the edit form uses, so both pages read them
  // alike. The other rows take their values straight from the user.
  const { birthDate, gender } = accountDetailsOf(user);
  // The keys serve as labels and as React keys, and their order here is the order on the page. A
  // missing birth date or gender skips its formatting and ends up as "-" below.
  const rows = {
    "Nama Lengkap": user.name,
    "Nomor Handphone": user.phone,
    "E-mail": user.email,
    "Tempat Lahir": user.pob,
    "Tanggal Lahir": birthDate && formatDate(birthDate, "long"),
    "Jenis Kelamin": gender && genderNames[gender],
  };
  return (
    <>
      <div className="flex items-center gap-12 pt-16 pb-28">
        <NetworkAvatar url={pictureUrl(user.profilePicturePath)} size={48} />
        <div className="flex min-w-0 flex-col gap-4 text-12">
          <p className="truncate font-semibold text-14">{user.name || "-"}</p>
          <p className="truncate">{user.email || "-"}</p>
        </div>
      </div>
      {Object.entries(rows).map(([label, value]) => (
        <LabelValueRow key={label} layout="stacked" label={label} value={value || "-"} />
      ))}
      <div className="pt-12">
        <Button label="Pengaturan Akun" variant="outlined" onPress={() => void pushNamedRoute("account-setting")} />
      </div>
    </>
  );
}
