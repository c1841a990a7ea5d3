/*
 * Guards the way out of the form: only a confirmed dialog resets the form and closes its page.
 */
import type { Page } from "@/core/page";
import { hideKeyboard } from "@/ui/fields/keyboard";
import { askToConfirm } from "@/ui/popups/askToConfirm";
import { type ConsignBloc, ConsignEvent } from "../consign.bloc";

/** Asks for confirmation before the form closes and its input is deleted. */
export async function showLeaveFormDialog(form: ConsignBloc, page: Page) {
  hideKeyboard();
  const isSure = await askToConfirm({
    picture: "image/img_illustration_logout.svg",
    title: "Yakin Ingin Batal?",
    message: "Kamu perlu mengisi data lagi untuk melanjutkan aktifitas sebelumnya.",
    yes: "Keluar",
    no: "Batal",
    isDangerous: true,
  });
  if (!isSure) return;
  // The page closes only after the reset is done, so the input isn't still being deleted when the
  // seller is already elsewhere.
  await form.add(ConsignEvent.resetAll());
  page.close();
}
