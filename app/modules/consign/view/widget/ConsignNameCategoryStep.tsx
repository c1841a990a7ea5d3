/*
 * Collects the basics of the product and decides how the seller gets past them. The fields write
 * to the shared form bloc through change events and read their values back from it, so this
 * component keeps only the state of its own button. "Lanjut" first runs the form check. With a
 * price it then has the fee counted and opens the proceeds sheet, which saves on confirmation;
 * without a price it saves directly. The choices of card type and game appear only for the
 * categories that need them.
 */
import NextIcon from "icon:caret-right";
import { useState } from "react";
import { delay } from "@/core/clock";
import { isLoading, valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { showCardTypeInfoSheet } from "@/modules/product/CardTypeInfoSheet";
import type { PokemonCardTypeEnum } from "@/modules/product/product.model";
import { SelectableChip } from "@/ui/buttons/SelectableChip";
import { SectionBand } from "@/ui/content/DividerLine";
import { TextField } from "@/ui/fields/TextField";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { showFailure } from "@/ui/popups/showFailure";
import { type ConsignBloc, ConsignEvent } from "../../consign.bloc";
import { isGameProduct, tradingCardSubCategoryId } from "../../consign.model";
import { basicsProblems, lacksPrice } from "../../consignDetails";
import { confirmedFeeOf } from "../../feeOfForm";
import { openFromForm } from "../openFromForm";
import { showLeaveFormDialog } from "../showLeaveFormDialog";
import { CategorySelectorBox } from "./CategorySelectorBox";
import { DetailField } from "./DetailField";
import { FieldLabel } from "./FieldLabel";
import { FormStep } from "./FormStep";
import { PriceBlock } from "./PriceBlock";
import { showProceedsConfirmSheet } from "./ProceedsConfirmSheet";
import { ShippingDetailsCard } from "./ShippingDetailsCard";
import { VoucherBanner } from "./VoucherBanner";

/** The first step: name, category, price, voucher, stock and packaging. */
export function ConsignNameCategoryStep({ form }: { form: ConsignBloc }) {
  const page = usePage();
  // The problems are derived from the form's state instead of being stored, so a corrected field
  // loses its problem without anyone clearing it. Vouchers are offered only for a regular sale
  // that has no `productData`.
  const [{ category, isSaving, hasVouchers, problems }] = useBloc(form, (state) => ({
    category: state.details.selectedSubCategory,
    isSaving: isLoading(state.saving),
    hasVouchers: state.saleTypeEnum === "regular" && !state.productData,
    problems: {
      ...basicsProblems(state.details),
      price: lacksPrice(state.details) ? "Harga masih kosong" : undefined,
    },
  }));
  const { errors, ...check } = useFormCheck(problems);
  // Covers the wait in `goOn`, during which `state.saving` need not be loading yet. Together the
  // two flags keep the fields blocked and the button busy from the tap until the save ends.
  const [isProceeding, setProceeding] = useState(false);
  const isBusy = isProceeding || isSaving;

  const goOn = async () => {
    if (!check.isReady()) return;
    // Read once before the wait, so that the same answer decides both whether the fee is counted
    // and which way the form goes on afterwards.
    const { isUnsetPrice } = form.state.details;
    setProceeding(true);
    // Both run at the same time, so the wait lasts as long as the slower one, and a quick fee
    // count still shows the busy button for the full delay. If the price is unset, `||` yields
    // plain `true`, which `Promise.all` accepts as finished, and no fee is counted.
    await Promise.all([delay(1000), isUnsetPrice || form.add(ConsignEvent.countFee())]);
    setProceeding(false);
    // if the seller has opened another page meanwhile, no sheet covers it
    if (!page.isOnTop) return;
    // Without a price there are no proceeds to confirm, so the save that the sheet would otherwise
    // trigger happens here.
    if (isUnsetPrice) return form.add(ConsignEvent.save());
    try {
      // `confirmedFeeOf` is evaluated before the sheet is opened. If it throws, the seller sees
      // the failure and no sheet.
      showProceedsConfirmSheet(form, confirmedFeeOf(form.state));
    } catch (reason) {
      showFailure(reason);
    }
  };

  return (
    <FormStep
      form={form}
      fields={check.form}
      isSaving={isBusy}
      buttons={[
        { label: "Batal", onPress: () => showLeaveFormDialog(form, page) },
        { label: "Lanjut", loading: isBusy, onPress: goOn },
      ]}
    >
      <div className="flex flex-col gap-16 p-16">
        <DetailField
          form={form}
          name="productName"
          label="Nama Produk"
          hint="Nama Produk"
          kind="name"
          errorText={errors.productName}
        />
        <CategorySelectorBox form={form} isAsked={check.isTried} />
        {category?.id === tradingCardSubCategoryId && <CardTypeChoice form={form} />}
        {isGameProduct(category) && <GameChoice form={form} />}
      </div>
      <SectionBand />
      <PriceBlock form={form} error={errors.price} />
      {hasVouchers && <VoucherBanner form={form} />}
      <ShippingDetailsCard form={form} errors={errors} />
    </FormStep>
  );
}

/**
 * The `Record` type makes a new card type without a label a type error. Its chip still has to be
 * added by hand in `CardTypeChoice`.
 */
const cardTypes: Record<PokemonCardTypeEnum, string> = { graded: "Graded Cards", raw: "Raw Cards" };

function CardTypeChoice({ form }: { form: ConsignBloc }) {
  const [chosen] = useBloc(form, ({ details }) => details.pokemonCardType);
  // A plain function that returns an element, not a component. The selected chip follows the
  // form's state, so a tap shows only once the change event has been handled.
  const chip = (pokemonCardType: PokemonCardTypeEnum) => (
    <SelectableChip
      label={cardTypes[pokemonCardType]}
      selected={chosen === pokemonCardType}
      onPress={() => form.add(ConsignEvent.change({ pokemonCardType }))}
    />
  );
  return (
    <div className="flex flex-col gap-8">
      <FieldLabel onInfo={showCardTypeInfoSheet}>Jenis Kartu</FieldLabel>
      <fieldset aria-label="Jenis Kartu" className="flex gap-8">
        {chip("graded")}
        {chip("raw")}
      </fieldset>
    </div>
  );
}

/** Asks for the game of an account or item, then for one of that game's sales types. */
function GameChoice({ form }: { form: ConsignBloc }) {
  // The form stores only ids; the titles come from lists that load separately. The sales type is
  // asked for only after a game is chosen.
  const [{ game, hasGame, salesType }] = useBloc(form, ({ gameIds, salesTypeIds, details }) => ({
    game: titleOf(details.selectedGameId, valueIn(gameIds)),
    hasGame: details.selectedGameId !== null,
    salesType: titleOf(details.selectedSalesTypeId, valueIn(salesTypeIds)),
  }));
  const next = <NextIcon className="size-16" />;
  return (
    <>
      <TextField
        label="Pilih Game"
        hint="Pilih Game"
        value={game}
        readOnly
        onPress={() => openFromForm(form, "select-game-id")}
        suffix={next}
      />
      {hasGame && (
        <TextField
          label="Pilih Tipe Penjualan"
          hint="Pilih Tipe Penjualan"
          value={salesType}
          readOnly
          onPress={() => openFromForm(form, "select-sales-type-id")}
          suffix={next}
        />
      )}
    </>
  );
}

type Titled = readonly { readonly id: number | null; readonly title: string | null }[];
/**
 * Nothing chosen gives an empty text, while a choice without a known title gives "-". With 7
 * chosen, a list holding id 7 and title "A" gives "A"; a list that hasn't loaded, lacks 7 or has a
 * null title for it gives "-". Entries with a null id never match, because a null choice has
 * returned before the search.
 */
const titleOf = (chosen: number | null, all: Titled = []) =>
  chosen === null ? "" : (all.find(({ id }) => id === chosen)?.title ?? "-");
