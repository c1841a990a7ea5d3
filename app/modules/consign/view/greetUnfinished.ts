import type { Page } from "@/core/page";
import { askToConfirm } from "@/ui/popups/askToConfirm";
import { showSnackBar } from "@/ui/popups/snackBar";
import { type ConsignBloc, ConsignEvent } from "../consign.bloc";
import { isNewProductWanted } from "../openConsignForm";

/** Tells the seller that the form holds an unfinished product, and offers to discard it if a new product was wanted. */
export async function greetUnfinished(form: ConsignBloc, page: Page) {
  if (!isNewProductWanted(page)) return showSnackBar("Lanjutkan produk yang tadi belum selesai kamu isi ya.");
  const name = form.state.details.productName.trim() || "Produkmu yang tadi";
  const isAnew = await askToConfirm({
    title: "Mulai Produk Baru?",
    message: `${name} belum selesai kamu isi. Kalau kamu mulai produk baru, isian yang tadi akan hilang.`,
    yes: "Mulai Baru",
    no: "Lanjutkan",
    isDangerous: true,
  });
  if (isAnew) form.add(ConsignEvent.beginAnew());
}
