import { pushNamedRoute } from "@/core/navigator";
import { type Page, pageData } from "@/core/page";
import type { ConsignBloc } from "../consign.bloc";

/** Opens a page that reads and changes the data of the form. */
export function openFromForm(form: ConsignBloc, page: "select-game-id" | "select-sales-type-id" | "cek-harga-fee") {
  forms.to(pushNamedRoute(page).entry, form);
}
const forms = pageData<ConsignBloc>();

/** Returns the form from which the page was opened; undefined after a reload, or if no form opened the page. */
export const formBeneath = (page: Page) => forms.at(page);
