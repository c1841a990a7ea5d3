import ClockIcon from "icon:clock";
import MoreIcon from "icon:dots-three";
import { type ComponentType, useState } from "react";
import { parseDateOrNow } from "@/core/clock";
import { valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import type { ProductModel } from "@/modules/product/product.model";
import { AppTopBar } from "@/ui/AppTopBar";
import { BorderedTapBox } from "@/ui/BorderedTapBox";
import { BottomActionBar } from "@/ui/BottomActionBar";
import { Button, ButtonPair } from "@/ui/Button";
import { SectionBand } from "@/ui/DividerLine";
import { formatDate } from "@/ui/format/dates";
import { formatRupiah } from "@/ui/format/numbers";
import { LoadedView } from "@/ui/LoadedView";
import { ProductSummaryCard } from "@/ui/ProductSummaryCard";
import { PullToRefresh } from "@/ui/PullToRefresh";
import { Skeleton } from "@/ui/Skeleton";
import { showBottomSheetView } from "@/ui/sheet";
import { closingFirst, showListBottomSheet } from "@/ui/showListBottomSheet";
import { offerFee } from "../offerFee";
import { curatedRange, offerStep, type PriceRange, recommendedRange } from "../offerPrice";
import { openProductForEdit } from "../openProductForEdit";
import { ProductStatusLine } from "../ProductStatusLabel";
import { productStatusOf } from "../productStatus";
import { ResponseConsignBloc, ResponseConsignEvent } from "../responseConsign.bloc";
import type { Offer } from "../responseConsign.service";
import { AcceptSheet, type AnswerSheetProps, AppealSheet, DeclineSheet } from "./widget/offerSheets";
import { PriceCard, PriceChooser } from "./widget/PriceCard";

/** What the staff says to a product, and where its seller answers. */
export default function ResponseConsignPage({ product_id: productId }: { product_id: number }) {
  const bloc = usePageBloc(() => new ResponseConsignBloc(productId));
  const [offer] = useBloc(bloc, (state) => state.offer);
  const load = () => bloc.add(ResponseConsignEvent.started());
  const product = valueIn(offer)?.productData;
  const isRejected = product && productStatusOf(product) === "rejected";
  return (
    <>
      <AppTopBar title={product && (isRejected ? "Detail Penolakan" : "Beri Tanggapan")} />
      <LoadedView of={offer} retry={load} skeleton={<Skeleton preset="noticePage" />}>
        {(there) => <Response offer={there} onRefresh={load} />}
      </LoadedView>
    </>
  );
}

function Response({ offer, onRefresh }: { offer: Offer; onRefresh: () => unknown }) {
  const { productData: product } = offer;
  const { name, price, stock, images } = product;
  const status = productStatusOf(product);
  const [choice, setChoice] = useState<PriceChoice | null>(null);
  return (
    <>
      <PullToRefresh onRefresh={onRefresh}>
        <div className="flex flex-col gap-12 p-16">
          <ProductStatusLine product={product} />
          <ProductSummaryCard
            imageUrl={images?.[0]?.imagePath}
            name={name}
            line={`${stock ?? 1} x ${formatRupiah(price)}`}
          />
          {status !== "rejected" && <Deadline product={product} />}
        </div>
        <SectionBand />
        {status === "adminRequest" && <PriceOffers offer={offer} choice={choice} onChoose={setChoice} />}
      </PullToRefresh>
      {status === "adminRequest" && <AnswerBar offer={offer} price={choice?.price ?? 0} />}
      {status === "requestReturn" && <EditBar product={product} />}
    </>
  );
}

function Deadline({ product }: { product: ProductModel }) {
  const end = deadlineOf(product);
  if (!end) return null;
  return (
    <p className="flex items-center gap-4 text-10">
      <span className="flex-1">Batal Otomatis</span>
      <ClockIcon className="size-12 text-alert" />
      <span className="font-medium text-alert">{formatDate(end, "dayMonthTime")}</span>
    </p>
  );
}

/** What was on sale before has a date of its own, anything else waits for a day. */
function deadlineOf({ approvedAt, downpriceAdminExpiredAt, updatedAt }: ProductModel): Date | null {
  if (approvedAt) return downpriceAdminExpiredAt ? parseDateOrNow(downpriceAdminExpiredAt) : null;
  return new Date(parseDateOrNow(updatedAt).getTime() + 86_400_000);
}

/** Which of the staff's offers is open, and the price chosen there. */
interface PriceChoice {
  readonly card: "recommended" | "curated";
  readonly price: number;
}
interface PriceOffersProps {
  offer: Offer;
  choice: PriceChoice | null;
  onChoose: (choice: PriceChoice | null) => void;
}

function PriceOffers({ offer: { productData: product, fees }, choice, onChoose }: PriceOffersProps) {
  const cardProps = (card: PriceChoice["card"], range: PriceRange) => ({
    look: card,
    range,
    isOpen: choice?.card === card,
    onToggle: () => onChoose(choice?.card === card ? null : { card, price: range.min }),
    children: choice && (
      <PriceChooser
        range={range}
        step={offerStep(product)}
        price={choice.price}
        feeOf={(price) => offerFee(fees, product, price)}
        onChoose={(price) => onChoose({ card, price })}
      />
    ),
  });
  const curated = curatedRange(product);
  return (
    <div className="flex flex-col gap-12 p-16">
      <h2 className="font-medium text-14 text-black">Silakan Pilih dan Atur Harga</h2>
      <PriceCard
        title="Recommendation Price"
        demand={product.ratePriceDemand}
        {...cardProps("recommended", recommendedRange(product))}
      />
      {curated.min > 0 && (
        <PriceCard
          title="Curated Price"
          demand={product.ratePriceCurated}
          about="Merupakan barang dengan harga yang sudah dikurasi oleh Velunda dan dijamin harga terbaik di pasaran."
          {...cardProps("curated", curated)}
        />
      )}
    </div>
  );
}

function AnswerBar(props: AnswerSheetProps) {
  const page = usePage();
  const { offer, price } = props;
  const answer = async (AnswerSheet: ComponentType<AnswerSheetProps>) => {
    const confirmation = await showBottomSheetView<string>(() => <AnswerSheet {...props} />);
    if (confirmation !== undefined) page.close(confirmation);
  };
  const decline = () => answer(DeclineSheet);
  const openMenu = () =>
    showListBottomSheet({
      title: "Lainnya",
      entries: [{ label: "Tolak Penawaran", color: "danger", onPress: closingFirst(decline) }],
    });
  const hasAppealed = (offer.productData.appealPrice ?? 0) > 0;
  return (
    <BottomActionBar padded shadow clearBottomInset>
      <p className="flex justify-between pb-12 text-12">
        Harga Barang
        <strong className="font-semibold">{price > 0 ? formatRupiah(price) : "Rp?"}</strong>
      </p>
      <div className="flex gap-12 *:last:flex-1">
        {hasAppealed ? (
          <Button label="Tolak Penawaran" variant="outlined" color="danger" onPress={decline} />
        ) : (
          <>
            <BorderedTapBox label="Lainnya" onPress={openMenu}>
              <MoreIcon className="size-20 text-brand" />
            </BorderedTapBox>
            <Button label="Banding Harga" variant="outlined" onPress={() => answer(AppealSheet)} />
          </>
        )}
        <div>
          <Button label="Publish" fullWidth enabled={price > 0} onPress={() => answer(AcceptSheet)} />
        </div>
      </div>
    </BottomActionBar>
  );
}

function EditBar({ product }: { product: ProductModel }) {
  const page = usePage();
  const edit = () => {
    page.close();
    openProductForEdit(product);
  };
  return (
    <BottomActionBar padded shadow clearBottomInset>
      <ButtonPair left={{ label: "Tutup", onPress: () => page.close() }} right={{ label: "Edit", onPress: edit }} />
    </BottomActionBar>
  );
}
