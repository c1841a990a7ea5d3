/*
 * Checks which calls the gate lets through, by sending fixed headers to a new sandbox for each
 * row. Every row tests the status, the `success` field of the body and the entry in the testers'
 * log.
 */
import { expect, test } from "vitest";
import { createSandbox } from "./app";

/**
 * An old time works, because the gate checks only its format. The fraction may have three or six
 * digits.
 */
const time = "2024-05-01T07:08:09.123456Z";
// signs GET:/v2/home/banner::time
const signed = {
  "x-api-key": "kunci-sandbox",
  "x-api-timestamp": time,
  "x-api-signature": "4070782d0485c8a7bb268c92cf9523f4aa5b91ed77764f0d5020946f636832bf",
};
// signs GET:/v1/home/banner:Bearer abc:time
const signedWithToken = {
  ...signed,
  authorization: "Bearer abc",
  "x-api-signature": "f21a9df2c5f6a1009127f0fdc1e464a53bb0d50e42be1128de9a865f1abcc993",
};

// Most refusals change one thing and keep the signature. With the unknown key the signature would
// still match, since the gate computes it with its own key, so only the key comparison refuses
// that row.
test.each([
  ["accepts a signed call of version 2", "/v2/home/banner", signed, 200],
  ["accepts a signed call with a token", "/v1/home/banner", signedWithToken, 200],
  ["refuses a signature for another path", "/v1/home/banner", signed, 401],
  [
    "refuses a token that is not part of the signature",
    "/v2/home/banner",
    { ...signed, authorization: "Bearer abc" },
    401,
  ],
  ["refuses an unknown API key", "/v2/home/banner", { ...signed, "x-api-key": "kunci-lain" }, 401],
  [
    "refuses a time that is not part of the signature",
    "/v2/home/banner",
    { ...signed, "x-api-timestamp": "2024-05-01T07:08:10.123Z" },
    401,
  ],
  [
    "refuses a time in another format",
    "/v1/home/banner",
    {
      ...signed,
      "x-api-timestamp": "2024-05-01 07:08:09",
      "x-api-signature": "ee1dca470defa6a90996c527c693291de8c34e251d7b279508cac7b084933bce",
    },
    401,
  ],
  ["refuses a call without headers", "/v2/home/banner", {}, 401],
])("%s", async (_, path, headers, status) => {
  const sandbox = createSandbox();
  const response = await sandbox.request(path, { headers });
  expect(response.status).toBe(status);
  expect((await response.json()).success).toBe(status === 200);

  // The gate logs a call before it refuses it, and without the version, so each row finds
  // `/home/banner` here.
  const [call] = await (await sandbox.request("/__sandbox/requests")).json();
  expect(call).toMatchObject({ method: "GET", path: "/home/banner", signed: status === 200 });
});
