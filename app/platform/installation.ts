import { firebaseApp } from "./firebase";
import { isSandbox } from "./runtime";

/** Names this installation of the app to the server, which keeps one push address for each. */
export async function readInstallationId(): Promise<string | null> {
  if (isSandbox) return "installation-sandbox";
  const app = await firebaseApp();
  if (!app) return null;
  const { getId, getInstallations } = await import("firebase/installations");
  return getId(getInstallations(app));
}
