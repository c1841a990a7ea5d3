import SettingsIcon from "icon:gear-six";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { SectionBand } from "@/ui/DividerLine";
import { formatRupiah, formatThousands } from "@/ui/format/numbers";
import { LabelValueRow } from "@/ui/LabelValueRow";
import { MenuRow } from "@/ui/MenuRow";
import { NetworkAvatar } from "@/ui/NetworkAvatar";
import { pictureUrl } from "@/ui/pictureUrl";
import { ProfileBloc } from "../profile.bloc";

/** The signed-in user, and the way to all that is his. */
export default function AccountPage() {
  const [user] = useBloc(ProfileBloc, (state) => state.user);
  return (
    <>
      <AppTopBar title="Profil" />
      <div className="min-h-0 flex-1 overflow-y-auto">
        <section aria-label="Akun" className="flex flex-col gap-16 px-16 pt-8 pb-16">
          <div className="flex items-center gap-12">
            <NetworkAvatar url={pictureUrl(user?.profilePicturePath)} size={44} />
            <div className="min-w-0 flex-1 leading-135">
              <p className="truncate font-semibold text-14">{user?.name}</p>
              <p className="truncate text-12 text-grey">{user?.email}</p>
            </div>
          </div>
          <div>
            <LabelValueRow layout="spread" label="Saldo" value={formatRupiah(user?.balance)} />
            <LabelValueRow layout="spread" label="Poin" value={`${formatThousands(user?.point ?? 0)} pts`} />
          </div>
        </section>
        <SectionBand />
        <div className="px-16">
          <MenuRow icon={SettingsIcon} title="Pengaturan" onPress={() => pushNamedRoute("settings")} />
        </div>
      </div>
    </>
  );
}
