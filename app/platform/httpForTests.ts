import type { HttpResponse } from "./http";

/** Returns a response as the API sends it, for tests that replace `send`. */
export const jsonResponse = (body: unknown, status = 200): HttpResponse => ({
  status,
  headers: {},
  text: JSON.stringify(body),
});
