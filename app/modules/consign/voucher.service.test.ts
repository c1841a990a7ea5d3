/*
 * Checks the code lookup and the empty voucher list with a mocked `send`, so the service's own
 * matching and fallbacks run on made-up responses.
 */
import { expect, test, vi } from "vitest";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { findVoucher, getVouchers } from "./voucher.service";

vi.mock("@/platform/http");

const terms = { type: "consign_fee", rate: 10, discount_type: "percentage", description: "", stock: 1 };
const words = { discount_title: "", discount_subtitle: "", valid_end_message: "" };
/**
 * FEE50 stands first on purpose: "fee5 " must skip it for the exact match, while "FEE" matches
 * neither code and falls back to it.
 */
const data = ["FEE50", "FEE5"].map((code, id) => ({ id, code, ...terms, ...words }));

test.each([
  ["fee5 ", "FEE5"],
  ["FEE", "FEE50"],
])("a search for the typed code %j finds the voucher %s", async (typed, code) => {
  vi.mocked(send).mockResolvedValue(jsonResponse({ success: true, data }));
  expect(await findVoucher(typed)).toMatchObject({ code });
});

test("offers no vouchers when the server answers with 404", async () => {
  vi.mocked(send).mockResolvedValue(jsonResponse({ success: false }, 404));
  expect(await getVouchers(new AbortController().signal)).toEqual([]);
});
