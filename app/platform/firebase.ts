import type { FirebaseApp, FirebaseOptions } from "firebase/app";

let options: FirebaseOptions | null = null;
let app: Promise<FirebaseApp> | undefined;

/** Hands over the project's settings; nothing loads yet. Without settings, everything of Firebase keeps quiet. */
export function initFirebase(settings: FirebaseOptions | null) {
  options = settings;
}

/** The default app, made when first needed. */
export async function firebaseApp(): Promise<FirebaseApp | null> {
  if (!options) return null;
  const settings = options;
  app ??= import("firebase/app").then(({ initializeApp }) => initializeApp(settings));
  return app;
}
