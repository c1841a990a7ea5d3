import ChatIcon from "icon:chat-circle-dots";
import StatusIcon from "icon:clipboard-text";
import SettingsIcon from "icon:gear-six";
import DraftIcon from "icon:note-pencil";
import ProductsIcon from "icon:package";
import ShowcaseIcon from "icon:squares-four";
import StoreIcon from "icon:storefront";
import { type ComponentProps, type ReactNode, type RefObject, useEffect, useRef } from "react";
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { AssetImage } from "@/ui/AssetImage";
import { SectionBand } from "@/ui/DividerLine";
import { LoadedView } from "@/ui/LoadedView";
import { LockedFeatureBanner } from "@/ui/LockedFeatureBanner";
import { MenuRow } from "@/ui/MenuRow";
import { PullToRefresh } from "@/ui/PullToRefresh";
import { Skeleton } from "@/ui/Skeleton";
import { barTapArea } from "@/ui/tapArea";
import { useScrolledPast } from "@/ui/useScrolledPast";
import { openConsignForm } from "../consign/openConsignForm";
import { NotificationBloc, NotificationEvent } from "../notification/notification.bloc";
import { ProfileBloc, ProfileEvent } from "../profile/profile.bloc";
import type { UserModel } from "../profile/profile.model";
import { isSeller, ownStoreOf } from "../store/ownStore";
import { registerAsSeller, showLockedFeature } from "../store/sellerAccess";
import { ProductReviewsBloc, ProductReviewsEvent } from "./productReviews.bloc";
import { ConsignMenuTile } from "./view/widget/ConsignMenuTile";
import { ProductThumbnails } from "./view/widget/ProductThumbnails";
import { UploadProductCallToAction } from "./view/widget/UploadProductCallToAction";

/** The tab "Consign": all that a seller does. Whoever has no store sees what he would get, and how to get it. */
export default function ConsignLandingPage() {
  const page = usePage();
  const scroller = useRef<HTMLDivElement>(null);
  const [user, profile] = useBloc(ProfileBloc, (state) => state.user);
  const load = () => profile.add(ProfileEvent.started());
  const refresh = () => {
    countAnew();
    return load();
  };
  useEffect(() => page.onUncover(countAnew), [page]);
  const isLocked = user.status === "there" && !isSeller(user.value);
  return (
    <>
      {isLocked ? (
        <LockedBar scrollRef={scroller} />
      ) : (
        <LandingBar onSettings={() => pushNamedRoute("seller-profile")} />
      )}
      <PullToRefresh scrollRef={scroller} onRefresh={refresh}>
        <LoadedView of={user} retry={load} skeleton={<Skeleton preset="noticePage" />}>
          {(member) => (
            <>
              {isLocked ? <LockedHead /> : <StoreRow user={member} />}
              <SellerMenu user={member} isLocked={isLocked} />
            </>
          )}
        </LoadedView>
      </PullToRefresh>
    </>
  );
}

function countAnew() {
  read(NotificationBloc).add(NotificationEvent.getNotificationCount());
  read(ProductReviewsBloc).add(ProductReviewsEvent.started());
}

function LandingBar({
  onSettings,
  ...bar
}: { onSettings: () => void } & Pick<ComponentProps<typeof AppTopBar>, "color" | "background">) {
  return (
    <AppTopBar
      title="Consign"
      showBack={false}
      {...bar}
      actions={
        <button type="button" aria-label="Pengaturan Toko" onClick={onSettings} className={barTapArea}>
          <SettingsIcon className="size-22" />
        </button>
      }
    />
  );
}

function LockedHead() {
  return (
    <div className="relative overflow-hidden pb-16 text-white">
      <AssetImage path="image/backdrop-wd.svg" className="absolute inset-0 size-full object-cover!" />
      <LandingBar onSettings={showLockedFeature} color="white" background="transparent" />
      <div className="relative px-16">
        <LockedFeatureBanner onRegister={registerAsSeller} />
      </div>
    </div>
  );
}

/** Takes over when the coloured one has scrolled away. */
function LockedBar({ scrollRef }: { scrollRef: RefObject<HTMLElement | null> }) {
  const isShown = useScrolledPast(scrollRef, 40);
  return (
    <div
      className={`absolute inset-x-0 top-0 z-20 shadow-card transition-all duration-300 ${isShown ? "" : "invisible opacity-0"}`}
    >
      <LandingBar onSettings={showLockedFeature} />
    </div>
  );
}

function StoreRow({ user }: { user: UserModel | null }) {
  const storeId = ownStoreOf(user)?.id;
  if (!storeId) return null;
  const open = () => void pushNamedRoute("store-seller-detail", { storeId, initialTabIndex: 0 });
  return (
    <>
      <div className="px-16">
        <MenuRow icon={StoreIcon} title="Lihat Toko" onPress={open} />
      </div>
      <SectionBand />
    </>
  );
}

function SellerMenu({ user, isLocked }: { user: UserModel | null; isLocked: boolean }) {
  const [counts] = useBloc(NotificationBloc, (state) => valueIn(state.notifications));
  const pieces = (count: unknown, unit = "Produk") => counts && `${Number(count) || 0} ${unit}`;
  const asked = counts?.consignChat ?? 0;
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
        <ConsignMenuTile
          icon={ChatIcon}
          title="Admin Velunda"
          line={asked ? "Butuh tanggapan dari kamu." : "Gak ada pesan baru nih"}
          count={asked}
          isLocked={isLocked}
          onPress={() => pushNamedRoute("admin-chat")}
        />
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

const Group = ({ children }: { children: ReactNode }) => <div className="flex flex-col gap-12 p-16">{children}</div>;
