/*
 * Draws a card of the staff chat from the record behind a message, and the record's type decides
 * most of what it shows. ConsignCard chooses the status chip and the title, then stacks the goods,
 * the sums of an estimate, the deadline and the foot inside a chat bubble. Foot picks the button
 * or note that suits the type and, for some types, whether the card has been answered. A quoted
 * card has no foot, so it can't be acted on from the quote.
 */
import ClockIcon from "icon:clock";
import { Fragment, type ReactNode } from "react";
import { parseDateOrNow } from "@/core/clock";
import { pushNamedRoute } from "@/core/navigator";
import { ProductStatusChip } from "@/modules/consign/ProductStatusBadge";
import type { ProductStatus } from "@/modules/consign/productStatus";
import { openSales } from "@/modules/transaction/openOrderLists";
import { Button } from "@/ui/buttons/Button";
import { DividerLine } from "@/ui/content/DividerLine";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { formatDate } from "@/ui/format/dates";
import { formatRupiah } from "@/ui/format/numbers";
import { TermsLink } from "@/ui/forms/terms";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import type { AdminChatModel, CardPayload } from "../../adminChat.model";
import type { ChatMessage } from "../../chatMessage";
import { ChatBubble } from "./ChatBubble";

interface ConsignCardProps {
  message: ChatMessage<AdminChatModel>;
  isQuoted: boolean;
}

/** A card about a product or an order in the chat with the staff. */
export function ConsignCard({ message, isQuoted }: ConsignCardProps) {
  const { isOwn, sentAt, record } = message;
  // Without a payload there is nothing to show, so not even an empty bubble appears.
  if (!record?.payload) return null;
  const { type, payload } = record;
  // Types without an entry, such as "estimate", "invoice" and "product", get neither the chip nor
  // the line below it.
  const status = type ? statuses[type] : undefined;
  const title = type === "invoice" ? payload.invoiceId : payload.name;
  return (
    <ChatBubble isOwn={isOwn} isQuoted={isQuoted} sentAt={sentAt} padding="card" isWhite={type === "appeal"}>
      {/* the label distinguishes this card's button from the same button on other cards */}
      <fieldset aria-label={title} className="flex w-225 min-w-0 max-w-full flex-col gap-8">
        {status && (
          <>
            <ProductStatusChip status={status} />
            <DividerLine />
          </>
        )}
        <Goods title={title} type={type} payload={payload} />
        {type === "estimate" && <Estimate payload={payload} />}
        {payload.endAt && type && waiting.has(type) && <Deadline endAt={payload.endAt} />}
        {!isQuoted && <Foot record={record} payload={payload} isOwn={isOwn} />}
      </fieldset>
    </ChatBubble>
  );
}

const statuses: Readonly<Record<string, ProductStatus | undefined>> = {
  request: "adminRequest",
  downprice: "downprice",
  return: "requestReturn",
  appeal: "appeal",
  decline: "rejected",
  approve: "approve",
};
/** Cards that expire without an answer. */
const waiting = new Set(["request", "downprice", "return", "appeal"]);

interface GoodsProps {
  title: string;
  type: string | null;
  payload: CardPayload;
}
/**
 * The line under the title depends on the type: an appeal shows only the price it asks for, the
 * others show quantity and price, and an estimate shows none, as its sums follow in rows of their
 * own.
 */
function Goods({ title, type, payload: { imagePath, qty, price, firstPrice, appealPrice } }: GoodsProps) {
  const isRequest = type === "request" || type === "downprice";
  // A request or price cut without a price falls back to the first price: with price null,
  // firstPrice 50,000 and qty 2, the line reads "2 x Rp50.000". A price of 0 is kept, since only
  // null and undefined fall back.
  const amount = formatRupiah(isRequest ? (price ?? firstPrice) : price);
  return (
    <div className="flex items-center gap-8">
      <NetworkImageView url={imagePath} className="size-32 rounded-2" />
      <span className="flex min-w-0 flex-1 flex-col gap-2">
        <span className={`break-words ${type === "approve" ? "line-clamp-4" : "line-clamp-2"}`}>{title}</span>
        {type !== "estimate" && <span>{type === "appeal" ? formatRupiah(appealPrice) : `${qty} x ${amount}`}</span>}
      </span>
    </div>
  );
}

/**
 * The minus belongs to the text, not to the number: a fee of 15,000 reads "-Rp15.000", one of 0
 * reads "-Rp0", and null gives a bare dash. The final estimate is shown as received, not
 * calculated from the price and fee.
 */
const Estimate = ({ payload: { price, fee, estimate } }: { payload: CardPayload }) => (
  <>
    <LabelValueRow layout="spread" label="Harga Produk" value={formatRupiah(price)} />
    <LabelValueRow
      layout="spread"
      label="Fee"
      value={<span className="text-star">{fee === null ? "-" : `-${formatRupiah(fee)}`}</span>}
    />
    <DividerLine />
    <LabelValueRow layout="spread" label="Estimasi Dana Diterima" value={formatRupiah(estimate)} />
  </>
);

/**
 * "WIB" is fixed text after the time, so it has to agree with the time zone that formatDate writes
 * in.
 */
const Deadline = ({ endAt }: { endAt: string }) => (
  <p className="flex items-center gap-4 text-10 text-alert">
    <ClockIcon className="size-10" />
    Batal Otomatis
    <span className="font-medium">{formatDate(parseDateOrNow(endAt), "dayMonthTime")} WIB</span>
  </p>
);

interface FootProps {
  record: AdminChatModel;
  payload: CardPayload;
  isOwn: boolean;
}

/** The end of a card: a button for what the member can do, a note, or nothing. */
function Foot({ record: { type, productId, isDisabled, message }, payload, isOwn }: FootProps) {
  // The record's own product id comes first, then the id in the payload. If both are missing, the
  // buttons that need a product are left out.
  const product = productId ?? payload.id;
  // Only 0 leaves a card open. With 1, but also with null, it counts as answered.
  const isAnswered = isDisabled !== 0;
  const answer = () => void (product && pushNamedRoute("response-consign", { product_id: product }));
  switch (type) {
    // These three types share one ending: a button while the card is open, and a note in its place
    // once it is answered.
    case "request":
    case "downprice":
    case "return":
      if (isAnswered) return <Done>Kamu telah memberi tanggapan</Done>;
      return product && <CardButton label="Respond" onPress={answer} />;
    case "appeal":
      // An appeal never gets a button here. The note names the side that answered, which is the
      // staff for the member's own card and the member otherwise. An open appeal yields false,
      // which React draws as nothing.
      return isAnswered && <Done>{isOwn ? "Admin" : "Kamu"} telah memberi tanggapan</Done>;
    case "decline":
      // The payload's note takes precedence over the record's message. The empty text at the end
      // is needed because Note splits its content and must get a string.
      return <Note>{payload.note ?? message ?? ""}</Note>;
    case "estimate":
      // Doesn't look at isAnswered, so an estimate keeps its button after a response.
      return product && <CardButton label="Beri Tanggapan" onPress={answer} />;
    case "invoice":
      // the card contains the id of the product, not of the order
      return <CardButton label="Lihat Pesanan" onPress={openSales} />;
    case "product": {
      const open = () => void (product && pushNamedRoute("product", { product_id: product }));
      return product && <CardButton label="Lihat Detail Produk" onPress={open} />;
    }
    // An approved card ends here, as does one without a type or with a type not listed above.
    default:
      return null;
  }
}

const CardButton = (button: { label: string; onPress: () => void }) => <Button {...button} height={32} />;

const Done = ({ children }: { children: ReactNode }) => (
  <div className="text-ink">
    <SideStatusCard type="success">{children}</SideStatusCard>
  </div>
);

/** A note in which "Syarat & Ketentuan" links to the terms. */
function Note({ children: note }: { children: string }) {
  // Splitting at the phrase removes it, so a link goes back in before every piece but the first.
  // "Baca Syarat & Ketentuan ya" becomes "Baca ", the link and " ya". A note without the phrase
  // stays one piece with no link, and the match is exact, including capitals.
  const terms = "Syarat & Ketentuan";
  return (
    <p className="break-words text-10 leading-135">
      {note.split(terms).map((text, index) => (
        <Fragment key={index}>
          {index > 0 && <TermsLink>{terms}</TermsLink>}
          {text}
        </Fragment>
      ))}
    </p>
  );
}
