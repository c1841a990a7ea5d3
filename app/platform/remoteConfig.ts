import { firebaseApp } from "./firebase";
import { isSandbox } from "./runtime";
import { readFromSandbox } from "./sandboxServer";

const plugin = () => import("@capacitor-firebase/remote-config");

let sandboxValues: Record<string, string> = {};

/** Loads the remote switches. Without Firebase, every value is empty, except in the sandbox. */
export async function fetchAndActivate(limits: {
  timeoutSeconds: number;
  minimumIntervalSeconds: number;
}): Promise<void> {
  if (isSandbox) {
    sandboxValues = (await readFromSandbox("config")) ?? {};
  } else if (await firebaseApp()) {
    const { FirebaseRemoteConfig } = await plugin();
    await FirebaseRemoteConfig.setSettings({
      fetchTimeoutInSeconds: limits.timeoutSeconds,
      minimumFetchIntervalInSeconds: limits.minimumIntervalSeconds,
    });
    await FirebaseRemoteConfig.fetchAndActivate();
  }
}

/** Returns an empty text for a missing value. */
export async function readValue(key: string): Promise<string> {
  if (isSandbox) return sandboxValues[key] ?? "";
  if (!(await firebaseApp())) return "";
  const { FirebaseRemoteConfig } = await plugin();
  return (await FirebaseRemoteConfig.getString({ key })).value;
}
