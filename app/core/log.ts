import { UnreadableRecord } from "./unreadable";

/** Debug lines are written in development and in the sandbox, never in a release. */
const isDebugMode = import.meta.env.DEV || import.meta.env.MODE === "sandbox";

/** Writes a line for developers. Never pass anything that users typed or own. */
export function debugLog(message: string, tag = "DEFAULT") {
  if (isDebugMode) console.debug(`[${tag || "DEFAULT"}] ${message}`);
}

/**
 * Logs an error that was caught and is not thrown again. Releases log it, too, so the line has only the operation, the
 * type of error and its status: the error's message may contain a whole response of the server.
 */
export function logError(operation: string, error: unknown) {
  console.error(`${operation}: ${kindOf(error)}`);
  if (isDebugMode && error instanceof Error)
    console.debug(error instanceof UnreadableRecord ? error.message : "", placeOf(error));
}

function kindOf(error: unknown) {
  if (!(error instanceof Error)) return typeof error;
  return "status" in error ? `${error.name} ${error.status}` : error.name;
}

/** Returns the stack trace without the error's message. */
const placeOf = ({ stack = "" }: Error) => stack.slice(Math.max(0, stack.indexOf("\n    at ")));
