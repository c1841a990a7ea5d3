import { hmac } from "@noble/hashes/hmac.js";
import { sha256 } from "@noble/hashes/sha2.js";
import { bytesToHex, utf8ToBytes } from "@noble/hashes/utils.js";
import { readAndroidDevice } from "@/platform/deviceInfo";
import { readPackageInfo } from "@/platform/packageInfo";
import { nowDateTime } from "./clock";
import { session } from "./session";
import { settings } from "./settings";

export type Headers = Record<string, string>;

/** The headers of a request that needs no member, such as a sign-in. */
export async function publicHeaders(): Promise<Headers> {
  return { Accept: "application/json", "x-api-key": settings.apiKey, "User-Agent": await buildUserAgent() };
}
/** For some lists of products. Their GET requests have a `Content-Type`, although they have no body. */
export async function publicJsonHeaders(): Promise<Headers> {
  return { ...(await publicHeaders()), "Content-Type": "application/json" };
}
/** The headers of a request that may concern the member: with the session's token, unless the user is a guest. */
export async function authorizedHeaders(): Promise<Headers> {
  const headers = await publicHeaders();
  return session.token ? { ...headers, Authorization: `Bearer ${session.token}` } : headers;
}

/** Names the app's build and, on Android, the phone: "velunda/57 (samsung:SM-A515F:unknown)". */
async function buildUserAgent(): Promise<string> {
  const build = await readBuildNumber();
  const device = await readAndroidDevice().catch(() => null);
  if (!device) return `velunda/${build} (0x0000)`;
  const { manufacturer, model, board, isPhysicalDevice } = device;
  const name = isPhysicalDevice ? `${manufacturer}:${model}` : "Android:Emulator";
  // headers allow only ASCII, but the names of some phones have other characters
  return `velunda/${build} (${name}:${board})`.replace(/[^ -~]/g, "?");
}

export async function readBuildNumber(): Promise<number> {
  const { buildNumber } = await readPackageInfo();
  return /^\d+$/.test(buildNumber) ? Number(buildNumber) : 0;
}

/** Adds a time stamp and a signature, which prove to the API that the request comes from this app. */
export function signRequestHeaders(url: string, method: string, headers: Headers): Headers {
  const timestamp = nowDateTime().toISOString();
  const message = [method, new URL(url).pathname, headers.Authorization ?? "", timestamp].join(":");
  const signature = bytesToHex(hmac(sha256, utf8ToBytes(settings.apiKey), utf8ToBytes(message)));
  return { ...headers, "x-api-timestamp": timestamp, "x-api-signature": signature };
}
