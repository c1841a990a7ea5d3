import { type ApiResponse, UnknownOutcomeError } from "./api";
import type { Codec } from "./record";

/**
 * Returns what a request has created, such as an order. A refusal throws an error with the server's message. If the
 * response can't be read, the order may exist all the same, so the outcome is unknown.
 */
export function createdIn<T>(response: ApiResponse, kind: Codec<T>): T {
  const created = response.data();
  try {
    return kind.read(created, () => undefined);
  } catch (cause) {
    throw new UnknownOutcomeError("The response can't be read", { cause });
  }
}
