/*
 * Reads the sandbox's settings from `.env.sandbox`, one folder above this one, and maps its
 * `VITE_` names to the fields of one object. The file is read again at every call, so nothing is
 * cached between callers.
 */
import { readFileSync } from "node:fs";
import { parseEnv } from "node:util";

/** The settings that the sandbox shares with the app. The app gets the same values from Vite. */
export interface SandboxSettings {
  environment: string;
  apiKey: string;
  documentKey: string;
  cipherKey: string;
  cipherIv: string;
  biometricPrefix: string;
  bidderPath: string;
  paymentType: string;
  placesKey: string;
}

export function readSandboxSettings(): SandboxSettings {
  const values = parseEnv(readFileSync(new URL("../.env.sandbox", import.meta.url), "utf8"));
  const value = (name: string) => {
    const found = values[name];
    // An empty entry counts as missing too, so callers never get an empty setting.
    if (!found) throw new Error(`.env.sandbox lacks ${name}`);
    return found;
  };
  return {
    environment: value("VITE_ENVIRONMENT"),
    apiKey: value("VITE_API_KEY"),
    documentKey: value("VITE_DOCUMENT_KEY"),
    cipherKey: value("VITE_CIPHER_KEY"),
    cipherIv: value("VITE_CIPHER_IV"),
    biometricPrefix: value("VITE_BIOMETRIC_PREFIX"),
    bidderPath: value("VITE_BIDDER_PATH"),
    paymentType: value("VITE_PAYMENT_TYPE"),
    placesKey: value("VITE_PLACES_KEY"),
  };
}
