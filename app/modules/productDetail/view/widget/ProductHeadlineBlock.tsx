/*
 * Arranges the facts directly below the pictures: price, title, card type, transaction badge,
 * counts and engagement buttons. The price has three exclusive forms. A reduced price isn't drawn
 * here and leaves room for the page dots, a curated price gets a band of its own, and any other
 * price is plain text below the title.
 */
import type { ProductModel } from "@/modules/product/product.model";
import type { ProductKind } from "@/modules/product/productKind";
import type { ProductPrice } from "@/modules/product/productPrice";
import { UprightLine } from "@/ui/content/DividerLine";
import { formatRupiah, formatThousands } from "@/ui/format/numbers";
import { conditionFromCode, ProductConditionChip } from "@/ui/products/ProductConditionChip";
import { SecuredTransactionBadge } from "@/ui/products/SecuredTransaction";
import { PageDots } from "@/ui/progress/PageDots";
import type { ProductBloc } from "../../product.bloc";
import { CardTypeChip } from "./CardTypeChip";
import { CuratedPrice } from "./CuratedPrice";
import { EngagementStrip } from "./EngagementStrip";
import { ProductTitle } from "./ProductTitle";

interface ProductHeadlineBlockProps {
  kind: ProductKind;
  bloc: ProductBloc;
  product: ProductModel;
  /** The name of the selected variant or, without one, of the product. */
  name: string;
  price: ProductPrice;
  /**
   * The zero-based index of the visible picture, needed only for the page dots.
   */
  imageIndex: number;
}

/**
 * The name, price and other main facts, right below the pictures. A discounted price is drawn on the pictures, where it
 * takes the place of the page dots; these are then drawn here.
 */
export function ProductHeadlineBlock({ kind, bloc, product, name, price, imageIndex }: ProductHeadlineBlockProps) {
  // A reduction takes precedence over curation. A curated product with a reduction therefore shows
  // the dots and no band, and the plain price stays hidden too. The top padding is dropped only
  // for the band, which then sits flush against the pictures.
  const isCurated = product.isCurated === 1 && !price.reduction;
  return (
    <section className={`flex flex-col gap-10 pb-12 text-10 text-black ${isCurated ? "" : "pt-10"}`}>
      {price.reduction && <PageDots count={product.images?.length ?? 0} current={imageIndex} />}
      {isCurated && <CuratedPrice price={price.price} />}
      <div className="flex flex-col gap-6 px-16">
        <ProductTitle kind={kind}>{name}</ProductTitle>
        {!isCurated && !price.reduction && (
          <p className="font-semibold text-16 text-ink leading-135">{formatRupiah(price.price)}</p>
        )}
        {kind === "goods" && product.pokemonCardType && <CardTypeChip type={product.pokemonCardType} />}
      </div>
      <div className="px-16">
        <SecuredTransactionBadge size="banner" />
      </div>
      <Counts kind={kind} product={product} />
      <EngagementStrip bloc={bloc} product={product} />
    </section>
  );
}

/**
 * The view count is converted with `Number`, and `|| 0` turns a missing or non-numeric value into
 * 0 instead of showing NaN. The condition chip appears only for goods whose code yields a grade.
 */
function Counts({ kind, product }: { kind: ProductKind; product: ProductModel }) {
  const condition = conditionFromCode(product.condition);
  return (
    <p className="flex items-center gap-8 px-16">
      {kind === "goods" && condition && (
        <ProductConditionChip condition={condition} simpleWording={product.store?.isCertified === 1} size="detail" />
      )}
      <span>Dilihat {formatThousands(Number(product.countView) || 0)}</span>
      <UprightLine />
      <span>Terjual {product.countOrder ?? 0}</span>
    </p>
  );
}
