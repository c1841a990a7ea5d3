/*
 * Runs `downloadDocument` and `showDocumentMenu` against mocked platform and popup modules, so
 * that each test decides how a download or a print ends and then reads what the user was told. The
 * building of the headers and the choice of the message run as real code. Every test starts from a
 * download that succeeds and a user who is still waiting, and changes just the part it is about.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { session } from "@/core/session";
import { download } from "@/platform/downloads";
import { openFile } from "@/platform/fileOpener";
import { NetworkError } from "@/platform/http";
import { PermissionDenied } from "@/platform/permissions";
import { printPdf } from "@/platform/printer";
import { whileWaiting } from "@/ui/popups/LoadingOverlay";
import { showPopupMenu } from "@/ui/popups/showPopupMenu";
import { showSnackBar } from "@/ui/popups/snackBar";
import { downloadDocument, showDocumentMenu } from "./downloads";

// Vitest moves this call above the imports, so the code under test already sees these settings
// when it loads.
vi.mock("@/core/settings", () => ({ settings: { webUrl: "https://www.velunda.test", documentKey: "key" } }));
vi.mock("@/platform/downloads");
vi.mock("@/platform/fileOpener");
vi.mock("@/platform/printer");
vi.mock("@/platform/share");
vi.mock("@/ui/popups/LoadingOverlay");
vi.mock("@/ui/popups/showPopupMenu");
vi.mock("@/ui/popups/snackBar");

let left: AbortController;
beforeEach(() => {
  // Drops what the last test set, such as a rejected download, so the defaults below have to come
  // after it.
  vi.resetAllMocks();
  // An aborted signal stays aborted, so each test needs a new controller.
  left = new AbortController();
  vi.mocked(whileWaiting).mockImplementation((prepare) => prepare(left.signal));
  vi.mocked(download).mockResolvedValue({ path: "/Download/inv.pdf", fileName: "inv.pdf" });
  // `save` calls `catch` on the result, so the mock has to return a promise. With `undefined`, a
  // successful download would end in the error branch.
  vi.mocked(openFile).mockResolvedValue();
  vi.spyOn(session, "token", "get").mockReturnValue("token");
});

const secrets = { Authorization: "Bearer token", "access-public-key": "key" };
// The origin counts as a whole: the second host merely begins with ours, and the third address
// differs in its scheme alone.
test.each([
  ["https://www.velunda.test/invoice/7", secrets],
  ["https://www.velunda.test.evil.test/invoice/7", {}],
  ["http://www.velunda.test/invoice/7", {}],
])("requests %s with the headers %j", async (url, headers) => {
  await downloadDocument(url, "Invoice");
  expect(download).toHaveBeenCalledWith({ url: `${url}?download=true`, headers });
});

test("returns the downloaded file, tells the user and opens the file", async () => {
  const file = await downloadDocument("https://www.velunda.test/shipping-label/7", "Resi");
  expect(file?.fileName).toBe("inv.pdf");
  expect(showSnackBar).toHaveBeenCalledWith("Resi berhasil disimpan di Download", expect.anything());
  expect(openFile).toHaveBeenCalledWith("/Download/inv.pdf");
});

test("saves the file but does not open it if the user has stopped waiting", async () => {
  left.abort();
  await downloadDocument("https://www.velunda.test/invoice/7", "Invoice");
  expect(showSnackBar).toHaveBeenCalled();
  expect(openFile).not.toHaveBeenCalled();
});

// A denied permission has advice of its own, which goes before both general texts.
test.each([
  ["that the server refuses", new Error("401"), "Gagal mengunduh data"],
  ["that can't begin", new NetworkError(), "Gagal download"],
  [
    "that the phone forbids",
    new PermissionDenied("files"),
    "Izinkan akses penyimpanan di pengaturan ponselmu dulu ya.",
  ],
])("tells the user about a download %s", async (_, failure, message) => {
  vi.mocked(download).mockRejectedValue(failure);
  expect(await downloadDocument("https://www.velunda.test/invoice/7", "Invoice")).toBeNull();
  expect(showSnackBar).toHaveBeenCalledWith(message, { kind: "error" });
});

test("tells the user if no app on the phone can print the document", async () => {
  vi.mocked(printPdf).mockRejectedValue(new Error("no app for PDFs"));
  showDocumentMenu({} as Element, { pdf: new Blob(), url: "", name: "Resi", number: "7" });
  const [print] = vi.mocked(showPopupMenu).mock.lastCall?.[1] ?? [];
  // The menu entry discards its promise, so there is nothing to await here and the next line polls
  // for the message.
  print?.onPress();
  await vi.waitFor(() => expect(showSnackBar).toHaveBeenCalledWith("Terjadi kesalahan", { kind: "error" }));
});
