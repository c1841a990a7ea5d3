import { PermissionDenied, type PermissionName } from "@/platform/permissions";

/** Tells a user who has denied a permission how to grant it. Undefined for any other error. */
export function adviceOnDenied(error: unknown): string | undefined {
  const name = error instanceof PermissionDenied && names[error.permission];
  return name ? `Izinkan akses ${name} di pengaturan ponselmu dulu ya.` : undefined;
}

/** The permissions as the phone's settings name them. Users who have denied notifications get no advice. */
const names: { readonly [name in PermissionName]?: string } = {
  camera: "kamera",
  contacts: "kontak",
  files: "penyimpanan",
  location: "lokasi",
  photos: "foto",
};
