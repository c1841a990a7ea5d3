import type { FirebaseApp, FirebaseOptions } from "firebase/app";

let options: FirebaseOptions | null = null;
let app: Promise<FirebaseApp> | undefined;

/** Sets the project's settings. Nothing is loaded yet. Without settings, all features that need Firebase do nothing. */
export function initFirebase(settings: FirebaseOptions | null) {
  options = settings;
}

/** Returns the Firebase app, and creates it on the first call. Null without settings. */
export async function firebaseApp(): Promise<FirebaseApp | null> {
  if (!options) return null;
  const settings = options;
  app ??= import("firebase/app").then(({ initializeApp }) => initializeApp(settings));
  return app;
}
