export type PermissionName = "camera" | "contacts" | "files" | "location" | "notifications" | "photos";

/** The user has denied a permission that the app needs. */
export class PermissionDenied extends Error {
  override name = "PermissionDenied";
  constructor(readonly permission: PermissionName) {
    super(`No permission for ${permission}`);
  }
}
