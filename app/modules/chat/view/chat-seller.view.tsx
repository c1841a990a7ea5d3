/*
 * Shows the chat about one order, from the side of the buyer or the seller as is_buyer says. Two
 * blocs feed it: the room supplies the messages and whether the rules were accepted, and an
 * OrderBloc supplies the product at the top. If the member still has to agree and the chat has not
 * ended, a sheet with the rules opens over the page. Accepting them makes the room get its chats
 * again, while refusing closes the page.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { openOrderedProduct } from "@/modules/transaction/openOrder";
import { OrderBloc } from "@/modules/transaction/order.bloc";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { formatRupiah } from "@/ui/format/numbers";
import { TermsLink } from "@/ui/forms/terms";
import { useIsCovered } from "@/ui/pages/useIsCovered";
import { ProductSummaryCard } from "@/ui/products/ProductSummaryCard";
import { ChatRoom } from "../ChatRoom";
import { ChatRoomEvent } from "../chatRoom.bloc";
import { ChatRooms, useChatRoom } from "../chatRooms";
import type { SellerChatModel } from "../sellerChat.model";
import { type OrderChat as About, orderChat } from "../sellerChat.service";
import { showChatRulesSheet } from "./widget/ChatRulesSheet";

const orderChats = new ChatRooms<SellerChatModel, About>();

interface OrderChatProps {
  id_invoice_toko: number;
  is_buyer: boolean;
}

/** The chat between buyer and seller about one order. */
export default function OrderChatPage(order: OrderChatProps) {
  return (
    <>
      <AppTopBar title={order.is_buyer ? "Chat Penjual" : "Chat Pembeli"} />
      <OrderChat {...order} />
    </>
  );
}

function OrderChat({ id_invoice_toko: id, is_buyer: isBuyer }: OrderChatProps) {
  const room = useChatRoom(orderChats, orderChat(id, isBuyer));
  const order = usePageBloc(() => new OrderBloc({ id, isPurchase: isBuyer }));
  // Undefined until the order has loaded, and also for an order without products. Head then leaves
  // out the product card and still shows the warnings.
  const [product] = useBloc(order, (state) => valueIn(state.order)?.productOrders?.[0]);
  // Nobody is asked while about is null, so the sheet can't appear before the room knows the
  // answer. A chat that has ended needs no agreement either.
  const [mustAgree] = useBloc(room, ({ about }) => about !== null && !about.hasAgreed && !about.isEnded);
  useRules(id, mustAgree, () => void room.add(ChatRoomEvent.getChats()));
  return <ChatRoom of={room} head={() => <Head product={product} />} ending={({ isEnded }) => isEnded && <Ending />} />;
}

/** Asks the member to accept the rules of the chat, and closes the page if they refuse. */
function useRules(orderId: number, mustAgree: boolean, onAgreed: () => void) {
  const page = usePage();
  const isCovered = useIsCovered();
  // The caller passes a new function on every render. As a dependency of the effect below, it
  // would close and reopen the sheet each time; an effect event calls the latest one without being
  // a dependency.
  const agreed = useEffectEvent(onAgreed);
  // the sheet never opens above another page, and stays open beneath a page that it has opened itself, such as the
  // terms
  const [isAsked, setAsked] = useState(false);
  // Being covered matters only before the sheet opens. With mustAgree true under another page,
  // isAsked stays false; once uncovered it becomes true, stays so when the terms cover the page,
  // and turns false when mustAgree does. Setting state during rendering can't loop here, since the
  // condition is false again right after the change.
  if (isAsked ? !mustAgree : mustAgree && !isCovered) setAsked(mustAgree);
  useEffect(() => {
    if (!isAsked) return;
    // Tells a refusal from a sheet that the cleanup closed. The cleanup sets this before it closes
    // the sheet, so the result without agreement that follows doesn't close the page too. An
    // agreement is passed on in either case.
    let isOver = false;
    const sheet = showChatRulesSheet(orderId);
    sheet.then((hasAgreed) => {
      if (hasAgreed) agreed();
      else if (!isOver) page.close();
    });
    return () => {
      isOver = true;
      sheet.entry.close();
    };
  }, [isAsked, orderId, page]);
}

/** The first product of the order, what is forbidden in the chat, and how long the chat is open. */
function Head({ product }: { product: TransactionModel | undefined }) {
  return (
    <div className="flex flex-col gap-12 px-16 pt-8 pb-6">
      {product && (
        <ProductSummaryCard
          imageUrl={product.productImage}
          name={product.productName}
          line={`${product.qty ?? 1} x ${formatRupiah(product.amount)}`}
          onPress={() => openOrderedProduct(product)}
        />
      )}
      <SideStatusCard type="warning">
        Chat ini diawasi oleh pihak Velunda. Dilarang meminta informasi lawan bicara kamu (alamat, no hp, email, dll).
        Pelanggaran dapat berakibat transaksi dianggap selesai dan tidak bisa mengajukan komplain.
      </SideStatusCard>
      <p className="rounded-4 bg-ink/10 p-8 text-center text-12 leading-135">
        Kamu bisa berdiskusi dengan pembeli setelah resi diinput sampai dengan 7 hari setelah pesanan selesai.
      </p>
    </div>
  );
}

const Ending = () => (
  <p className="rounded-4 bg-[#eaeaea] p-12 text-center text-12 leading-[1.5]">
    Durasi chat telah berakhir. Untuk informasi lebih lanjut, kunjungi <TermsLink>Terms & Conditions.</TermsLink>
  </p>
);
