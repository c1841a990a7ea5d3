import { createCipheriv, createHmac } from "node:crypto";
import type { Sandbox } from "./app";
import { readSandboxSettings } from "./settings";

/** Calls the sandbox as the app does: with signed requests, and with the member's token after `signIn`. */
export class Tester {
  #token = "";
  #sandbox: Sandbox;

  constructor(sandbox: Sandbox) {
    this.#sandbox = sandbox;
  }

  async signIn(email: string): Promise<this> {
    const { body } = await this.post("/login", { email, password: "Velunda123" });
    this.#token = body.access_token;
    return this;
  }

  get(path: string) {
    return this.send("GET", path);
  }

  post(path: string, fields: Record<string, string> = {}) {
    return this.send("POST", path, new URLSearchParams(fields));
  }

  postJson(path: string, fields: object) {
    return this.send("POST", path, JSON.stringify(fields), { "content-type": "application/json" });
  }

  /** Sends a request. A path without a version goes to version 1. */
  async send(method: string, path: string, body?: BodyInit, type: Record<string, string> = {}) {
    const url = /^\/v\d\//.test(path) ? path : `/v1${path}`;
    const headers = { ...signedHeaders(method, url, this.#token), ...type };
    const response = await this.#sandbox.request(url, { method, headers, body });
    return { status: response.status, body: JSON.parse(await response.text(), withAmounts) };
  }
}

/** Turns amounts such as "25000.00" into numbers, because tests calculate with them. */
const withAmounts = (_: string, value: unknown) =>
  typeof value === "string" && /^-?\d+\.\d\d$/.test(value) ? Number(value) : value;

/** Encrypts a PIN as the app does before a payment from the wallet, for example. */
export function encipher(pin: string): string {
  const { cipherKey, cipherIv } = readSandboxSettings();
  const cipher = createCipheriv("aes-256-cbc", cipherKey, cipherIv);
  return cipher.update(pin, "utf8", "base64") + cipher.final("base64");
}

export function signedHeaders(method: string, url: string, token = ""): Record<string, string> {
  const { apiKey } = readSandboxSettings();
  const bearer = token && `Bearer ${token}`;
  const time = new Date().toISOString();
  const message = `${method}:${url.replace(/\?.*/, "")}:${bearer}:${time}`;
  return {
    ...(bearer && { authorization: bearer }),
    "x-api-key": apiKey,
    "x-api-timestamp": time,
    "x-api-signature": createHmac("sha256", apiKey).update(message).digest("hex"),
  };
}
