import { firebaseApp } from "./firebase";

/** Reports what users do, for statistics. Does nothing without Firebase. */
export async function logEvent(name: string, params: Readonly<Record<string, string | number>>): Promise<void> {
  if (!(await firebaseApp())) return;
  const { FirebaseAnalytics } = await import("@capacitor-firebase/analytics");
  await FirebaseAnalytics.logEvent({ name, params });
}
