/*
 * Draws the settings page: switches for buyers and, if the member has a store, more for sellers.
 * `OwnProfile` hands over the member, from whose fields `Switches` takes the positions. Turning a
 * switch sends an event to `NotificationSettingBloc`, which reports a successful change to the
 * profile. The page keeps no copy of the values, so a new position comes back through the member.
 */
import BellIcon from "icon:bell-ringing";
import StoreIcon from "icon:storefront";
import UserIcon from "icon:user";
import type { ReactNode } from "react";
import { useBloc } from "@/core/useBloc";
import { OwnProfile } from "@/modules/profile/OwnProfile";
import type { UserModel } from "@/modules/profile/profile.model";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { DividerLine, SectionBand } from "@/ui/content/DividerLine";
import { SwitchRow } from "@/ui/fields/SwitchRow";
import type { Icon } from "@/ui/icon";
import { pageBody } from "@/ui/pages/pageBody";
import { NotificationSettingBloc, NotificationSettingEvent, type NotificationType } from "../notificationSetting.bloc";

/**
 * The first element names both the field of the member that is read and the setting that is
 * changed, so one entry serves both directions.
 */
type Setting = readonly [notification: NotificationType, title: string, subtitle: string];

/**
 * Shown with or without a store, in this order.
 */
const buyer: readonly Setting[] = [
  ["isPostNotification", "Barang Normal", "Dapatkan notifikasi setiap ada barang baru yang di upload"],
  ["isPostNotificationSnatch", "Tikung", "Dapatkan notifikasi setiap ada tikung yang sedang berlangsung"],
];
/**
 * Shown only if `member.store` is not null.
 */
const seller: readonly Setting[] = [
  [
    "isPostNotificationDisscusion",
    "Diskusi",
    "Dapatkan pemberitahuan saat ada pesan baru atau tanggapan dalam diskusi",
  ],
  ["isPostNotificationOrderPlaced", "Pesanan Baru", "Dapatkan notifikasi setiap kali ada pesanan masuk ke tokomu"],
  ["isPostNotificationOrderArrived", "Pesanan Sampai", "Ketahui saat pesanan telah diterima oleh pembeli"],
  ["isPostNotificationOrderCompleted", "Pesanan Selesai", "Dapatkan informasi saat pesanan berhasil diselesaikan"],
];

/** The page where a member chooses which notifications to receive. */
export default function NotificationSettingsPage() {
  return (
    <>
      <AppTopBar title="Notifikasi" />
      <div className={`${pageBody} pb-(--safe-bottom)`}>
        <section className="flex flex-col gap-8 p-16">
          <h2 className="flex items-center gap-8 font-semibold text-14">
            <BellIcon className="size-24 text-brand" />
            Kelola Notifikasi Masuk
          </h2>
          <p className="text-12 text-ink-300 leading-135">
            Jadilah yang paling update di Velunda. Atur notifikasi jenis mana yang kamu suka.
          </p>
        </section>
        <OwnProfile>
          {(member) => (
            <>
              <Group title="Buyer" icon={UserIcon}>
                <Switches settings={buyer} user={member} />
              </Group>
              {member.store !== null && (
                <Group title="Seller" icon={StoreIcon}>
                  <Switches settings={seller} user={member} />
                </Group>
              )}
            </>
          )}
        </OwnProfile>
      </div>
    </>
  );
}

/**
 * `icon` is renamed because JSX takes a tag that begins with a small letter for an HTML element.
 */
const Group = ({ title, icon: GroupIcon, children }: { title: string; icon: Icon; children: ReactNode }) => (
  <>
    <SectionBand />
    <section aria-label={title} className="flex flex-col gap-16 p-16">
      <h2 className="flex items-center gap-8 font-semibold text-14">
        <GroupIcon className="size-20" />
        {title}
      </h2>
      <DividerLine />
      {children}
    </section>
  </>
);

/**
 * Returns the rows without a wrapper, so the gap of the flex column in `Group` applies between
 * them.
 */
function Switches({ settings, user }: { settings: readonly Setting[]; user: UserModel }) {
  // Holds the names of settings whose change is not confirmed yet. Since the rows look for their
  // own name, a change to one setting leaves the others without the loading sign.
  const [changing, bloc] = useBloc(NotificationSettingBloc, (state) => state.changing);
  // Only 1 counts as on. Turning a switch on makes the bloc write `Number(true)`, which is 1, to
  // the profile, and the row then gets `true`.
  return settings.map(([notification, title, subtitle]) => (
    <SwitchRow
      key={notification}
      title={title}
      subtitle={subtitle}
      value={user[notification] === 1}
      loading={changing.includes(notification)}
      onChange={(isOn) => bloc.add(NotificationSettingEvent.setNotification({ notification, isOn }))}
    />
  ));
}
