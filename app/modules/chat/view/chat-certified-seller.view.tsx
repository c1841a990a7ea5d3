import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { ChatRoom } from "../ChatRoom";
import { ChatRooms, useChatRoom } from "../chatRooms";
import type { ChatStoreModel, SellerChatModel } from "../sellerChat.model";
import { storeChat } from "../sellerChat.service";
import { OrderToAttach } from "./widget/OrderToAttach";

const storeChats = new ChatRooms<SellerChatModel, ChatStoreModel | null>();

interface StoreChatProps {
  store_id: number;
  /** The id of the order to attach to the next message. */
  id_invoice_toko: number | null;
}

/** The chat between a member and a certified store, not tied to one order. */
export default function StoreChatPage({ store_id: storeId, id_invoice_toko: orderId }: StoreChatProps) {
  const room = useChatRoom(storeChats, storeChat(storeId));
  const [name] = useBloc(room, ({ about }) => about?.name);
  return (
    <>
      <AppTopBar title={name || "Chat Penjual"} />
      <ChatRoom of={room} canSwipe={false} canSendVideos={false} isCertified />
      {orderId !== null && <OrderToAttach room={room} storeId={storeId} orderId={orderId} />}
    </>
  );
}
