import { ChatRooms } from "./chatRooms";
import type { ChatStoreModel, SellerChatModel } from "./sellerChat.model";
import type { OrderChat } from "./sellerChat.service";

/** The open chats about orders, and those with certified stores. */
export const orderChats = new ChatRooms<SellerChatModel, OrderChat>();
export const storeChats = new ChatRooms<SellerChatModel, ChatStoreModel | null>();
