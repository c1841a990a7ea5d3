import NextIcon from "icon:caret-right";
import { useState } from "react";
import { isLoading, valueIn } from "@/core/loaded";
import { untilLeft } from "@/core/navigator";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import type { PokemonCardTypeEnum } from "@/modules/product/product.model";
import { showCardTypeInfo } from "@/modules/product/showCardTypeInfo";
import { SectionBand } from "@/ui/DividerLine";
import { SelectableChip } from "@/ui/SelectableChip";
import { showFailure } from "@/ui/showFailure";
import { TextField } from "@/ui/TextField";
import { useFormCheck } from "@/ui/useFormCheck";
import { type ConsignBloc, ConsignEvent, confirmedFeeOf } from "../../consign.bloc";
import { isGameProduct, tradingCardSubCategoryId } from "../../consign.model";
import { basicsProblems, lacksPrice } from "../../consignDetails";
import { leaveForm } from "../leaveForm";
import { openFromForm } from "../openFromForm";
import { CategorySelectorBox } from "./CategorySelectorBox";
import { FieldLabel } from "./FieldLabel";
import { FormStep } from "./FormStep";
import { PriceBlock } from "./PriceBlock";
import { showProceedsConfirmSheet } from "./ProceedsConfirmSheet";
import { ShippingDetailsCard } from "./ShippingDetailsCard";
import { VoucherBanner } from "./VoucherBanner";

/** What it is, what it shall cost, and how it is packed. */
export function ConsignNameCategoryStep({ form }: { form: ConsignBloc }) {
  const page = usePage();
  const [{ details, saving, saleTypeEnum, productData }] = useBloc(form);
  const check = useFormCheck({
    ...basicsProblems(details),
    price: lacksPrice(details) ? "Harga masih kosong" : undefined,
  });
  const { errors } = check;
  const [isProceeding, setProceeding] = useState(false);

  const goOn = async () => {
    if (!check.isReady()) return;
    const left = untilLeft();
    setProceeding(true);
    await Promise.all([aSecond(), details.isUnsetPrice || form.add(ConsignEvent.countFee())]);
    setProceeding(false);
    if (left.aborted) return;
    if (details.isUnsetPrice) return form.add(ConsignEvent.save());
    try {
      showProceedsConfirmSheet(form, confirmedFeeOf(form.state));
    } catch (reason) {
      showFailure(reason);
    }
  };

  return (
    <FormStep
      form={form}
      fields={check.form}
      buttons={[
        { label: "Batal", onPress: () => leaveForm(form, page) },
        { label: "Lanjut", loading: isProceeding || isLoading(saving), onPress: goOn },
      ]}
    >
      <div className="flex flex-col gap-16 p-16">
        <TextField
          label="Nama Produk"
          hint="Nama Produk"
          kind="name"
          value={details.productName}
          onChange={(productName) => form.add(ConsignEvent.change({ productName }))}
          errorText={errors.productName}
        />
        <CategorySelectorBox form={form} isAsked={check.isTried} />
        {details.selectedSubCategory?.id === tradingCardSubCategoryId && <CardTypeChoice form={form} />}
        {isGameProduct(details.selectedSubCategory) && <GameChoice form={form} />}
      </div>
      <SectionBand />
      <PriceBlock form={form} error={errors.price} />
      {saleTypeEnum === "regular" && !productData && <VoucherBanner form={form} />}
      <ShippingDetailsCard form={form} errors={errors} />
    </FormStep>
  );
}

/** Lets the seller see that his price is being looked at. */
const aSecond = () => new Promise((done) => setTimeout(done, 1000));

const cardTypes: Record<PokemonCardTypeEnum, string> = { graded: "Graded Cards", raw: "Raw Cards" };

function CardTypeChoice({ form }: { form: ConsignBloc }) {
  const [chosen] = useBloc(form, ({ details }) => details.pokemonCardType);
  const chip = (pokemonCardType: PokemonCardTypeEnum) => (
    <SelectableChip
      label={cardTypes[pokemonCardType]}
      selected={chosen === pokemonCardType}
      onPress={() => form.add(ConsignEvent.change({ pokemonCardType }))}
    />
  );
  return (
    <div className="flex flex-col gap-8">
      <FieldLabel onInfo={showCardTypeInfo}>Jenis Kartu</FieldLabel>
      <div className="flex gap-8">
        {chip("graded")}
        {chip("raw")}
      </div>
    </div>
  );
}

/** Accounts and items belong to a game, which is sold in some ways of its own. */
function GameChoice({ form }: { form: ConsignBloc }) {
  const [{ gameIds, salesTypeIds, details }] = useBloc(form);
  const { selectedGameId, selectedSalesTypeId } = details;
  const titleOf = (all: typeof gameIds | typeof salesTypeIds, chosen: number | null) =>
    chosen === null
      ? ""
      : (valueIn<readonly { id: number | null; title: string | null }[]>(all)?.find(({ id }) => id === chosen)?.title ??
        "-");
  const next = <NextIcon className="size-16" />;
  return (
    <>
      <TextField
        label="Pilih Game"
        hint="Pilih Game"
        value={titleOf(gameIds, selectedGameId)}
        readOnly
        onPress={() => openFromForm(form, "select-game-id")}
        suffix={next}
      />
      {selectedGameId !== null && (
        <TextField
          label="Pilih Tipe Penjualan"
          hint="Pilih Tipe Penjualan"
          value={titleOf(salesTypeIds, selectedSalesTypeId)}
          readOnly
          onPress={() => openFromForm(form, "select-sales-type-id")}
          suffix={next}
        />
      )}
    </>
  );
}
