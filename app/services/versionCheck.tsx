import { readBuildNumber } from "@/core/headers";
import { type Opened, readStack } from "@/core/navigator";
import { useBack } from "@/core/page";
import { settings } from "@/core/settings";
import { canExitApp, exitApp, openAppStore } from "@/platform/links";
import { Button } from "@/ui/buttons/Button";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { showMessageSheet, showNoticeSheet } from "@/ui/popups/showMessageSheet";
import type { GlobalConfigModel } from "./app.model";

type Block = "update-mode" | "maintenance-mode";
let shown: { block: Block; sheet: Opened<unknown> } | null = null;

/** Returns what prevents this build from being used, or null. */
function blockOf(config: GlobalConfigModel, installedBuild: number): Block | null {
  if (installedBuild < config.android.buildNumber) return "update-mode";
  return config.maintenance ? "maintenance-mode" : null;
}

/** Opens or closes the sheet that blocks the app. Without a `config`, nothing is blocked. */
export async function checkVersion(config: GlobalConfigModel | null) {
  const block = config && blockOf(config, await readBuildNumber());
  if (shown && shown.block !== block) {
    shown.sheet.entry.close();
    shown = null;
  }
  if (config && block) cover(block, config.appVersion);
}

/**
 * Opens the sheet only over the first page, so that users don't lose what they are doing on others. When the app
 * replaces that page, for example the splash screen, the sheet closes with it and opens again over the next page.
 */
function cover(block: Block, version: string) {
  if (shown?.sheet.entry.isOpen || readStack().length > 1) return;
  const sheet = block === "update-mode" ? showUpdateSheet(version) : showMaintenanceSheet({ endsApp: true });
  shown = { block, sheet };
  void sheet.then(() => shown?.sheet === sheet && cover(block, version));
}

/**
 * Tells the user that the marketplace is closed for maintenance. If the remote switch has opened the sheet (`endsApp`),
 * its button closes the app where that is possible.
 */
export function showMaintenanceSheet({ endsApp }: { endsApp: boolean }): Opened<unknown> {
  return showMessageSheet({
    title: "Hai Pengguna Velunda",
    message: "Maaf saat ini Velunda sedang ada maintenance. Mohon Tunggu ya",
    image: <AssetImage path="image/no_internet.svg" width={200} />,
    fullHeight: true,
    dismissible: false,
    draggable: false,
    routeName: "maintenance-mode",
    footer: endsApp ? <EndButton /> : undefined,
  });
}

function EndButton() {
  useBack(() => true);
  return canExitApp && <Button label="Tutup" onPress={exitApp} />;
}

function showUpdateSheet(version: string): Opened<unknown> {
  return showNoticeSheet({
    align: "center",
    dismissible: false,
    draggable: false,
    fullHeight: true,
    routeName: "update-mode",
    footer: null,
    body: <UpdateNotice version={version} />,
  });
}

function UpdateNotice({ version }: { version: string }) {
  useBack(() => true);
  return (
    <div className="flex w-full flex-col gap-12 pb-8">
      <div className="flex justify-center">
        <AssetImage path="image/maintenance.svg" width={212} />
      </div>
      <div className="flex items-center gap-8">
        <AssetImage path="image/maintenance.svg" width={60} />
        <div className="flex flex-col gap-4">
          <h2 className="font-medium text-14 text-black leading-135">Update Aplikasi Dulu Yuk</h2>
          <p className="text-12 leading-[1.5]">Velunda selalu meningkatkan kualitas aplikasi untuk kenyamanan kamu.</p>
        </div>
      </div>
      <div className="flex items-center gap-12 border border-line p-12">
        <AssetImage path="icon/icon.svg" width={40} />
        <div className="flex-1">
          <p className="font-medium text-14 text-black">Velunda</p>
          <p className="text-12 text-ink-300">Update ke versi {version}</p>
        </div>
        <Button label="Update" onPress={() => openAppStore(settings.storeId)} fullWidth={false} />
      </div>
    </div>
  );
}
