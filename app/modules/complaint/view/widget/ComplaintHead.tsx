/*
 * Gathers the facts of a complaint into the block above the chat. The order, the charge and the
 * viewer's side go through `orderComplaint`, and its result decides which rows and which next step
 * appear. The rows are hidden until the member expands them, while the next step stays visible
 * either way because it stands outside the expandable part.
 */
import MoreIcon from "icon:caret-down";
import LessIcon from "icon:caret-up";
import { useState } from "react";
import { orderNumber } from "@/modules/transaction/transaction.service";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { ComplaintRows, NextStep, Row } from "../../ComplaintStatus";
import { complainedGoods } from "../../complainedGoods";
import type { ComplaintFacts } from "../../complaintTalk";
import { orderComplaint } from "../../orderComplaint";
import { ComplaintOrderProductCard } from "../../showComplainedProducts";

/** The head of the chat: a product of the order, the complaint's status and next step, and the rules of the chat. */
export function ComplaintHead({ about, isBuyer }: { about: ComplaintFacts; isBuyer: boolean }) {
  // Starts collapsed. The state lives only in this component, so mounting it again collapses the
  // rows.
  const [isDetailExpanded, setDetailExpanded] = useState(false);
  const Chevron = isDetailExpanded ? LessIcon : MoreIcon;
  const { order, charge, types } = about;
  // Takes the first complained line, or the first product of the order if no line is marked. With
  // neither, it is undefined and the card is left out.
  const product = complainedGoods(order)[0]?.line ?? order.productOrders?.[0];
  const key = { id: orderNumber(order), isPurchase: isBuyer };
  // Can come back empty, hence the optional chaining below. Without a solution, an extra row names
  // the complaint type whose id equals `complainAction`, and its value is blank if no type
  // matches.
  const complaint = orderComplaint(order, charge, isBuyer);
  return (
    <div className="flex flex-col gap-12 px-16 pt-8 pb-16">
      {product && <ComplaintOrderProductCard line={product} />}
      <section className="rounded-8 border border-line bg-white px-12 text-12 leading-135">
        <button
          type="button"
          aria-expanded={isDetailExpanded}
          onClick={() => setDetailExpanded(!isDetailExpanded)}
          className="flex w-full items-center justify-between py-12 text-left font-medium"
        >
          Detail Status Komplain
          <Chevron className="size-16" />
        </button>
        {isDetailExpanded && (
          <div className="border-line border-t py-8">
            {!complaint?.solution && (
              <Row label="Komplain" value={types.find(({ id }) => id === order.complainAction)?.name ?? ""} />
            )}
            <ComplaintRows order={order} complaint={complaint} />
          </div>
        )}
        {complaint?.step && (
          <div className="pb-12">
            <NextStep step={complaint.step} shown={{ key, order, charge }} />
          </div>
        )}
      </section>
      <SideStatusCard type="warning">
        Dilarang memberikan atau meminta informasi pribadi (alamat, no hp, email, ig, dll). Apabila melanggar, proses
        komplain tidak akan diterima dan hangus. Silahkan berdiskusi dengan sopan & jangan berkata kasar.
      </SideStatusCard>
    </div>
  );
}
