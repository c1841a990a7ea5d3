import { expect, vi } from "vitest";
import { session } from "@/core/session";
import { settings } from "@/core/settings";
import { fileFromBlob } from "@/platform/files";
import { createSandbox, type Sandbox } from "../sandbox/app";
import type { LoggedCall } from "../sandbox/gate";
import { readSandboxSettings } from "../sandbox/settings";
import { Tester } from "../sandbox/tester";
import type { Consignment } from "../sandbox/world/consignments";

let sandbox: Sandbox;

/** Creates a new sandbox, and signs in a seller. */
export async function openMarket(): Promise<Sandbox> {
  // the sandbox refuses requests with any other keys
  const { apiKey, cipherKey, cipherIv } = readSandboxSettings();
  Object.assign(settings, { apiKey, cipherKey, cipherVector: cipherIv });
  sandbox = createSandbox();
  vi.stubGlobal("fetch", (url: string, request: RequestInit) => sandbox.fetch(new Request(url, request)));
  await signIn("penjual@velunda.test");
  return sandbox;
}
export async function signIn(email: string) {
  const { body } = await new Tester(sandbox).post("/login", { email, password: "Velunda123" });
  await session.begin(body.access_token);
}

/** Sets how the sandbox answers certain requests (`sandbox/rules.ts`); by default, POST requests. */
export async function rule(body: object) {
  const posted = { method: "POST", body: JSON.stringify({ method: "POST", ...body }) };
  const response = await sandbox.request("/__sandbox/rules", posted);
  if (!response.ok) throw new Error(await response.text());
}

/** Returns the number of requests whose method and path match. Fails if the sandbox found a fault in any request. */
export async function calls(path: RegExp): Promise<number> {
  const log: LoggedCall[] = await (await sandbox.request("/__sandbox/requests")).json();
  expect(log.flatMap(({ faults }) => faults)).toEqual([]);
  return log.filter((call) => path.test(`${call.method} ${call.path}`)).length;
}
export const consigned = (isWanted: (one: Consignment) => boolean) =>
  [...sandbox.world.consignments.values()].filter(isWanted);
export const named = (title: string) => consigned(({ product }) => product.title === title);

export const photo = () => fileFromBlob(new Blob([new Uint8Array([0xff, 0xd8, 0xff])]), "foto.jpg");
