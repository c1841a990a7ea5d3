/*
 * Lets a seller change one product through sheets: price, stock, weight and packaging, sold,
 * deleted or on sale again. Each sheet takes its bloc and a busy flag from `useChange`, adds an
 * event when its button is pressed, and leaves closing to that hook. Sheets that calculate from
 * current values also call `usePresent` with the same bloc, which loads the product again and
 * repeats this when orders or listings change. The other sheets work with the product they were
 * given.
 */
import { useEffect, useState } from "react";
import { UnknownOutcomeError } from "@/core/api";
import { equal } from "@/core/equal";
import { failureOf, isLoading, valueIn } from "@/core/loaded";
import { useBlockBack, usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { ProductStatusBadge } from "@/modules/consign/ProductStatusBadge";
import { type Packaging, packagingOf, unknownStock } from "@/modules/consign/sellerProduct.service";
import type { ProductModel } from "@/modules/product/product.model";
import { QuantityStepper } from "@/ui/fields/QuantityStepper";
import { SwitchRow } from "@/ui/fields/SwitchRow";
import { TextField } from "@/ui/fields/TextField";
import { formatRupiah } from "@/ui/format/numbers";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { useFormResult } from "@/ui/forms/useFormResult";
import { FailedSection, LoadedView } from "@/ui/loading/LoadedView";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { useRenewal } from "@/ui/loading/useRenewal";
import { lowerPriceProblem, priceChangesLeft } from "../../priceChange";
import { ProductChangeBloc, ProductChangeEvent } from "../../productChange.bloc";
import { EditPriceSheet } from "./EditPriceSheet";
import { ChangeSheet, ProductSheet } from "./ProductSheet";

/** The props of the sheets in this file, each of which changes a product. */
interface ProductChangeProps {
  /**
   * The product as the card had it when the sheet was opened. It may be older than the server's
   * data.
   */
  product: ProductModel;
}

/**
 * Asks for a new price, which `lowerPriceProblem` checks against the current price. The quota is
 * shown and also decides whether the button works: with 0 changes left, nothing can be sent.
 */
export function LowerPriceSheet({ product }: ProductChangeProps) {
  const [isChanging, bloc] = useChange(product);
  const changesLeft = priceChangesLeft(product);
  return (
    <EditPriceSheet
      title="Turunkan Harga"
      product={product}
      line={`Harga sekarang: 1 x ${formatRupiah(product.price)}`}
      extraLine={`Kuota Perubahan Harga: ${changesLeft}`}
      fieldLabel="Harga Baru"
      hint="Harga"
      problemOf={(digits) => lowerPriceProblem(digits, product.price)}
      button={{ label: "Turunkan", loading: isChanging, enabled: changesLeft > 0 }}
      onSend={(price) => bloc.add(ProductChangeEvent.onUpdateHarga({ price }))}
    />
  );
}

/** Takes pieces off sale that the seller no longer has. Pieces can't be added. */
export function EditStockSheet({ product }: ProductChangeProps) {
  const [isChanging, bloc] = useChange(product);
  const present = usePresent(bloc);
  // Null both while the product is still loading and when it has loaded without a known stock.
  // `LoadedView` separates the two cases, so the null check inside it concerns only an unknown
  // stock.
  const stock = valueIn(present)?.stock ?? null;
  // Loads the product again. Serves as the retry for a failed load as well as for a stock that is
  // unknown.
  const count = () => bloc.add(ProductChangeEvent.started());
  // The number of pieces to take off, not the number that remains. It is stored as chosen and
  // limited only when used.
  const [chosen, choose] = useState(0);
  // buyers may have bought some of the pieces meanwhile
  const taken = Math.min(chosen, stock ?? 0);
  // The stepper shows what remains, so its directions are reversed: minus takes one more piece off
  // sale. With a stock of 5 and two presses on minus, `taken` is 2 and the stepper shows 3. Both
  // handlers count from `taken` rather than `chosen`: if the stock falls to 1, `taken` becomes 1,
  // and the next plus gives 0 at once.
  return (
    <ProductSheet
      title="Edit Stok"
      product={product}
      line={`1 x ${formatRupiah(product.price)}`}
      button={{
        label: "Update Stok",
        loading: isChanging,
        enabled: taken > 0,
        // Sends the limited number, so the request never asks for more pieces than the stock last
        // loaded. With an unknown stock `taken` is 0 and the button is disabled.
        onPress: () => bloc.add(ProductChangeEvent.onTakeOffSale({ pieces: taken })),
      }}
    >
      <LoadedView of={present} retry={count} failure="section" skeleton={<WaitingStepper />}>
        {() =>
          stock === null ? (
            <FailedSection reason={unknownStock} retry={count} />
          ) : (
            <div className="flex justify-center">
              <QuantityStepper
                value={stock - taken}
                min={0}
                max={stock}
                blocked={isChanging}
                onMinus={() => choose(taken + 1)}
                onPlus={() => choose(taken - 1)}
              />
            </div>
          )
        }
      </LoadedView>
    </ProductSheet>
  );
}

/**
 * Stands where the stepper will appear while the stock is loading.
 */
const WaitingStepper = () => (
  <SkeletonShimmer>
    <SkeletonBox className="mx-auto h-32 w-104 rounded-4" />
  </SkeletonShimmer>
);

/**
 * Edits the weight and two packaging switches in one form. Only what the seller has touched is
 * stored, on top of the latest values from the server, so a reload while the sheet is open updates
 * the untouched fields and leaves the edits alone.
 */
export function EditWeightPackagingSheet({ product }: ProductChangeProps) {
  const [isChanging, bloc] = useChange(product);
  // Uses the given product until the reloaded one arrives, so the form is filled from the start.
  const before = packagingOf(valueIn(usePresent(bloc)) ?? product);
  const [changes, setChanges] = useState<Partial<Packaging>>({});
  // The order matters: the seller's edits have to come last to win over the loaded values.
  const now = { ...before, ...changes };
  const change = (more: Partial<Packaging>) => setChanges({ ...changes, ...more });
  // An emptied field gives `Number("")`, which is 0. So 0 counts as missing here, and the field
  // shows it as empty text instead of "0".
  const { form, errors, isReady } = useFormCheck({ weight: now.weight ? undefined : "Berat masih kosong" });
  return (
    <ChangeSheet
      title="Edit Berat dan Packaging"
      button={{
        label: "Update",
        loading: isChanging,
        enabled: !equal(now, before),
        // Sends `changes`, not `now`, so that fields the seller hasn't touched are left out of the
        // event. The button is enabled only if the result differs: a weight changed from 500 to
        // 600 and back to 500 leaves nothing to send.
        onPress: () => isReady() && bloc.add(ProductChangeEvent.onUpdateWeightPackaging({ changes })),
      }}
    >
      <div ref={form}>
        <TextField
          label="Berat Produk"
          kind="numberOnly"
          maxLength={7}
          suffix="gram"
          value={now.weight ? String(now.weight) : ""}
          onChange={(typed) => change({ weight: Number(typed) })}
          errorText={errors.weight}
        />
      </div>
      <SwitchRow
        title="Packing Kayu"
        value={now.isWoodPackage}
        onChange={(isWoodPackage) => change({ isWoodPackage })}
      />
      <SwitchRow title="Asuransi" value={now.isInsurance} onChange={(isInsurance) => change({ isInsurance })} />
    </ChangeSheet>
  );
}

/**
 * Asks for confirmation and sends no values of its own. An unknown stock is shown as 0 pieces.
 */
export function MarkAsSoldSheet({ product }: ProductChangeProps) {
  const [isChanging, bloc] = useChange(product);
  return (
    <ProductSheet
      title="Tandai Produk Sudah Laku?"
      product={product}
      line={`Stok ${product.stock ?? 0} pcs`}
      button={{ label: "Ya", loading: isChanging, onPress: () => bloc.add(ProductChangeEvent.onMarkAsSold()) }}
    >
      <PriceAndStatus product={product} />
    </ProductSheet>
  );
}

/**
 * Asks for confirmation like the sheet above, but with a button in the danger colour.
 */
export function DeleteProductSheet({ product }: ProductChangeProps) {
  const [isChanging, bloc] = useChange(product);
  return (
    <ProductSheet
      title="Hapus dari List Produk?"
      product={product}
      line={`Stok ${product.stock ?? 0} pcs`}
      button={{
        label: "Hapus",
        color: "danger",
        loading: isChanging,
        onPress: () => bloc.add(ProductChangeEvent.onDeleteProduct()),
      }}
    >
      <PriceAndStatus product={product} />
    </ProductSheet>
  );
}

/**
 * The lower part shared by the two confirmation sheets, so that the seller can recognise the
 * product before confirming.
 */
function PriceAndStatus({ product }: { product: ProductModel }) {
  return (
    <div className="flex items-end justify-between gap-12">
      <p className="flex flex-col gap-4 text-10 text-grey-mid">
        Harga
        <span className="font-semibold text-12 text-ink">{formatRupiah(product.price)}</span>
      </p>
      <ProductStatusBadge product={product} />
    </div>
  );
}

/** Asks to put the product on sale again. The staff will then offer a lower price. */
export function RepostSheet({ product }: ProductChangeProps) {
  const [isChanging, bloc] = useChange(product);
  return (
    <ChangeSheet
      title="Repost Barang"
      back="Batal"
      button={{ label: "Ajukan", loading: isChanging, onPress: () => bloc.add(ProductChangeEvent.onRepostProduct()) }}
    >
      <p className="text-12 leading-135">
        Pengajuan repost barang wajib disertai downprice guna memberikan hasil yang berbeda dari sebelumnya. Penawaran
        downprice akan diberikan oleh admin & kamu bisa menerima atau menolak penawaran tersebut.
      </p>
    </ChangeSheet>
  );
}

/**
 * Sends one change, and closes the sheet when the change is confirmed. The sheet also closes if the outcome is unknown:
 * the list below will show the result, and a retry could use up one of only two price changes.
 */
function useChange(product: ProductModel): [isChanging: boolean, bloc: ProductChangeBloc] {
  // The bloc is created from the product as first given. Only `changing` is selected here;
  // `usePresent` reads the loaded product from the same bloc.
  const [changing, bloc] = useBloc(
    usePageBloc(() => new ProductChangeBloc(product)),
    (state) => state.changing,
  );
  useFormResult(changing);
  // Going back is blocked while the change is being sent, so the seller doesn't leave before the
  // outcome is known.
  useBlockBack(isLoading(changing));
  const page = usePage();
  // Only this kind of failure closes the sheet here. After other failures this hook leaves it
  // open, and the seller can try again.
  const isUnknown = failureOf(changing)?.reason instanceof UnknownOutcomeError;
  // Closing is a side effect, so it waits until after the render. The boolean dependency keeps it
  // from running again on renders in which nothing relevant has changed.
  useEffect(() => {
    if (isUnknown) page.close();
  }, [isUnknown, page]);
  return [isLoading(changing), bloc];
}

/** Loads the product again, for changes that are calculated from its current values. */
function usePresent(bloc: ProductChangeBloc) {
  const [product] = useBloc(bloc, (state) => state.product);
  // `void` makes the callback return undefined. React would take another return value for a
  // cleanup function.
  useEffect(() => void bloc.add(ProductChangeEvent.started()), [bloc]);
  // Orders can lower the stock and edits can change the listing, so both make the loaded values
  // out of date.
  useRenewal(() => bloc.add(ProductChangeEvent.started()), { about: ["order", "listing"] });
  return product;
}
