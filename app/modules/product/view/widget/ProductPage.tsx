/*
 * Builds a product's page from the state of one `ProductBloc`, which the page creates and its
 * parts share. What the tapped card knew fills the gap until the bloc has a product; then the
 * headline, seller, details and discussion replace the skeleton. Failure closes the page, and
 * returning to it renews the data. `usePictures` keeps the picture index, which both the buyer and
 * a chosen variant can change.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { read } from "@/core/blocs";
import { usePage } from "@/core/page";
import { useBloc, useBlocListener, usePageBloc } from "@/core/useBloc";
import { DiscussionPreview } from "@/modules/discussion/DiscussionPreview";
import { NotificationBloc, NotificationEvent } from "@/modules/notification/notification.bloc";
import { SectionBand } from "@/ui/DividerLine";
import { PullToRefresh } from "@/ui/PullToRefresh";
import { useScrolledPast } from "@/ui/useScrolledPast";
import { isSoldOut, kindOf, type ProductKind } from "../../bottomBar";
import { tappedProductOf } from "../../openProductFromCard";
import { ProductStrip } from "../../ProductStrip";
import { ProductBloc, ProductEvent, type ProductState, productOnShow } from "../../product.bloc";
import { priceOf } from "../../productPrice";
import { ProductBottomBar } from "./ProductBottomBar";
import { ProductDetailsSection } from "./ProductDetailsSection";
import { ProductHeadlineBlock } from "./ProductHeadlineBlock";
import { ProductPictures } from "./ProductPictures";
import { ProductSkeleton } from "./ProductSkeleton";
import { ProductTopBar } from "./ProductTopBar";
import { SellerCard } from "./SellerCard";
import { VariantCard } from "./VariantCard";

interface ProductPageProps {
  productId: number;
  /** What the route says, until the product is there. A shared link does not know. */
  expectedKind: ProductKind;
}

/** The page of every product. Until all is there it shows the picture and the name that the tapped card knew. */
export function ProductPage({ productId, expectedKind }: ProductPageProps) {
  const page = usePage();
  const tapped = tappedProductOf(page);
  const bloc = usePageBloc(() => new ProductBloc(productId, tapped?.productVariantId));
  const [state] = useBloc(bloc);
  useBlocListener(bloc, (_, { hasFailed }) => hasFailed && page.close(), { covered: true });
  // What one has done elsewhere may have changed the product: a purchase, a question, a shorter wishlist.
  useEffect(() => page.onUncover(() => void bloc.add(ProductEvent.renew())), [page, bloc]);

  const { detailProduct, productVariant, variant, listDiscussion, relatedProducts } = state;
  // This may be there while `detailProduct` is not, so the kind and the name below have fallbacks
  // of their own.
  const product = productOnShow(state);
  const kind = detailProduct ? kindOf(detailProduct) : expectedKind;
  const name = productVariant?.name ?? detailProduct?.name ?? tapped?.name ?? "";
  const price = product && priceOf(product, productVariant);
  // A tapped card without an image still gives a list with one empty entry. Without a tapped card
  // the list is undefined.
  const pictures = usePictures(state, tapped && [tapped.imageUrl ?? ""]);

  const scroller = useRef<HTMLDivElement>(null);
  // In a window 800 pixels high, the threshold is 240. It is computed anew at each render.
  const isCollapsed = useScrolledPast(scroller, innerHeight * 0.3);
  // Joins both requests into one promise, so that the pull to refresh waits for the product as
  // well as the notification count.
  const refresh = () =>
    Promise.all([
      bloc.add(ProductEvent.getDetailProduct()),
      read(NotificationBloc).add(NotificationEvent.getNotificationCount()),
    ]);

  // Similar products are left out only for an empty list. While the list is missing, its length is
  // undefined, which is not 0, so the section appears with placeholder cards.
  return (
    <>
      <ProductTopBar bloc={bloc} />
      <PullToRefresh onRefresh={refresh} scrollRef={scroller}>
        <ProductPictures {...pictures} {...{ price, isCollapsed }} isSoldOut={!!product && isSoldOut(product)} />
        {product && price ? (
          <>
            <ProductHeadlineBlock {...{ kind, bloc, product, name, price }} imageIndex={pictures.index} />
            {kind === "goods" && variant && <VariantCard bloc={bloc} variants={variant.variants} />}
            <SectionBand />
            <SellerCard product={product} />
            <SectionBand />
            <ProductDetailsSection kind={kind} product={product} />
            <SectionBand />
            <div className="m-12 rounded-4 border border-line">
              <DiscussionPreview productId={productId} discussions={listDiscussion} />
            </div>
            {kind === "goods" && relatedProducts?.length !== 0 && <SimilarProducts products={relatedProducts} />}
          </>
        ) : (
          <ProductSkeleton kind={kind} name={name} />
        )}
      </PullToRefresh>
      {product && <ProductBottomBar {...{ kind, bloc, product }} />}
    </>
  );
}

const SimilarProducts = ({ products }: { products: ProductState["relatedProducts"] }) => (
  <section className="pb-12">
    <SectionBand />
    <div className="flex flex-col gap-10 px-16 pt-10">
      <h2 className="font-medium text-14 text-black leading-135">Produk Serupa</h2>
      <ProductStrip products={products} />
    </div>
  </section>
);

/** The pictures and which one is shown. A newly chosen variant turns to its own, after the buyer has seen the choice. */
function usePictures({ detailProduct, productVariant }: ProductState, known: readonly string[] | undefined) {
  const [index, setIndex] = useState(0);
  const images = detailProduct?.images ?? [];
  // Once the product is loaded, its own pictures replace the tapped card's, even if it has none.
  const imageUrls = detailProduct ? images.map(({ imagePath }) => imagePath) : known;

  // An effect event reads the pictures and the variant of the latest render when the timer fires,
  // without making them dependencies of the effect.
  const turnToVariant = useEffectEvent(() => {
    const position = images.findIndex(({ id }) => id === productVariant?.imageId);
    // A variant without a matching picture gives -1, which becomes 0, the first picture.
    setIndex(Math.max(0, position));
  });
  // Stays undefined until the product is loaded, so the delay starts when there are pictures to
  // turn to.
  const variantId = detailProduct ? productVariant?.id : undefined;
  // Depends on the id alone: renewed data with the same variant does not undo the buyer's swiping.
  // A different choice within the second clears the timer, so the earlier variant's picture is
  // skipped.
  useEffect(() => {
    if (variantId === undefined) return;
    const timer = setTimeout(turnToVariant, 1000);
    return () => clearTimeout(timer);
  }, [variantId]);

  // The list can become shorter than the stored index. With three pictures, an index of 4 is shown
  // as 2; with none, it is 0.
  const last = Math.max(0, (imageUrls?.length ?? 0) - 1);
  return { imageUrls, index: Math.min(index, last), onIndexChange: setIndex };
}
