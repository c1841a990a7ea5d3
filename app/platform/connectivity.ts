import type { ConnectionType } from "@capacitor/network";
import { steering } from "./steering";

/** The network that the phone is attached to, with or without internet behind it. */
export async function connectionKind(): Promise<ConnectionType> {
  if (!steering.online) return "none";
  const { Network } = await import("@capacitor/network");
  return (await Network.getStatus()).connectionType;
}

/** Asks a public address for nothing but an answer, whatever it may be. */
export async function canReachInternet(probeUrl: string): Promise<boolean> {
  if (!steering.online) return false;
  const silence = new AbortController();
  const timer = setTimeout(() => silence.abort(), 5000);
  const request: RequestInit = { method: "HEAD", mode: "no-cors", credentials: "omit", cache: "no-store" };
  try {
    await fetch(probeUrl, { ...request, signal: silence.signal });
    return true;
  } catch {
    return false;
  } finally {
    clearTimeout(timer);
  }
}
