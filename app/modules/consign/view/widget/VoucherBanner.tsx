/*
 * Draws a banner button that opens the promo picker. It combines two sources: the chosen voucher
 * in the form's `details`, and the offer and request state in `form.vouchers`. A chosen voucher
 * takes precedence over the offer.
 */
import NextIcon from "icon:caret-right";
import TicketIcon from "icon:ticket-fill";
import { isLoading } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import type { ConsignBloc } from "../../consign.bloc";
import { openPromoPicker } from "./PromoDiscountPicker";

/** Shows the voucher in use, or invites the seller to choose a voucher. */
export function VoucherBanner({ form }: { form: ConsignBloc }) {
  // A voucher with an empty title shows "Voucher Diskon Aktif!", but an empty subtitle stays empty
  // and isn't replaced by that of the offer.
  const [voucher] = useBloc(form, ({ details }) => details.voucher);
  // While a voucher is being applied, a skeleton of the same height replaces the button, so the
  // layout doesn't jump.
  const [{ offer, submitting }] = useBloc(form.vouchers);
  return (
    <div className="px-16 pb-16">
      {isLoading(submitting) ? (
        <SkeletonShimmer>
          <SkeletonBox className="h-52 rounded-8" />
        </SkeletonShimmer>
      ) : (
        <button
          type="button"
          onClick={() => openPromoPicker(form)}
          className="flex h-52 w-full items-center gap-12 rounded-8 bg-linear-to-r from-brand-dark to-brand px-12 text-left text-12 text-white leading-135 transition-opacity active:opacity-80"
        >
          <TicketIcon className={`size-32 ${voucher ? "text-amber" : ""}`} />
          <span className="flex min-w-0 flex-1 flex-col">
            <span className="truncate font-semibold">
              {voucher ? voucher.discountTitle || "Voucher Diskon Aktif!" : offer.title}
            </span>
            <span className="truncate">{voucher ? voucher.discountSubtitle : offer.subtitle}</span>
          </span>
          <NextIcon className="size-16" />
        </button>
      )}
    </div>
  );
}
