import { isLoading } from "@/core/loaded";
import { useBackWaits } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AmountConfirmationSheet } from "@/modules/consign/AmountConfirmationSheet";
import type { ProductModel } from "@/modules/product/product.model";
import { ReasonSheet } from "@/modules/reason/ReasonSheet";
import { formatRupiah } from "@/ui/format/numbers";
import { useFormEnd } from "@/ui/useFormEnd";
import { offerFee } from "../../offerFee";
import { ResponseConsignBloc, ResponseConsignEvent } from "../../responseConsign.bloc";
import type { Offer } from "../../responseConsign.service";
import { EditPriceSheet } from "./EditPriceSheet";

/*
 * What a seller can say to the staff's offer. Each sheet closes with the server's confirmation, and so does the page of
 * the offer then.
 */
export interface AnswerSheetProps {
  offer: Offer;
  /** The one that is chosen, or 0. */
  price: number;
  /** Shows on the page of the offer what has become of the product. */
  renew: () => void;
}

export function PriceConfirmationSheet({ offer, price, renew }: AnswerSheetProps) {
  const [isSending, bloc] = useAnswer({ offer, renew });
  const { productData: product, fees } = offer;
  return (
    <AmountConfirmationSheet
      title="Konfirmasi Harga"
      price={price}
      fee={offerFee(fees, product, price)}
      proceedsLabel="Dana diterima"
      isSending={isSending}
      onConfirm={() => bloc.add(ResponseConsignEvent.acceptRequestAdmin({ product, accept: true, price }))}
    />
  );
}

/** The marketplace asks for a reason, but keeps one of its own. */
export function DeclineOfferSheet({ offer, price, renew }: AnswerSheetProps) {
  const [isSending, bloc] = useAnswer({ offer, renew });
  const product = offer.productData;
  return (
    <ReasonSheet
      title="Kenapa kamu mau menolak penawaran ini?"
      reasonType="consign-cancel"
      button={{
        label: "Tolak",
        loading: isSending,
        onPress: () => bloc.add(ResponseConsignEvent.acceptRequestAdmin({ product, accept: false, price })),
      }}
    />
  );
}

export function AppealSheet({ offer, renew }: AnswerSheetProps) {
  const [isSending, bloc] = useAnswer({ offer, renew });
  const product = offer.productData;
  const label = "Banding Harga";
  return (
    <EditPriceSheet
      title={label}
      product={product}
      line={offeredPrices(product)}
      fieldLabel={label}
      problemOf={(digits) => (digits ? undefined : `${label} wajib diisi`)}
      button={{ label, loading: isSending }}
      onSend={(price) => bloc.add(ResponseConsignEvent.onAppealProduct({ product, price }))}
    />
  );
}

const offeredPrices = ({ rangePriceMinCurated, rangePriceMin, rangePriceMax }: ProductModel) =>
  `${formatRupiah(rangePriceMinCurated ?? rangePriceMin)} - ${formatRupiah(rangePriceMax)}`;

/**
 * The sheet's own bloc: the page's ends with the session, and whoever signs in again still wants to send his answer.
 * Whoever left while it is on its way would not know what he has agreed to.
 */
function useAnswer(to: Omit<AnswerSheetProps, "price">): [isSending: boolean, bloc: ResponseConsignBloc] {
  const [answering, bloc] = useBloc(
    usePageBloc(() => new ResponseConsignBloc(to.offer.productData.id, to)),
    (state) => state.answering,
  );
  useFormEnd(answering);
  useBackWaits(isLoading(answering));
  return [isLoading(answering), bloc];
}
