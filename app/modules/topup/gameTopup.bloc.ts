import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, valueIn, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { chosenIn } from "./nominals";
import { toInternationalPhoneNumber } from "./phoneNumbers";
import type { AdditionalDatum, VoucherTopupCategoryModel } from "./topup.model";
import { getVoucherTopupByCategorySlug } from "./topup.service";
import { preCheckout } from "./topupPurchase";

export const GameTopupEvent = events<{
  /** Loads the game with its products, and selects the product with this id, or none. */
  voucherCategory: { productId: number | null };
  setSelectedProduct: { productId: number };
  /** The buyer has changed the answer to a field of the game. For an option, `text` is its value, not its label. */
  setAdditionalData: { field: number; text: string };
  preCheckout: void;
}>("GameTopupEvent");

export const GameTopupState = record("GameTopupState", {
  category: value<Loaded<VoucherTopupCategoryModel>>(waiting),
  productId: value<number | null>(null),
  /** The buyer's answers, in the order of the game's fields. */
  additionalData: value<readonly string[]>([]),
  isLoadingPreCheckout: value(false),
});
export type GameTopupState = RecordOf<typeof GameTopupState>;

/** The form for a top-up or voucher of one game: the buyer's answers and the selected product. */
export class GameTopupBloc extends Bloc<EventOf<typeof GameTopupEvent>, GameTopupState> {
  /** Keeps the choices when a guest signs in to pay, and when the member's session expires. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    voucherCategory: latest(({ productId }, work) => {
      work.emit(this.state.copyWith({ productId }));
      return load(this, "category", getVoucherTopupByCategorySlug(this.about.slug, work.signal), work);
    }),
    setSelectedProduct: ({ productId }, { emit }) => emit(this.state.copyWith({ productId })),
    setAdditionalData: ({ field, text }, { emit }) => {
      const additionalData = fieldsOf(this.state).map((_, index) =>
        index === field ? text : (this.state.additionalData[index] ?? ""),
      );
      emit(this.state.copyWith({ additionalData }));
    },
    preCheckout: droppable(async (_, { emit }) => {
      const product = selectedProduct(this.state);
      if (!product) return;
      emit(this.state.copyWith({ isLoadingPreCheckout: true }));
      const answers = answersIn(this.state);
      await preCheckout({
        kind: this.about.isVoucher ? "voucher" : "topup",
        productId: product.id,
        slug: this.about.slug,
        additionalData: answers.map(({ sent }) => sent),
        recipient: [
          { label: "Game", value: valueIn(this.state.category)?.name ?? "-" },
          ...answers.map(({ label, shown }) => ({ label, value: shown })),
        ],
        reload: (productId) => {
          emit(this.state.copyWith({ category: waiting }));
          return this.add(GameTopupEvent.voucherCategory({ productId }));
        },
      });
      emit(this.state.copyWith({ isLoadingPreCheckout: false }));
    }),
  });

  constructor(private readonly about: { slug: string; isVoucher: boolean }) {
    super(GameTopupState());
    this.add(GameTopupEvent.voucherCategory({ productId: null }));
  }
}

const fieldsOf = ({ category }: GameTopupState) => valueIn(category)?.additionalData ?? [];

export const selectedProduct = ({ category, productId }: GameTopupState) => chosenIn(valueIn(category), productId);

/** Whether the buyer can pay. A top-up needs all answers, since they identify the player. A voucher needs none. */
export function isReady(state: GameTopupState, isVoucher: boolean): boolean {
  const fields = fieldsOf(state);
  return (
    selectedProduct(state) !== null && (isVoucher || (fields.length > 0 && answersIn(state).length === fields.length))
  );
}

/** The buyer's answers in the order of the fields, as shown and as sent. Fields without an answer are left out. */
export const answersIn = (state: GameTopupState) =>
  fieldsOf(state).flatMap((field, index) => {
    const told = state.additionalData[index]?.trim();
    const shown = told && shownOf(field, told);
    return told && shown ? { label: field.label, shown, sent: sentIn(field, told) } : [];
  });

/** The answer as the buyer sees it; undefined if it is an option that the game no longer offers. */
const shownOf = ({ type, options }: AdditionalDatum, told: string) => {
  if (type === "option") return options.find(({ value }) => value?.trim() === told)?.label;
  return type === "password" ? "•".repeat(told.length) : told;
};
const sentIn = ({ type }: AdditionalDatum, told: string) =>
  type === "phone" ? toInternationalPhoneNumber(told) : told;
