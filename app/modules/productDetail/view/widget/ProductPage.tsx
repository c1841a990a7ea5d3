import { memo, useEffect, useEffectEvent, useRef, useState } from "react";
import { isGone } from "@/core/api";
import { failureOf, valueIn } from "@/core/loaded";
import { relocatePage } from "@/core/navigator";
import { usePage } from "@/core/page";
import { useBloc, useBlocListener, usePageBloc } from "@/core/useBloc";
import { yourBidOn } from "@/modules/bidding/bids";
import { turnChangesAt } from "@/modules/bidding/paymentTurn";
import { DiscussionPreview } from "@/modules/discussion/DiscussionPreview";
import { refreshBadgeCounts } from "@/modules/notification/notification.bloc";
import { tappedProductOf } from "@/modules/product/openProductFromCard";
import { ProductStrip } from "@/modules/product/ProductStrip";
import type { ProductModel } from "@/modules/product/product.model";
import { productCardProps } from "@/modules/product/productCardProps";
import { isSoldOut, kindOf, type ProductKind } from "@/modules/product/productKind";
import { priceOf } from "@/modules/product/productPrice";
import type { ProductVariant } from "@/modules/product/productVariant.model";
import { useScrolledPast } from "@/ui/bars/useScrolledPast";
import { SectionBand } from "@/ui/content/DividerLine";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { useRenewal } from "@/ui/loading/useRenewal";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { ProductBloc, ProductEvent, productVariantOf } from "../../product.bloc";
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
  /** The variant that is selected at first. */
  productVariantId?: number | null;
  /** The kind that belongs to the route. It may be wrong after a shared link; the loaded product has its own kind. */
  expectedKind: ProductKind;
}

/** The page of a product of any kind. After a tap on a card, it shows the card's picture and name at once. */
export function ProductPage({ productId, productVariantId, expectedKind }: ProductPageProps) {
  const page = usePage();
  const tapped = tappedProductOf(page);
  const hasVariants = expectedKind === "goods";
  const bloc = usePageBloc(() => new ProductBloc(productId, { productVariantId, hasVariants }));
  const [detailProduct] = useBloc(bloc, (state) => state.detailProduct);
  // selected separately: after a refresh without changes, it stays the same object, and `Facts` isn't rendered again
  const [product] = useBloc(bloc, (state) => valueIn(state.detailProduct));
  const [productVariant] = useBloc(bloc, productVariantOf);
  useEndWithProduct(bloc);
  useChoiceInAddress(bloc);

  const kind = product ? kindOf(product) : expectedKind;
  const name = productVariant?.name ?? product?.name ?? tapped?.name ?? "";
  const price = product ? priceOf(product, productVariant) : null;
  const pictures = usePictures({ product, productVariant, known: tapped && [tapped.imageUrl ?? ""] });

  const load = () => bloc.add(ProductEvent.getDetailProduct());
  // the product changes with each bid, when the bidding ends, and when the member's turn to pay begins or ends
  const yourBid = product && yourBidOn(product);
  const times = [useEndOfBidding(product), yourBid && turnChangesAt(yourBid)].flatMap((time) => time ?? []);
  useRenewal(load, { about: "bid", id: productId, times });

  const scroller = useRef<HTMLDivElement>(null);
  const isCollapsed = useScrolledPast(scroller, () => innerHeight * 0.3);
  const refresh = () => Promise.all([load(), refreshBadgeCounts()]);

  return (
    <>
      <ProductTopBar bloc={bloc} />
      <PullToRefresh onRefresh={refresh} scrollRef={scroller}>
        {detailProduct.status !== "failed" && (
          <ProductPictures
            {...pictures}
            price={price}
            isCollapsed={isCollapsed}
            isSoldOut={!!product && isSoldOut(product)}
          />
        )}
        <LoadedView of={detailProduct} retry={load} skeleton={<ProductSkeleton kind={kind} name={name} />}>
          {() =>
            product && (
              <Facts
                kind={kind}
                bloc={bloc}
                product={product}
                productVariant={productVariant}
                name={name}
                imageIndex={pictures.index}
              />
            )
          }
        </LoadedView>
      </PullToRefresh>
      {product && <ProductBottomBar kind={kind} bloc={bloc} product={product} />}
    </>
  );
}

interface FactsProps {
  kind: ProductKind;
  bloc: ProductBloc;
  product: ProductModel;
  productVariant: ProductVariant | null;
  name: string;
  imageIndex: number;
}

/** The large scrolling part below the pictures. `memo` avoids rendering it again after a refresh without changes. */
const Facts = memo(({ kind, bloc, product, productVariant, name, imageIndex }: FactsProps) => (
  <>
    <ProductHeadlineBlock
      kind={kind}
      bloc={bloc}
      product={product}
      name={name}
      imageIndex={imageIndex}
      price={priceOf(product, productVariant)}
    />
    {kind === "goods" && <Variants bloc={bloc} />}
    <SectionBand />
    <SellerCard product={product} />
    <SectionBand />
    <ProductDetailsSection kind={kind} product={product} />
    <SectionBand />
    <Discussions bloc={bloc} />
    {kind === "goods" && <SimilarProducts bloc={bloc} product={product} />}
  </>
));

function Discussions({ bloc }: { bloc: ProductBloc }) {
  const [discussions] = useBloc(bloc, (state) => state.listDiscussion);
  const load = () => void bloc.add(ProductEvent.getDiscussion());
  return (
    <div className="mx-16 my-12 rounded-4 border border-line">
      <DiscussionPreview productId={bloc.productId} discussions={discussions} retry={load} />
    </div>
  );
}

function Variants({ bloc }: { bloc: ProductBloc }) {
  const [variant] = useBloc(bloc, (state) => state.variant);
  return (
    <LoadedView
      of={variant}
      retry={() => bloc.add(ProductEvent.getProductVariant())}
      // no placeholder, since most products have no variants
      skeleton={null}
      failure="section"
    >
      {({ variants }) => <VariantCard bloc={bloc} variants={variants} />}
    </LoadedView>
  );
}

/** The similar products. No placeholder and no error message, since many products have no similar products. */
function SimilarProducts({ bloc, product: { categoryId } }: { bloc: ProductBloc; product: ProductModel }) {
  const [relatedProducts] = useBloc(bloc, (state) => state.relatedProducts);
  const load = () => categoryId !== null && bloc.add(ProductEvent.getRelatedProduct({ categoryId }));
  return (
    <LoadedView of={relatedProducts} retry={load} skeleton={null} failure={null}>
      {(products) =>
        products.length > 0 && (
          <section className="pb-12">
            <SectionBand />
            <div className="flex flex-col gap-10 px-16 pt-10">
              <h2 className="font-medium text-14 text-black leading-135">Produk Serupa</h2>
              <ProductStrip products={products} cardOf={similarCard} />
            </div>
          </section>
        )
      }
    </LoadedView>
  );
}

/** The card of a similar product. It shows the "curated" mark only if it doesn't show a certified store already. */
function similarCard(product: ProductModel) {
  const card = productCardProps(product);
  return { ...card, curated: card.curated && !card.certified };
}

/**
 * Returns when the bidding ends or has ended: the product is reloaded at that time. The server may remove the time
 * before it names the winner, so the last known time is kept.
 */
function useEndOfBidding(product: ProductModel | undefined): Date | null {
  const [end, setEnd] = useState<Date | null>(null);
  const duration = product?.duration;
  if (duration && duration.getTime() !== end?.getTime()) setEnd(duration);
  return end;
}

/** Closes the page with a message if the product no longer exists. After other failures, the page stays open. */
function useEndWithProduct(bloc: ProductBloc) {
  const page = usePage();
  useBlocListener(bloc, (_, { detailProduct }) => {
    const reason = failureOf(detailProduct)?.reason;
    if (!isGone(reason) || !page.isOpen) return;
    reason.isShown = true;
    page.close();
    const image = <AssetImage path="image/result_not_found.svg" width={200} />;
    showMessageSheet({ title: reason.message, message: "", image });
  });
}

/** Keeps the selected variant in the page's address, so that it is still selected after a reload. */
function useChoiceInAddress(bloc: ProductBloc) {
  const page = usePage();
  const [chosenId] = useBloc(bloc, (state) =>
    state.variant.status === "there" ? (productVariantOf(state)?.id ?? null) : undefined,
  );
  useEffect(() => {
    if (page.name !== "product" || chosenId === undefined) return;
    relocatePage(page, "product", { product_id: bloc.productId, product_variant_id: chosenId });
  }, [page, bloc, chosenId]);
}

interface Pictured {
  product: ProductModel | undefined;
  productVariant: ProductVariant | null;
  /** The picture of the tapped card, which is shown until the product is loaded. */
  known: readonly string[] | undefined;
}

/**
 * Returns the pictures and the index of the visible picture. When the buyer selects a variant, its picture appears only
 * after a second, so that the buyer first sees the selected option.
 */
function usePictures({ product, productVariant, known }: Pictured) {
  const [index, setIndex] = useState(0);
  const images = product?.images ?? [];
  const imageUrls = product ? images.map(({ imagePath }) => imagePath) : known;

  const turnToVariant = useEffectEvent(() => {
    const position = images.findIndex(({ id }) => id === productVariant?.imageId);
    setIndex(Math.max(0, position));
  });
  const variantId = product ? productVariant?.id : undefined;
  useEffect(() => {
    if (variantId === undefined) return;
    const timer = setTimeout(turnToVariant, 1000);
    return () => clearTimeout(timer);
  }, [variantId]);

  const last = Math.max(0, (imageUrls?.length ?? 0) - 1);
  return { imageUrls, index: Math.min(index, last), onIndexChange: setIndex };
}
