import { pushNamedRoute } from "@/core/navigator";
import { handedOver, type Page } from "@/core/page";
import type { ConsignBloc } from "../consign.bloc";

/** Opens a page that goes on with what stands in the form. */
export function openFromForm(form: ConsignBloc, page: "select-game-id" | "select-sales-type-id" | "cek-harga-fee") {
  forms.to(pushNamedRoute(page).entry, form);
}
const forms = handedOver<ConsignBloc>();

/** The form that a page was opened from. A reloaded page has lost it. */
export const formBeneath = (page: Page) => forms.at(page);
