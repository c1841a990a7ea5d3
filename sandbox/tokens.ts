import { createHmac, randomUUID } from "node:crypto";
import type { SandboxSettings } from "./settings";
import type { User } from "./world/users";
import type { World } from "./world/world";

/**
 * Creates a signed token that contains the member's id. The sandbox doesn't have to store the token, which keeps
 * developers signed in when the dev server restarts.
 */
export function createToken(settings: SandboxSettings, user: User): string {
  const body = `${user.id}.${randomUUID()}`;
  return `${body}.${sign(settings, body)}`;
}

export function memberOfToken(world: World, settings: SandboxSettings, authorization = ""): User | undefined {
  const token = authorization.replace(/^Bearer /, "");
  const [id, nonce, signature] = token.split(".");
  if (signature !== sign(settings, `${id}.${nonce}`) || world.endedTokens.has(token)) return undefined;
  return world.users.get(Number(id));
}

function sign(settings: SandboxSettings, body: string): string {
  return createHmac("sha256", settings.apiKey).update(`token:${body}`).digest("base64url");
}
