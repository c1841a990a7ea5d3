import { checkLocationAccess, requestLocationAccess } from "@/platform/location";
import { PermissionDenied } from "@/platform/permissions";
import { tellDenied } from "@/services/media";
import { ButtonPair } from "@/ui/buttons/Button";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";

/**
 * Returns whether the app may read the phone's position. If not, tells the user why, or asks for permission. After
 * granting permission, the user has to tap again.
 */
export function ensureLocationPermission(): Promise<boolean> {
  asking ??= ask().finally(() => {
    asking = undefined;
  });
  return asking;
}

/** The running question, so that a double tap doesn't ask twice. */
let asking: Promise<boolean> | undefined;

async function ask(): Promise<boolean> {
  const access = await checkLocationAccess();
  if (access === "off") {
    showMessageSheet({
      title: "Service Disabled",
      message: "Please make sure service location are enabled",
    });
  }
  if (access === "denied" && (await askForPermission()) && !(await requestLocationAccess())) {
    tellDenied(new PermissionDenied("location"));
  }
  return access === "granted";
}

function askForPermission() {
  const sheet = showMessageSheet({
    title: "Permission Is Not Granted",
    message: "Pin alamat dibutuhkan untuk menggunakan\nfitur request pickup kurir.",
    footer: (
      <ButtonPair
        gap={24}
        left={{ label: "Tutup", onPress: () => sheet.entry.close() }}
        right={{ label: "Izinkan", onPress: () => sheet.entry.close(true) }}
      />
    ),
  });
  return sheet;
}
