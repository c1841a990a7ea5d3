import SaveIcon from "icon:download-simple";
import PrintIcon from "icon:printer";
import ShareIcon from "icon:share-network";
import type { Headers } from "@/core/headers";
import { logError } from "@/core/log";
import { adviceOnDenied } from "@/core/permissions";
import { session } from "@/core/session";
import { settings } from "@/core/settings";
import { type Download, type DownloadedFile, download, fetchFile, saveFile } from "@/platform/downloads";
import { openFile } from "@/platform/fileOpener";
import type { PickedFile } from "@/platform/files";
import { NetworkError } from "@/platform/http";
import { printPdf } from "@/platform/printer";
import { canShareFiles, shareFile } from "@/platform/share";
import { whileWaiting } from "@/ui/popups/LoadingOverlay";
import { showFailure } from "@/ui/popups/showFailure";
import { showPopupMenu } from "@/ui/popups/showPopupMenu";
import { showSnackBar } from "@/ui/popups/snackBar";

/** Loads an order's document, for the app to show. */
export const loadDocument = (url: string): Promise<Blob> => fetchFile({ url, headers: documentHeaders(url) });

/**
 * Saves an order's document, tells the user and opens the file. If the user stops waiting, the file is still saved, but
 * not opened. Returns null in that case, and if the download fails.
 */
export function downloadDocument(url: string, name: string): Promise<DownloadedFile | null> {
  const address = new URL(url);
  address.searchParams.set("download", "true");
  const headers = documentHeaders(url);
  return whileWaiting((left) => save({ url: address.href, headers }, name, left), "Mohon Tunggu ...");
}

async function save(wanted: Download, name: string, left: AbortSignal): Promise<DownloadedFile | null> {
  try {
    const file = await download(wanted);
    showSnackBar(`${name} berhasil disimpan di Download`, { kind: "success" });
    if (!left.aborted) void openFile(file.path).catch((error) => logError("openFile", error));
    return file;
  } catch (error) {
    logError("download", error);
    if (left.aborted) return null;
    // a network error means that the download has not even begun
    const failure = error instanceof NetworkError ? "Gagal download" : "Gagal mengunduh data";
    showSnackBar(adviceOnDenied(error) ?? failure, { kind: "error" });
    return null;
  }
}

/** Saves a picture that the app has drawn, and tells the user the result. */
export async function savePicture(drawn: Promise<PickedFile>) {
  try {
    showSnackBar(`File Saved to ${await saveFile(await drawn)}`, { kind: "success" });
  } catch (error) {
    logError("savePicture", error);
    showSnackBar(adviceOnDenied(error) ?? "Gagal mengunduh data", { kind: "error" });
  }
}

/** Our web site shows documents only to members of the app. Any other host must not receive the token and the key. */
function documentHeaders(url: string): Headers {
  if (new URL(url).origin !== new URL(settings.webUrl).origin) return {};
  return {
    Authorization: session.token ? `Bearer ${session.token}` : "",
    "access-public-key": settings.documentKey,
  };
}

interface ShownDocument {
  pdf: Blob;
  url: string;
  /** The document's name for users, such as "Invoice". */
  name: string;
  number: string;
}

/** Opens a menu under the button, to print, save or share the document on the screen. */
export function showDocumentMenu(button: Element, { pdf, url, name, number }: ShownDocument) {
  const fileName = `${name}-${number.replace(/[^\w.-]+/g, "-")}.pdf`;
  const share = { label: "Bagikan", icon: ShareIcon, onPress: () => told("shareDocument", shareFile(pdf, fileName)) };
  showPopupMenu(button, [
    { label: "Print", icon: PrintIcon, onPress: () => told("printDocument", printPdf(pdf)) },
    { label: "Simpan PDF", icon: SaveIcon, onPress: () => void downloadDocument(url, name) },
    ...(canShareFiles() ? [share] : []),
  ]);
}

/** Tells the user if the action fails. */
const told = (name: string, action: Promise<void>) =>
  void action.catch((error) => {
    logError(name, error);
    showFailure(error);
  });
