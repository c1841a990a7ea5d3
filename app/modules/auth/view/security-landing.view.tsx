/*
 * Shows the menu of security settings, where each row opens another page by its route name. It
 * holds no state and makes no requests itself; all the work is left to the pages that it opens.
 * The row for changing the PIN leads to "old-pin", so that flow starts with the current PIN, not
 * with the new one.
 */
import LockIcon from "icon:lock-key";
import PasswordIcon from "icon:password";
import CloseAccountIcon from "icon:user-minus";
import { pushNamedRoute } from "@/core/navigator";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { DividerLine } from "@/ui/content/DividerLine";
import { MenuRow } from "@/ui/content/MenuRow";

export default function SecurityMenuScreen() {
  return (
    <>
      <AppTopBar title="Keamanan" />
      <div className="min-h-0 flex-1 overflow-y-auto px-16 *:first:-mt-4">
        <MenuRow
          icon={PasswordIcon}
          title="Ganti Password"
          subtitle="Atur dan ubah keamanan password"
          onPress={() => pushNamedRoute("security-change-password")}
        />
        <DividerLine />
        <MenuRow
          icon={LockIcon}
          title="Ganti PIN"
          subtitle="Atur dan ubah keamanan PIN"
          onPress={() => pushNamedRoute("old-pin")}
        />
        <DividerLine />
        <MenuRow
          icon={CloseAccountIcon}
          title="Tutup Akun"
          subtitle="Pengajuan penutupan akun Velunda"
          onPress={() => pushNamedRoute("close-account")}
        />
        <DividerLine />
      </div>
    </>
  );
}
