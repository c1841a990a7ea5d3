/*
 * Lays out the seller's menu in three groups: upload, fee check, chat and submissions first, then
 * the product lists, then notes about shipping. The counts come from the shared notification
 * state, and each entry turns them into a line of text or a badge. `isLocked` is passed to the
 * upload button and the tiles, while the fee check stays open to everyone. The chat entry has two
 * forms, so that the chat state is read only when the menu is unlocked.
 */
import ChatIcon from "icon:chat-circle-dots";
import StatusIcon from "icon:clipboard-text";
import DraftIcon from "icon:note-pencil";
import ProductsIcon from "icon:package";
import ShowcaseIcon from "icon:squares-four";
import type { ReactNode } from "react";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { AdminChatBloc, latestLine } from "@/modules/chat/adminChat.bloc";
import { openConsignForm } from "@/modules/consign/openConsignForm";
import { NotificationBloc } from "@/modules/notification/notification.bloc";
import type { UserModel } from "@/modules/profile/profile.model";
import { SectionBand } from "@/ui/content/DividerLine";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { ConsignMenuTile } from "./ConsignMenuTile";
import { ProductThumbnails } from "./ProductThumbnails";
import { UploadProductCallToAction } from "./UploadProductCallToAction";

/** The menu with pages for sellers. Some entries show how many items their page has. */
export function SellerMenu({ user, isLocked }: { user: UserModel | null; isLocked: boolean }) {
  // Undefined until there are loaded notifications, so every use below has to work without counts.
  const [counts] = useBloc(NotificationBloc, (state) => valueIn(state.notifications));
  // Gives no text while the counts are missing, so a tile doesn't claim "0 Produk" too early. Once
  // they are there, anything that isn't a usable number becomes 0: "3" gives "3 Produk", and
  // undefined gives "0 Produk". The product list passes a fixed 0, because it shows thumbnails in
  // place of a line when it has products.
  const pieces = (count: unknown, unit = "Produk") => counts && `${Number(count) || 0} ${unit}`;
  return (
    <>
      <Group>
        <UploadProductCallToAction isLocked={isLocked} onUpload={() => user && openConsignForm(user)} />
        <button
          type="button"
          onClick={() => pushNamedRoute("cek-harga-fee")}
          className="rounded-4 border border-[#9dbce8] bg-[#eaf1fb] p-10 text-left text-12 text-ink-300"
        >
          Cek harga fee, <span className="font-medium text-brand">klik disini</span>.
        </button>
        {isLocked ? <AdminChatTile isLocked /> : <OpenAdminChat count={counts?.consignChat} />}
        <ConsignMenuTile
          icon={StatusIcon}
          title="Status Pengajuan Produk"
          line={pieces(counts?.statusProduk)}
          isLocked={isLocked}
          onPress={() => pushNamedRoute("status-product")}
        />
      </Group>
      <SectionBand />
      <Group>
        <h2 className="font-semibold text-14">Kelola Produk</h2>
        <ConsignMenuTile
          icon={ProductsIcon}
          title="Daftar Produk"
          line={counts?.listProduct ? undefined : pieces(0)}
          isLocked={isLocked}
          onPress={() => pushNamedRoute("list-product")}
        >
          {!isLocked && !!counts?.listProduct && <ProductThumbnails />}
        </ConsignMenuTile>
        <ConsignMenuTile
          icon={ShowcaseIcon}
          title="Etalase Produk"
          line={pieces(counts?.etalase, "Etalase")}
          isLocked={isLocked}
          onPress={() => pushNamedRoute("store-list-showcase")}
        />
        <ConsignMenuTile
          icon={DraftIcon}
          title="Draft Produk"
          line={pieces(counts?.draftProduk)}
          isLocked={isLocked}
          onPress={() => pushNamedRoute("draft-product")}
        />
      </Group>
      <SectionBand />
      <Group>
        <p className="text-10 text-grey-mid leading-135">
          Tidak mengirim pesanan atau membatalkan pesanan sebanyak maksimal 2 kali, dapat membuat akun kamu di suspend.
        </p>
        <p className="text-10 text-grey-mid leading-135">
          Biaya pengiriman dibayar oleh pembeli, namun dibayarkan terlebih dahulu oleh penjual.
        </p>
        <AssetImage path="image/aman-consign.svg" className="w-full rounded-8" />
      </Group>
    </>
  );
}

/** The menu entry for the chat with the staff. It shows the latest message. */
function OpenAdminChat({ count }: { count: number | undefined }) {
  // This hook is the reason for a separate component: hooks can't be called conditionally, so
  // `SellerMenu` chooses between two components instead.
  const [chat] = useBloc(AdminChatBloc, (state) => valueIn(state.initialAdminChat));
  // The line waits for the chat, but the count comes from the notifications and can appear
  // earlier. An undefined count falls back to the tile's default of 0.
  return <AdminChatTile line={chat && latestLine(chat)} count={count} />;
}

/**
 * The order of the props matters. `isLocked` stands before the spread, so a caller can override
 * it, while `onPress` stands after it and is the same for both forms. Passing `isLocked` as
 * undefined would replace the false, so leave it out instead.
 */
const AdminChatTile = (tile: { line?: string; count?: number; isLocked?: boolean }) => (
  <ConsignMenuTile
    icon={ChatIcon}
    title="Admin Velunda"
    isLocked={false}
    {...tile}
    onPress={() => pushNamedRoute("admin-chat")}
  />
);

const Group = ({ children }: { children: ReactNode }) => <div className="flex flex-col gap-12 p-16">{children}</div>;
