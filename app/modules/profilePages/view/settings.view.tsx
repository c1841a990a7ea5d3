/*
 * Lists the settings in groups and leads on to their pages. The rows under "AKUN" first ask for a
 * complete profile, whereas the store, the web pages, the cache and signing out are open without
 * one. The cache size and the app version are read from the device after the first render and kept
 * in local state. Clearing the cache and signing out both go through SignInBloc, each after a
 * question to the user.
 */
import BankIcon from "icon:bank";
import NotificationIcon from "icon:bell";
import CacheIcon from "icon:broom";
import TermsIcon from "icon:file-text";
import SecurityIcon from "icon:fingerprint";
import AddressIcon from "icon:house-line";
import PrivacyIcon from "icon:lock-simple";
import QuestionIcon from "icon:question";
import GuideIcon from "icon:shield-check";
import SignOutIcon from "icon:sign-out";
import StoreIcon from "icon:storefront";
import AccountIcon from "icon:user";
import { type ReactNode, useEffect, useState } from "react";
import { read } from "@/core/blocs";
import { isLoading, valueIn } from "@/core/loaded";
import { logError } from "@/core/log";
import { pushNamedRoute } from "@/core/navigator";
import { useBlockBack } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { withCompleteProfile } from "@/modules/access/needsCompleteProfile";
import { SignInBloc, SignInEvent } from "@/modules/auth/signIn.bloc";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import { isSeller } from "@/modules/store/ownStore";
import { measureCache } from "@/platform/cache";
import { readPackageInfo } from "@/platform/packageInfo";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { ButtonPair } from "@/ui/buttons/Button";
import { SectionBand } from "@/ui/content/DividerLine";
import { MenuRow } from "@/ui/content/MenuRow";
import { askToConfirm } from "@/ui/popups/askToConfirm";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";

/** Pages of the marketplace's web site. */
const information = [
  {
    title: "Panduan Keamanan",
    subtitle: "Tips aman untuk menjaga akun",
    icon: GuideIcon,
    path: "security-guidelines",
  },
  { title: "FAQ", subtitle: "Pertanyaan yang paling sering ditanyakan", icon: QuestionIcon, path: "faq" },
  { title: "Terms & Conditions", subtitle: "Isi syarat & ketentuan Velunda", icon: TermsIcon, path: "terms" },
  {
    title: "Privacy Policy",
    subtitle: "Isi kebijakan privasi pengguna Velunda",
    icon: PrivacyIcon,
    path: "privacy",
  },
];

export default function SettingsPage() {
  // While no member is loaded, isSeller gets null instead of undefined. The result decides whether
  // the "TOKO" group is drawn, together with the band below it.
  const [hasStore, bloc] = useBloc(ProfileBloc, (state) => isSeller(valueIn(state.user) ?? null));
  // In bytes. Until the first measurement is in, the row shows "0 MB".
  const [cacheSize, setCacheSize] = useState(0);
  const [version, setVersion] = useState("");
  // Runs once for each opening of the page. The two readings don't wait for each other, so the
  // size and the version may appear at different times.
  useEffect(() => {
    showCacheSize(setCacheSize);
    readPackageInfo().then((installed) => setVersion(installed.version));
  }, []);
  return (
    <>
      <AppTopBar title="Pengaturan" />
      <div className="min-h-0 flex-1 overflow-y-auto pb-(--safe-bottom)">
        <Group title="AKUN">
          <MenuRow
            icon={AccountIcon}
            title="Pengaturan Akun"
            subtitle="Atur info akun dan profil"
            onPress={() => withCompleteProfile(() => pushNamedRoute("account-setting"))}
          />
          <MenuRow
            icon={AddressIcon}
            title="Alamat"
            subtitle="Atur alamat pengiriman pembelian"
            onPress={() => withCompleteProfile(() => pushNamedRoute("address"))}
          />
          <MenuRow
            icon={BankIcon}
            title="Rekening"
            subtitle="Pencairan saldo pada rekening"
            onPress={() => withCompleteProfile(() => pushNamedRoute("account"))}
          />
          <MenuRow
            icon={SecurityIcon}
            title="Keamanan"
            subtitle="Password, PIN, dan tutup akun"
            onPress={() => withCompleteProfile(() => pushNamedRoute("security-landing"))}
          />
          <MenuRow
            icon={NotificationIcon}
            title="Notifikasi"
            subtitle="Atur notifikasi masuk"
            onPress={() =>
              withCompleteProfile(() => {
                // Asks for a fresh profile just before the notification settings open. The page
                // doesn't wait for the answer.
                bloc.add(ProfileEvent.started());
                pushNamedRoute("notification-setting");
              })
            }
          />
        </Group>
        <SectionBand />
        {hasStore && (
          <>
            <Group title="TOKO">
              <MenuRow
                icon={StoreIcon}
                title="Alamat dan Pengiriman"
                subtitle="Atur alamat penjualan dan kurir pengiriman"
                onPress={() => pushNamedRoute("seller-profile")}
              />
            </Group>
            <SectionBand />
          </>
        )}
        <Group title="INFORMASI">
          {information.map(({ path, ...row }) => (
            <MenuRow key={path} {...row} onPress={() => pushNamedRoute("web-app", { title: row.title, path })} />
          ))}
        </Group>
        <SectionBand />
        <Group>
          <MenuRow
            icon={CacheIcon}
            title="Hapus Cache Aplikasi"
            subtitle="Solusi cepat tingkatkan performa"
            note={cacheSizeText(cacheSize)}
            onPress={() => clearCache().then(() => showCacheSize(setCacheSize))}
          />
          <MenuRow
            icon={SignOutIcon}
            title="Log Out"
            note={version && `Versi ${version}`}
            onPress={() => showBottomSheetView((close) => <SignOutSheet onClose={close} />)}
          />
        </Group>
      </div>
    </>
  );
}

/**
 * The title is optional: the last group, with the cache and signing out, has none and so gets no
 * heading.
 */
function Group({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <section className="px-16 py-8">
      {title && <h2 className="font-semibold text-12 text-ink-300">{title}</h2>}
      {children}
    </section>
  );
}

/**
 * Also resolves when the user says no, so the caller measures the cache again in both cases. After
 * a no, this simply shows the present size.
 */
async function clearCache() {
  const isSure = await askToConfirm({ title: "Bersihkan Cache?", yes: "Bersihkan Cache", no: "Batal" });
  // The await matters: without it, the caller would measure while the cache is still being cleared
  // and could show the old size.
  if (isSure) await read(SignInBloc).add(SignInEvent.clearCache());
}

const showCacheSize = (show: (bytes: number) => void) => {
  // The second function handles a failed measurement alone, not an error thrown by show. After a
  // failure, the size on the page stays as it was.
  measureCache().then(show, (error) => logError("measureCache", error));
};
/**
 * Converts bytes to mebibytes with two decimals: 1,572,864 / 1,048,576 gives "1.50 MB". Zero skips
 * the division and reads "0 MB" without decimals, while a few bytes round down to "0.00 MB".
 */
const cacheSizeText = (bytes: number) => `${bytes && (bytes / 1_048_576).toFixed(2)} MB`;

/** Can't be closed while the user is being signed out. Afterwards, the sheet closes together with all open pages. */
function SignOutSheet({ onClose }: { onClose: () => void }) {
  // Follows the session in the bloc rather than a flag of its own, so the sheet is released again
  // if signing out ends without closing it.
  const [isSigningOut, bloc] = useBloc(SignInBloc, ({ session }) => isLoading(session));
  const signOut = () => bloc.add(SignInEvent.signOut());
  // Shares its flag with the buttons: while signing out, going back is blocked, "Batal" is
  // disabled and "Log Out" shows that it is loading.
  useBlockBack(isSigningOut);
  return (
    <SheetFrame
      footer={
        <ButtonPair
          left={{ label: "Batal", enabled: !isSigningOut, onPress: onClose }}
          right={{ label: "Log Out", color: "danger", loading: isSigningOut, onPress: signOut }}
        />
      }
    >
      <h2 className="py-8 text-center font-semibold text-14">Log Out?</h2>
    </SheetFrame>
  );
}
