import { vi } from "vitest";

const original = await vi.importActual<typeof import("../http")>("../http");

export const { isAbortError, NetworkError, onNoResponse } = original;
/** Sends nothing, for logic tests: `vi.mock("@/platform/http")`. Each test sets the responses. */
export const send = vi.fn<typeof original.send>();
