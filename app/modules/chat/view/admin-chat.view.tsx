/*
 * Shows the conversation between a seller and the staff, with a menu in the top bar that leads to
 * the product status page. The page hands its room to the shared ChatRoom view and adds what is
 * special here: consign cards, a form for offering a new product, and a notice. Both the opening
 * scroll position and the place a quote leads to come from latestCard, which finds a card by its
 * product id.
 */
import ProductsIcon from "icon:clipboard-text";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { openConsignForm } from "@/modules/consign/openConsignForm";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { SellersOnly } from "@/modules/store/SellersOnly";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { MoreButton } from "@/ui/buttons/MoreButton";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { useScreenshotsForbidden } from "@/ui/pages/useScreenshotsForbidden";
import { showPopupMenu } from "@/ui/popups/showPopupMenu";
import type { AdminChatModel } from "../adminChat.model";
import { adminChat } from "../adminChat.service";
import { ChatRoom } from "../ChatRoom";
import type { ChatMessage } from "../chatMessage";
import { ChatRooms, useChatRoom } from "../chatRooms";
import { ConsignCard } from "./widget/ConsignCard";

/**
 * Created once with the module, so every mount of the page passes the same collection of rooms to
 * useChatRoom.
 */
const adminChats = new ChatRooms<AdminChatModel, null>();

/** The chat between a seller and the staff. With a `product_id`, it scrolls to the latest card about that product. */
export default function AdminChatPage({ product_id: productId }: { product_id: number | null }) {
  // on iOS, this only hides the app in the app switcher
  useScreenshotsForbidden();
  return (
    <>
      <AppTopBar title="Chat Admin" actions={<ProductsMenu />} />
      <SellersOnly>
        <AdminChat productId={productId} />
      </SellersOnly>
    </>
  );
}

function ProductsMenu() {
  const openProducts = () => void pushNamedRoute("status-product");
  return (
    <MoreButton
      height="bar"
      onPress={(button) =>
        showPopupMenu(button, [{ label: "Review Produk", icon: ProductsIcon, onPress: openProducts }])
      }
    />
  );
}

function AdminChat({ productId }: { productId: number | null }) {
  const room = useChatRoom(adminChats, adminChat());
  // The consign form needs a user, so onNewProduct stays undefined until valueIn yields one.
  const [user] = useBloc(ProfileBloc, (state) => valueIn(state.user));
  return (
    <ChatRoom
      of={room}
      withDay="never"
      card={(message, isQuoted) => <ConsignCard message={message} isQuoted={isQuoted} />}
      onNewProduct={user ? () => openConsignForm(user) : undefined}
      opensAt={(messages) => latestCard(messages, productId)}
      quoteLeadsTo={({ record }, messages) => latestCard(messages, record?.productId)}
      notice={
        <SideStatusCard type="success">
          Room chat ini merupakan bentuk komunikasi kamu dengan admin Velunda. Apabila ada informasi atau harga barang
          yang perlu diubah, akan kami informasikan melalui chat ini. Kamu juga dapat berdiskusi atau konsultasi harga
          barang yang mau kamu jual.
        </SideStatusCard>
      }
    />
  );
}

/**
 * The find call stops at the first match, so this is the latest card only as long as the messages
 * are ordered from newest to oldest. For product 7 and the cards 5, 7, 7, it returns the second
 * one. The check for a missing id comes first, because a null id could otherwise match a card that
 * has no product id itself.
 */
const latestCard = (messages: readonly ChatMessage<AdminChatModel>[], productId: number | null | undefined) =>
  productId ? messages.find(({ kind, record }) => kind === "card" && record?.productId === productId) : undefined;
