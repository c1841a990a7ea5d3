/*
 * Lets the buyer enter a phone number and select credit or a data package for its operator. The
 * number, the result of its check, the products and the selection are in `PhoneTopupBloc`, while
 * the open tab is local to the page. Typing sends `setPhoneNumber`, `checkNumber` in the state
 * decides what the tabs show, and a tap on a tile sends `setSelectedProduct`. The total bar
 * follows that selection and starts the pre-checkout.
 */
import BookIcon from "icon:address-book";
import { type ReactNode, useEffect, useRef, useState } from "react";
import { isLoading, valueIn, waiting } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { useBloc } from "@/core/useBloc";
import { DarkTopBar } from "@/ui/bars/DarkTopBar";
import { TotalBar } from "@/ui/bars/TotalBar";
import { TabBar, TabPages } from "@/ui/bars/tabs";
import { Card } from "@/ui/content/Card";
import { UprightLine } from "@/ui/content/DividerLine";
import { FieldButton, TextField } from "@/ui/fields/TextField";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { marketplacePictureUrl } from "@/ui/pictures/pictureUrl";
import { priceToPay } from "../nominals";
import {
  isReady,
  PhoneTopupBloc,
  PhoneTopupEvent,
  type PhoneTopupKind,
  problemOf,
  refusalOf,
  selectedProduct,
} from "../phoneTopup.bloc";
import type { VoucherTopupProductModel } from "../topup.model";
import { DataPackageTile } from "./widget/DataPackageTile";
import { NominalTile } from "./widget/NominalTile";

/**
 * The page for phone credit and data packages. It opens with the phone number and the product that `PhoneTopupBloc` has
 * kept from the last visit.
 */
export default function PhoneTopupPage() {
  const [state, bloc] = useBloc(PhoneTopupBloc);
  // A kept selection of kind "package" opens tab 1; "pulsa" or no selection opens tab 0. This is
  // read for the first render only, so a later selection doesn't move the tab.
  const [index, setIndex] = useState(state.selected?.kind === "package" ? 1 : 0);
  const tabs = { labels: ["Pulsa", "Paket Data"], index, onChange: setIndex };
  const choice = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // Brings the kept selection into view. The tile is found by the `aria-pressed` attribute that
    // `NominalTile` and `DataPackageTile` set, so both must keep it. If no tile is selected,
    // nothing happens.
    choice.current?.querySelector("[aria-pressed=true]")?.scrollIntoView({ block: "center" });
    // A kept number is checked again when the page opens, but an empty one is not. The number is
    // read from `bloc.state`, so the effect doesn't depend on `state` and doesn't run again on
    // each typed digit.
    if (bloc.state.phoneNumber) bloc.add(PhoneTopupEvent.checkNumber());
  }, [bloc]);
  // Doesn't depend on the open tab, so the total stays when the buyer looks at the other one.
  const product = selectedProduct(state);
  const goOn = () => {
    if (session.isLoggedIn) bloc.add(PhoneTopupEvent.preCheckout());
    else pushNamedRoute("auth");
  };
  return (
    <>
      <DarkTopBar title="Pulsa & Paket Data" />
      {/* the choice can't change while its checkout is being prepared */}
      <div ref={choice} inert={state.isLoadingPreCheckout} className="relative flex min-h-0 flex-1 flex-col">
        <div className="px-16 pt-8 pb-24">
          <Card>
            <PhoneNumberField bloc={bloc} />
          </Card>
        </div>
        <TabBar {...tabs} color="brand" />
        <TabPages {...tabs}>
          {[
            <OperatorProducts key="pulsa" bloc={bloc} kind="pulsa" emptyTitle="Masukkan Nomor HP">
              {(products, tile) => (
                <div className="grid grid-cols-2 gap-12 px-16 pt-8 pb-16">
                  {products.map((product) => (
                    <NominalTile key={product.id} {...tile(product)} decimals={1} />
                  ))}
                </div>
              )}
            </OperatorProducts>,
            <OperatorProducts key="package" bloc={bloc} kind="package" emptyTitle="Oops, Belum Ada Data">
              {(products, tile) => (
                <div className="flex flex-col gap-12 px-16 pt-8 pb-16">
                  {products.map((product) => (
                    <DataPackageTile key={product.id} {...tile(product)} />
                  ))}
                </div>
              )}
            </OperatorProducts>,
          ]}
        </TabPages>
      </div>
      <TotalBar
        label="Total Pembayaran"
        total={(product && priceToPay(product)) || null}
        button={{
          label: "Selanjutnya",
          enabled: isReady(state),
          loading: state.isLoadingPreCheckout,
          onPress: goOn,
        }}
      />
    </>
  );
}

/**
 * The bloc controls the field: typed text goes out as an event and comes back as `phoneNumber`.
 * The button at the end shows a spinner both while contacts load and while the number is being
 * checked.
 */
function PhoneNumberField({ bloc }: { bloc: PhoneTopupBloc }) {
  const [{ phoneNumber, checkNumber, isLoadingContact }] = useBloc(bloc);
  // Without a value from the check, the line and the operator's picture are left out.
  const company = valueIn(checkNumber);
  return (
    <TextField
      hint="Nomor HP"
      kind="phone"
      compact
      value={phoneNumber}
      onChange={(typed) => bloc.add(PhoneTopupEvent.setPhoneNumber({ phoneNumber: typed }))}
      errorText={problemOf({ phoneNumber, checkNumber })}
      suffix={
        <>
          {company && (
            <>
              <UprightLine />
              <NetworkImageView
                url={marketplacePictureUrl(company.imagePath)}
                label={company.carrier ?? ""}
                fit="contain"
                className="h-14 w-38"
              />
            </>
          )}
          <FieldButton
            icon={BookIcon}
            label="Pilih dari kontak"
            loading={isLoadingContact || isLoading(checkNumber)}
            onPress={() => void bloc.add(PhoneTopupEvent.getListContacts())}
          />
        </>
      }
    />
  );
}

interface OperatorProductsProps {
  bloc: PhoneTopupBloc;
  kind: PhoneTopupKind;
  emptyTitle: string;
  /**
   * The caller supplies the layout as a function of the products and of `tile`, which makes the
   * props for one product. This lets the two tabs draw different tiles with the same selection
   * logic.
   */
  children: (
    products: readonly VoucherTopupProductModel[],
    tile: (product: VoucherTopupProductModel) => Tile,
  ) => ReactNode;
}
/**
 * Holds the props that `NominalTile` and `DataPackageTile` have in common, so the result can be
 * spread into either.
 */
interface Tile {
  product: VoucherTopupProductModel;
  selected: boolean;
  onPress: () => void;
}

/**
 * The keys are the values of `kind`, which picks the picture of the empty state.
 */
const emptyPictures = { pulsa: "image/topup-pulsa.svg", package: "image/topup-data.svg" };

/** The operator's products of one kind: credit or data packages. */
function OperatorProducts({ bloc, kind, emptyTitle, children }: OperatorProductsProps) {
  const [state] = useBloc(bloc);
  // The products are in the state under the name of their kind: "package" reads `state.package`.
  // The names of the kinds and of these fields must therefore stay equal.
  const { checkNumber, [kind]: products } = state;
  const chosen = selectedProduct(state);
  const nothing = (
    <EmptyState
      picture={emptyPictures[kind]}
      title={emptyTitle}
      message="Tersedia beragam pilihan pulsa dan paket data."
      bottomSpace
    />
  );
  // The kind is compared as well as the id, so a product selected in one tab doesn't mark a
  // product with the same id in the other.
  const tile = (product: VoucherTopupProductModel): Tile => ({
    product,
    selected: state.selected?.kind === kind && chosen?.id === product.id,
    onPress: () => void bloc.add(PhoneTopupEvent.setSelectedProduct({ kind, productId: product.id })),
  });
  // False before any check, when `checkNumber` is null, and after a refusal.
  const isAsked = checkNumber !== null && !refusalOf(checkNumber);
  // For example, null without loaded products shows the empty state. Null with products already
  // there goes on, and the view below gets `waiting`.
  if (!isAsked && products.status !== "there") return nothing;
  // Joins two loads into one view: until the check has a result, its own status is shown, and
  // after that the status of the products. A retry therefore starts again from the check. A
  // missing category or an empty product list ends in the same empty state as above.
  return (
    <LoadedView
      of={checkNumber?.status === "there" ? products : (checkNumber ?? waiting)}
      retry={() => void bloc.add(PhoneTopupEvent.checkNumber())}
      skeleton={<Skeleton preset="grid" tileHeight={75} gap={12} />}
    >
      {(category) => (category?.products.length ? children(category.products, tile) : nothing)}
    </LoadedView>
  );
}
