/*
 * Checks the document route from login to finished file, using a sandbox of its own. The PDF is
 * then read back through its own cross-reference table.
 */
import { expect, test } from "vitest";
import { createSandbox } from "../app";
import { invoiceNumber } from "../records/payment";
import { signedHeaders } from "../tester";

test("opens a document only with a member's token and the app's key, as a PDF with valid offsets", async () => {
  const sandbox = createSandbox();
  const login = await sandbox.request("/v1/login", {
    method: "POST",
    headers: signedHeaders("POST", "/v1/login"),
    body: new URLSearchParams({ email: "pembeli@velunda.test", password: "Velunda123" }),
  });
  const authorization = `Bearer ${(await login.json()).access_token}`;
  const order = [...sandbox.world.orders.values()].find(({ buyer, parcels }) => buyer.id === 1 && parcels.length)!;
  const open = (headers: Record<string, string>) =>
    sandbox.request(`/web/invoice/${invoiceNumber(order)}?download=true`, { headers });

  // The token alone and the key alone must both fail, which proves that neither can stand in for
  // the other.
  expect((await open({ authorization })).status).toBe(401);
  expect((await open({ "access-public-key": "kunci-dokumen-sandbox" })).status).toBe(401);

  const response = await open({ authorization, "access-public-key": "kunci-dokumen-sandbox" });
  expect(response.headers.get("content-disposition")).toMatch(/^attachment; filename="invoice-INV-\d+-VL-\d+\.pdf"$/);
  const file = await response.text();
  // Matches only entries ending in "00000 n", so the table's first entry, the free one with 65535,
  // is left out.
  const places = [...file.matchAll(/^(\d{10}) 00000 n/gm)].map(([, place]) => Number(place));
  expect(places.map((place) => file.slice(place, place + 7))).toEqual([
    "1 0 obj",
    "2 0 obj",
    "3 0 obj",
    "4 0 obj",
    "5 0 obj",
  ]);
  // The number after startxref must lead to the table itself, where a PDF reader begins.
  expect(file.slice(Number(/startxref\n(\d+)/.exec(file)?.[1]))).toMatch(/^xref/);
});
