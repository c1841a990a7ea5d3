import { PermissionDenied, type PermissionName } from "@/platform/steering";

/** The way on for who has refused what the app needs; nothing for any other failure. */
export function adviceOnDenied(error: unknown): string | undefined {
  const name = error instanceof PermissionDenied && names[error.permission];
  return name ? `Izinkan akses ${name} di pengaturan ponselmu dulu ya.` : undefined;
}

/** As the phone's settings call them. Who wants no notifications isn't asked for them again. */
const names: { readonly [name in PermissionName]?: string } = {
  camera: "kamera",
  contacts: "kontak",
  files: "penyimpanan",
  location: "lokasi",
  photos: "foto",
};
