import { firebaseApp } from "./firebase";
import { isSandbox } from "./runtime";

/** Returns the id of this installation of the app. The server stores one push token for each installation. */
export async function readInstallationId(): Promise<string | null> {
  if (isSandbox) return "installation-sandbox";
  const app = await firebaseApp();
  if (!app) return null;
  const { getId, getInstallations } = await import("firebase/installations");
  return getId(getInstallations(app));
}
