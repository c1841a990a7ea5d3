/*
 * Shows the outcome of a purchase: the amount with the state of its payment, the bought product, a
 * way to the order, articles and an invitation to sell. A bloc made for this page loads the
 * invoice. As long as the loaded invoice counts as unpaid, a timer sends the loading event again,
 * and the headline follows the status of each new result. The type of the invoice decides whether
 * the product appears as a top-up or as goods.
 */
import ArrowIcon from "icon:caret-right";
import UploadIcon from "icon:upload-simple";
import { useCallback, useEffect } from "react";
import { goToNamedRoute, pushNamedRoute } from "@/core/navigator";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { switchTab } from "@/modules/navigation/navigation.bloc";
import { tabIndex } from "@/modules/navigation/navigation.model";
import { HeaderShortcuts } from "@/modules/notification/HeaderShortcuts";
import { openSearch } from "@/modules/search/openSearch";
import { TopupPicture } from "@/modules/topup/TopupPicture";
import { openPurchases } from "@/modules/transaction/openOrderLists";
import { AppSearchBar } from "@/ui/bars/AppSearchBar";
import { Button } from "@/ui/buttons/Button";
import { TextLink } from "@/ui/buttons/TextLink";
import { formatRupiah } from "@/ui/format/numbers";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { marketplacePictureUrl } from "@/ui/pictures/pictureUrl";
import { SecuredTransactionBadge } from "@/ui/products/SecuredTransaction";
import { PaymentDetailBloc, PaymentDetailEvent } from "../paymentDetail.bloc";
import { isUnpaid, type PaymentArticle, type PaymentDetailModel, stateOfPayment } from "../paymentDetail.model";
import { PaymentLogo } from "./widget/PaymentLogo";

interface PaymentSuccessProps {
  id: number;
  /** The server's type of the invoice: "topup_and_voucher", "product" for goods that members sell, or another type. */
  type: string;
}

/** The last page of a purchase, after the payment. The payment of a fine has its own success page. */
export default function PaymentSuccessPage({ id, type }: PaymentSuccessProps) {
  // The bloc's constructor already adds the first event, so the page itself only has to ask for
  // repetitions.
  const bloc = usePageBloc(() => new PaymentDetailBloc({ id, type }));
  const [{ detailOrder }] = useBloc(bloc);
  // One function per bloc: the effect below depends on it, and would restart its timer with every
  // render if the function were a new one each time.
  const refresh = useCallback(() => void bloc.add(PaymentDetailEvent.getDetailPayment()), [bloc]);
  // the page may open before the payment has arrived: until then, it says so and asks the server again
  const isEarly = detailOrder.status === "there" && isUnpaid(detailOrder.value);
  // The timer runs for "PENDING" and "EXPIRED" alike, and stops with any other status or when the
  // page goes away. The bloc waits a second before each request and drops events while it is busy:
  // if a request takes 2.5 seconds, an event sent 3 seconds after the previous one is dropped, and
  // a later one asks again.
  useEffect(() => {
    if (!isEarly) return;
    const asking = setInterval(refresh, 3000);
    return () => clearInterval(asking);
  }, [isEarly, refresh]);
  return (
    <>
      <AssetImage
        path="image/backdrop-payment.svg"
        className="absolute inset-x-0 top-0 h-[22vh] w-full bg-ink object-cover!"
      />
      <AppSearchBar
        showBack
        color="white"
        background="transparent"
        field={{ value: "", editable: false, look: "simple", onPress: openSearch }}
        actions={<HeaderShortcuts set="cart" light />}
      />
      <div className="relative flex min-h-0 flex-1 flex-col overflow-y-auto">
        <LoadedView of={detailOrder} retry={refresh} skeleton={<WaitingOrder />}>
          {(detail) => <PaidOrder id={id} isTopup={type === "topup_and_voucher"} detail={detail} />}
        </LoadedView>
      </div>
    </>
  );
}

const WaitingOrder = () => (
  <div className="-mt-8 px-16">
    <Skeleton preset="cards" heights={[140]} />
  </div>
);

interface PaidOrderProps {
  id: number;
  isTopup: boolean;
  detail: PaymentDetailModel;
}

/**
 * Parts of the invoice may be missing. Without a payment method there is no headline, and without
 * a product the quantity falls back to 1. `productCount` doesn't include the product shown, so the
 * link to the other goods appears only if it is neither null nor 0. The double negation matters
 * there, as React would draw a bare 0.
 */
function PaidOrder({ id, isTopup, detail }: PaidOrderProps) {
  const { total, productCount, product, paymentMethodChannel: method, articles } = detail;
  // The transaction is found by the invoice's id from the page's parameters, not by the id of the
  // product.
  const openOrder = () =>
    goToNamedRoute("voucher-topup-transaction", { transaction_id: id, is_purchase: true, type: "voucher_topup" });
  return (
    <>
      <section className="mx-32 flex flex-col gap-12 rounded-8 bg-white p-16 shadow-card">
        {method && (
          <h2 className="flex items-center gap-12 font-semibold text-14 leading-135">
            <PaymentLogo method={method} />
            Pembayaran {formatRupiah(total)} {stateOfPayment(detail)}
          </h2>
        )}
        <div className="flex items-center gap-12 rounded-8 border border-line p-12 text-12">
          <BoughtPicture isTopup={isTopup} product={product} />
          <span className="flex min-w-0 flex-col gap-4">
            <span className="truncate font-medium">{product?.name}</span>
            <span className="text-grey-mid">
              {product?.qty ?? 1} x {formatRupiah(product?.price)}
            </span>
          </span>
        </div>
        {isTopup && <Button label="Lihat Detail Pesanan" onPress={openOrder} />}
        {!isTopup && !!productCount && (
          <p className="text-center text-12 text-brand">
            <TextLink standalone onPress={openPurchases}>
              Lihat +{productCount} Barang Lainnya
            </TextLink>
          </p>
        )}
      </section>
      <div className="flex flex-col gap-16 px-16 py-24">
        <SecuredTransactionBadge size="banner" />
        <ul className="flex flex-col gap-8">
          {articles.map((article) => (
            <ArticleRow key={article.link} article={article} />
          ))}
        </ul>
      </div>
      <div className="flex-1 bg-surface p-16">
        <button
          type="button"
          onClick={openConsign}
          className="flex w-full items-center gap-12 rounded-8 border border-line bg-white p-12 text-left active:opacity-70"
        >
          <UploadIcon className="size-20 shrink-0" />
          <span className="flex min-w-0 flex-1 flex-col gap-4 text-12">
            <span className="truncate font-semibold">Jual Produk Kamu Disini!</span>
            <span className="text-grey-mid">Proses transaksi aman, mudah, dan nyaman.</span>
          </span>
          <ArrowIcon className="size-18 shrink-0" />
        </button>
      </div>
    </>
  );
}

/**
 * Selects the tab before going to the route with the tabs, so that the choice is already made when
 * that page shows.
 */
function openConsign() {
  switchTab(tabIndex("consign"));
  goToNamedRoute("navigation");
}

/**
 * Without a product, both pictures get an undefined path. Only the one for a top-up also depends
 * on the product's type.
 */
function BoughtPicture({ isTopup, product }: Pick<PaidOrderProps, "isTopup"> & Pick<PaymentDetailModel, "product">) {
  const path = product?.imageablePath;
  if (isTopup) return <TopupPicture type={product?.type} path={path} className="size-45 rounded-4" />;
  return <NetworkImageView url={path} className="size-32 rounded-4" />;
}

/**
 * The link opens in the app's own web page, under the title of the article. The image goes through
 * `marketplacePictureUrl` first, whereas the path of a bought product is used as it is. Texts that
 * the server leaves out are empty, so without a `ctaText` the button consists of just its arrow.
 */
function ArticleRow({ article: { title, link, image, ctaText } }: { article: PaymentArticle }) {
  return (
    <li className="flex gap-12">
      <NetworkImageView url={marketplacePictureUrl(image)} className="size-64 rounded-8" />
      <div className="flex min-w-0 flex-col justify-center gap-8 text-12">
        <span className="line-clamp-2 font-medium leading-135">{title}</span>
        <button
          type="button"
          onClick={() => pushNamedRoute("web-app", { title, path: link })}
          className="flex items-center gap-4 font-semibold text-brand"
        >
          {ctaText}
          <ArrowIcon className="size-12" />
        </button>
      </div>
    </li>
  );
}
