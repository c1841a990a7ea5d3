/*
 * Loads one product with its offer and shows what its status calls for: price offers with an
 * answer bar for a staff request, an edit bar for a returned product, and no deadline for a
 * rejected one. The page owns the bloc and hands its reload down, so that pulling down, retrying
 * and the answer bar all refresh the same offer. The chosen price lives in Response and is tied to
 * the product's last update.
 */
import ClockIcon from "icon:clock";
import { useState } from "react";
import { parseDateOrNow } from "@/core/clock";
import { valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { ProductStatusLine } from "@/modules/consign/ProductStatusBadge";
import { productStatusOf } from "@/modules/consign/productStatus";
import type { ProductModel } from "@/modules/product/product.model";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { ButtonPair } from "@/ui/buttons/Button";
import { SectionBand } from "@/ui/content/DividerLine";
import { formatDate } from "@/ui/format/dates";
import { formatRupiah } from "@/ui/format/numbers";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { ProductSummaryCard } from "@/ui/products/ProductSummaryCard";
import { openProductForEdit } from "../openProductForEdit";
import { ResponseConsignBloc, ResponseConsignEvent } from "../responseConsign.bloc";
import type { Offer } from "../responseConsign.service";
import { AnswerBar } from "./widget/AnswerBar";
import { type PriceChoice, PriceOffers } from "./widget/PriceOffers";

/** Shows the staff's decision on a product. The seller can answer an offer here, or edit a returned product. */
export default function ResponseConsignPage({ product_id: productId }: { product_id: number }) {
  // The bloc adds "started" itself when it is created without an answered offer, so the page
  // doesn't have to trigger the first load.
  const bloc = usePageBloc(() => new ResponseConsignBloc(productId));
  const [offer] = useBloc(bloc, (state) => state.offer);
  const load = () => bloc.add(ResponseConsignEvent.started());
  const product = valueIn(offer)?.productData;
  // Undefined until the offer is loaded, and null if the product has no deadline. In both cases no
  // time is passed to useRenewal.
  const deadline = product && deadlineOf(product);
  // Reloads on news about this product and at the deadline, when the offer on the screen may have
  // ended.
  useRenewal(load, { about: "listing", id: productId, times: deadline ? [deadline] : [] });
  // Also holds "Beri Tanggapan" while there is no product yet, so the top bar leaves the title out
  // during the wait instead of showing one that may change.
  const title = product && productStatusOf(product) === "rejected" ? "Detail Penolakan" : "Beri Tanggapan";
  return (
    <>
      <AppTopBar title={offer.status === "waiting" ? undefined : title} />
      <LoadedView of={offer} retry={load} skeleton={<Skeleton preset="noticePage" />}>
        {(there) => <Response offer={there} onRefresh={load} />}
      </LoadedView>
    </>
  );
}

function Response({ offer, onRefresh }: { offer: Offer; onRefresh: () => void }) {
  const { productData: product } = offer;
  const { name, price, stock, images } = product;
  const status = productStatusOf(product);
  // Stores the choice together with the updatedAt of the offer for which it was made. AnswerBar
  // uses the same value as its key, so React builds it anew, with fresh state, when the product
  // was updated.
  const [chosen, setChosen] = useState<{ updatedAt: string | null; choice: PriceChoice | null }>();
  // a choice from an earlier offer no longer counts
  const { updatedAt } = product;
  // Before the first choice, "chosen" is undefined, which differs from an updatedAt of null too,
  // so the result is null. AnswerBar then gets the price 0.
  const choice = chosen?.updatedAt === updatedAt ? chosen.choice : null;
  return (
    <>
      <PullToRefresh onRefresh={onRefresh}>
        <div className="flex flex-col gap-12 p-16">
          <ProductStatusLine product={product} />
          <ProductSummaryCard
            imageUrl={images?.[0]?.imagePath}
            name={name}
            line={`${stock ?? 1} x ${formatRupiah(price)}`}
          />
          {status !== "rejected" && <Deadline product={product} />}
        </div>
        <SectionBand />
        {status === "adminRequest" && (
          <PriceOffers offer={offer} choice={choice} onChoose={(next) => setChosen({ updatedAt, choice: next })} />
        )}
      </PullToRefresh>
      {status === "adminRequest" && (
        <AnswerBar key={updatedAt} offer={offer} price={choice?.price ?? 0} renew={onRefresh} />
      )}
      {status === "requestReturn" && <EditBar product={product} />}
    </>
  );
}

function Deadline({ product }: { product: ProductModel }) {
  // A product that was on sale may have no date from the server; the whole line is then left out.
  const end = deadlineOf(product);
  if (!end) return null;
  return (
    <p className="flex items-center gap-4 text-10">
      <span className="flex-1">Batal Otomatis</span>
      <ClockIcon className="size-12 text-alert" />
      <span className="font-medium text-alert">{formatDate(end, "dayMonthTime")}</span>
    </p>
  );
}

/**
 * Returns the deadline for the seller's answer: a date from the server for a product that was on sale, otherwise a day
 * after the last update.
 */
function deadlineOf({ approvedAt, downpriceAdminExpiredAt, updatedAt }: ProductModel): Date | null {
  // Without a date from the server, a product that was on sale has no deadline: the rule of one
  // day applies only to products that were never approved.
  if (approvedAt) return downpriceAdminExpiredAt ? parseDateOrNow(downpriceAdminExpiredAt) : null;
  // 86400000 ms are 24 hours, so an update on 1 May at 10:00 UTC gives a deadline on 2 May at
  // 10:00 UTC.
  return new Date(parseDateOrNow(updatedAt).getTime() + 86_400_000);
}

function EditBar({ product }: { product: ProductModel }) {
  const page = usePage();
  // Closes this page before the form opens, so that leaving the form doesn't lead back to a
  // decision that the seller is already dealing with.
  const edit = () => {
    page.close();
    openProductForEdit(product);
  };
  return (
    <BottomActionBar>
      <ButtonPair left={{ label: "Tutup", onPress: () => page.close() }} right={{ label: "Edit", onPress: edit }} />
    </BottomActionBar>
  );
}
