/*
 * Draws one product of the seller as a card: date and status, the goods themselves, a deadline,
 * and a row of actions. `cardActionsOf` decides which actions exist and whether each is a button
 * or a menu entry; the card only draws them and reports taps to its parent. The product's status
 * also controls the view and discussion counts and which date is the deadline. Drafts have no
 * deadline.
 */
import DiscussionIcon from "icon:chat-circle-dots";
import ViewIcon from "icon:eye";
import { parseDateOrNow } from "@/core/clock";
import { ProductStatusBadge } from "@/modules/consign/ProductStatusBadge";
import { isSoldOut, productStatusOf } from "@/modules/consign/productStatus";
import type { ProductModel } from "@/modules/product/product.model";
import { Button } from "@/ui/buttons/Button";
import { MoreButton } from "@/ui/buttons/MoreButton";
import { UprightLine } from "@/ui/content/DividerLine";
import { durationUntil, formatDate, formatTimeAgo } from "@/ui/format/dates";
import { formatRupiah } from "@/ui/format/numbers";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { closingFirst, showListBottomSheet } from "@/ui/popups/showListBottomSheet";
import { type CardAction, cardActionsOf, type SellerList } from "../../cardActions";
import { actionLooks } from "./actionLooks";

interface SellerProductCardProps {
  product: ProductModel;
  list: SellerList;
  /** True if some of the product's photos are still only on this phone. */
  lacksPhotos: boolean;
  onPress: () => void;
  /**
   * Called for the buttons and the menu entries alike, so the parent can't tell them apart.
   */
  onAction: (action: CardAction) => void;
}

/** One of the seller's products, with the actions that are available for it. */
export function SellerProductCard({ product, list, lacksPhotos, onPress, onAction }: SellerProductCardProps) {
  // The button for the menu sits in the row that is rendered only if `buttons` has entries. A
  // product with menu entries therefore needs at least one button, or its menu can't be reached.
  const { buttons, menu } = cardActionsOf(product, list, { lacksPhotos });
  const openMenu = () =>
    showListBottomSheet({
      title: "Lainnya",
      entries: menu.map((action) => ({
        label: actionLooks[action].label,
        onPress: closingFirst(() => onAction(action)),
      })),
    });
  // The tappable area ends above the deadline and the actions. Buttons must not be nested in HTML,
  // and this way a tap on an action doesn't also call `onPress`.
  return (
    <article className="flex flex-col gap-12 rounded-8 border border-line bg-white p-12">
      <button type="button" onClick={onPress} className="flex flex-col gap-12 text-left active:opacity-70">
        <span className="flex items-center justify-between gap-8">
          <span className="text-10 text-grey-mid">
            {formatDate(parseDateOrNow(product.approvedAt ?? product.createdAt), "shortTime")}
          </span>
          <ProductStatusBadge product={product} />
        </span>
        <Goods product={product} />
      </button>
      {list !== "drafts" && <Deadline product={product} />}
      {buttons.length > 0 && (
        <div className="flex items-center justify-end gap-8 border-line border-t pt-12">
          {buttons.map((action) => (
            <Button
              key={action}
              {...actionLooks[action]}
              iconSize={14}
              height={32}
              onPress={() => onAction(action)}
              fullWidth={false}
            />
          ))}
          {menu.length > 0 && <MoreButton of={product.name} height={32} onPress={openMenu} />}
        </div>
      )}
    </article>
  );
}

function Goods({ product }: { product: ProductModel }) {
  // A missing price and a price of 0 both appear as "Rp?", while a missing stock appears as 0.
  const { name, price, stock, images, countView, countDiskusi } = product;
  // Views and discussions are shown only in these two states; for the others the line ends after
  // the stock.
  const isShown = ["live", "inactive"].includes(productStatusOf(product));
  return (
    <span className="flex gap-12 text-12 leading-135">
      <NetworkImageView url={images?.[0]?.imagePath} className="size-48 rounded-8" />
      <span className="flex min-w-0 flex-1 flex-col gap-2">
        <span className="line-clamp-2 font-medium text-black">{name}</span>
        <span>{price ? formatRupiah(price) : "Rp?"}</span>
        <span className="flex items-center gap-8 text-10 text-grey-mid">
          Stok: {stock ?? 0}
          {isShown && (
            <>
              <UprightLine />
              <Count icon={ViewIcon} label="dilihat" count={countView} />
              <UprightLine />
              <Count icon={DiscussionIcon} label="diskusi" count={countDiskusi} />
            </>
          )}
        </span>
      </span>
    </span>
  );
}

/**
 * Accepts a count of any type: 12 and "12" both show 12, while null, undefined and text that isn't
 * a number show 0. The label is there for screen readers only, since the icon carries the meaning
 * on screen.
 */
function Count({ icon: CountIcon, label, count }: { icon: typeof ViewIcon; label: string; count: unknown }) {
  return (
    <span className="flex items-center gap-4">
      <CountIcon className="size-14" />
      {Number(count) || 0}
      <span className="sr-only">{label}</span>
    </span>
  );
}

/** Shows how long the product stays on sale, or when the marketplace cancels it automatically. */
function Deadline({ product }: { product: ProductModel }) {
  const status = productStatusOf(product);
  const isLive = status === "live";
  // A live product runs until `inactiveAt`; in every other state `expiredAt` counts. The label
  // below follows the same flag, so change both together. A date that has already passed is shown
  // in the danger color.
  const end = isLive ? product.inactiveAt : product.expiredAt;
  // A rejected or sold-out product shows no deadline, even if it still has a date.
  if (!end || status === "rejected" || isSoldOut(product)) return null;
  return (
    <p className="flex items-center justify-between gap-8 text-10">
      <span className="text-grey-mid">{isLive ? "Masa Berlaku Iklan" : "Batal Otomatis"}</span>
      <span className={durationUntil(end) < 0 ? "text-danger" : ""}>{formatTimeAgo(end, { titleCase: true })}</span>
    </p>
  );
}
