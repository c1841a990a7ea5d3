import { isLoading } from "@/core/loaded";
import { useBlockBack } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AmountConfirmationSheet } from "@/modules/consign/AmountConfirmationSheet";
import type { ProductModel } from "@/modules/product/product.model";
import { ReasonSheet } from "@/modules/reason/ReasonSheet";
import { formatRupiah } from "@/ui/format/numbers";
import { useFormResult } from "@/ui/forms/useFormResult";
import { offerFee } from "../../offerFee";
import { ResponseConsignBloc, ResponseConsignEvent } from "../../responseConsign.bloc";
import type { Offer } from "../../responseConsign.service";
import { EditPriceSheet } from "./EditPriceSheet";

/*
 * The sheets with which the seller answers the staff's offer. When the server has confirmed the answer, the sheet
 * closes, and then the page of the offer.
 */
export interface AnswerSheetProps {
  offer: Offer;
  /** The chosen price; 0 if none is chosen. */
  price: number;
  /** Reloads the product on the page of the offer. */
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

/** The seller has to choose a reason, but the request always contains the same fixed text. */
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
      hint={label}
      problemOf={(digits) => (digits ? undefined : `${label} wajib diisi`)}
      button={{ label, loading: isSending }}
      onSend={(price) => bloc.add(ResponseConsignEvent.onAppealProduct({ product, price }))}
    />
  );
}

const offeredPrices = ({ rangePriceMinCurated, rangePriceMin, rangePriceMax }: ProductModel) =>
  `${formatRupiah(rangePriceMinCurated ?? rangePriceMin)} - ${formatRupiah(rangePriceMax)}`;

/**
 * Each sheet has its own bloc, so that a response closes only that sheet. The sheet can't be closed while the answer is
 * being sent: the seller would not know what they have agreed to.
 */
function useAnswer(to: Omit<AnswerSheetProps, "price">): [isSending: boolean, bloc: ResponseConsignBloc] {
  const [answering, bloc] = useBloc(
    usePageBloc(() => new ResponseConsignBloc(to.offer.productData.id, to)),
    (state) => state.answering,
  );
  useFormResult(answering);
  useBlockBack(isLoading(answering));
  return [isLoading(answering), bloc];
}
