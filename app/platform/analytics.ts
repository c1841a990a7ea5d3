import { firebaseApp } from "./firebase";

/** Counts what users do. Without Firebase nobody counts. */
export async function logEvent(name: string, params: Readonly<Record<string, string | number>>): Promise<void> {
  if (!(await firebaseApp())) return;
  const { FirebaseAnalytics } = await import("@capacitor-firebase/analytics");
  await FirebaseAnalytics.logEvent({ name, params });
}
