/*
 * Puts a store's bestseller and banners above its product list, in the order that the loaded store
 * detail gives. `Sections` follows `storeDetail` in the bloc, turns `home.sectionOrder` into
 * sections through `storeSections`, and skips a section that has nothing to show. A tap on a
 * banner goes through `openBanner`, which looks for the target among the products and showcases in
 * the bloc's state.
 */
import { Fragment, useState } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import type { ProductModel } from "@/modules/product/product.model";
import { productCardProps } from "@/modules/product/productCardProps";
import { SectionBand } from "@/ui/content/DividerLine";
import { Skeleton } from "@/ui/loading/Skeleton";
import { BannerCarousel } from "@/ui/pictures/BannerCarousel";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { ProductCard } from "@/ui/products/ProductCard";
import { PageDots } from "@/ui/progress/PageDots";
import { scaleHeight } from "@/ui/scale";
import type { Banner } from "../../showcase.model";
import type { StoreFrontBloc } from "../../storeFront.bloc";
import { storeSections } from "../../storeSections";
import { openShowcase } from "../openShowcase";
import { StoreProductsTab } from "./StoreProductsTab";

/** The first tab of a certified store: its bestseller and banners, then its products. */
export const StoreHomeTab = ({ bloc }: { bloc: StoreFrontBloc }) => (
  <StoreProductsTab bloc={bloc} showCurated={false}>
    <Sections bloc={bloc} />
    <h2 className="px-16 pt-12 font-semibold text-14">Semua Produk</h2>
  </StoreProductsTab>
);

function Sections({ bloc }: { bloc: StoreFrontBloc }) {
  const [storeDetail] = useBloc(bloc, (state) => state.storeDetail);
  if (storeDetail.status === "waiting") return <WaitingSections />;
  // A failure leaves out just these sections. The heading and the products stay, because
  // `StoreHomeTab` renders them whatever the store detail's status is.
  if (storeDetail.status === "failed") return null;
  const { home } = storeDetail.value;
  // The position serves as the key, so a section that is listed twice still gets two different
  // keys. A section without content leaves an empty fragment, which adds nothing to the page.
  return storeSections(home.sectionOrder).map((section, place) => (
    <Fragment key={place}>
      {section === "top-selling" && home.productBestSeller && <BestSeller product={home.productBestSeller} />}
      {section === "banner" && home.banners.length > 0 && <Banners bloc={bloc} banners={home.banners} />}
    </Fragment>
  ));
}

const WaitingSections = () => (
  <div className="pb-16">
    <Skeleton preset="sectionBlock" height={182} />
    <Skeleton preset="sectionBlock" height={105} />
  </div>
);

/**
 * The props after the spread win over those from `productCardProps`, so the bestseller never
 * carries the curated mark here, whatever the product says.
 */
const BestSeller = ({ product }: { product: ProductModel }) => (
  <section aria-label="Terlaris">
    <div className="p-16">
      <ProductCard {...productCardProps(product)} curated={false} layout="wide" />
    </div>
    <SectionBand />
  </section>
);

function Banners({ bloc, banners }: { bloc: StoreFrontBloc; banners: readonly Banner[] }) {
  // The index of the page in view, starting at 0. The carousel reports it and the dots display it.
  const [current, setCurrent] = useState(0);
  return (
    <section aria-label="Banner">
      <div className="flex flex-col gap-8 py-12">
        <BannerCarousel
          height={scaleHeight(105)}
          share={0.8}
          enlarge={0.3}
          autoPlayMs={4000}
          onPageChange={setCurrent}
          pages={banners.map((banner) => (
            <button
              key={banner.id}
              type="button"
              aria-label="Buka banner"
              onClick={() => openBanner(bloc, banner)}
              className="size-full px-4"
            >
              <NetworkImageView url={banner.imagePath} className="size-full rounded-8" />
            </button>
          ))}
        />
        <PageDots count={banners.length} current={current} />
      </div>
      <SectionBand />
    </section>
  );
}

/** Opens the banner's product or showcase, but only if the page has already loaded it. */
function openBanner(bloc: StoreFrontBloc, { actionTarget }: Banner) {
  // Reads the state at the moment of the tap, so products that were loaded after the banners were
  // drawn are found too.
  const { listProductStore: products, listShowcase } = bloc.state;
  // The product id takes precedence. If it is set but that product isn't in the loaded list, the
  // tap does nothing, even when the banner also has a `storefrontId`.
  if (actionTarget?.productId) {
    const product = valueIn(products)?.find(({ id }) => id === actionTarget.productId);
    if (product) productCardProps(product).onPress();
  } else if (actionTarget?.storefrontId) {
    const showcase = valueIn(listShowcase)?.find(({ id }) => id === actionTarget.storefrontId);
    if (showcase) openShowcase(bloc, showcase);
  }
}
