import { ApiError, UnknownOutcomeError } from "@/core/api";
import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, loadAll, valueIn, waiting } from "@/core/loaded";
import { logError } from "@/core/log";
import { readStack } from "@/core/navigator";
import { isJsonObject, type RecordOf, record, value, wholeNumber } from "@/core/record";
import { readContacts } from "@/platform/contacts";
import { showFailure } from "@/ui/showFailure";
import type { PaymentModel } from "../payment/payment.model";
import type { TransactionModel } from "../transaction/transaction.model";
import { localPhoneNumber } from "./contactSearch";
import type { VoucherTopupCategoryModel, VoucherTopupProductModel } from "./topup.model";
import { getVoucherTopupByCategorySlug, getVoucherTopupList } from "./topup.service";
import { pickPhoneNumber } from "./view/widget/ContactPickerSheet";
import { showErrorSheet, showErrorSheetWithRetry } from "./view/widget/checkoutSheets";

export const VoucherTopupEvent = events<{
  started: void;
  voucherCategory: { categorySlug: string };
  setSelectedProduct: { productId: number };
  getListContacts: void;
  checkout: { paymentMethod: PaymentModel; isUsingBalance: boolean };
}>("VoucherTopupEvent");

export const VoucherTopupState = record("VoucherTopupState", {
  /** The games that credit is sold for, and those with vouchers. None before somebody asks. */
  topup: value<Loaded<readonly VoucherTopupCategoryModel[]> | null>(null),
  voucher: value<Loaded<readonly VoucherTopupCategoryModel[]> | null>(null),
  /** The one that was opened last. */
  category: value<Loaded<VoucherTopupCategoryModel> | null>(null),
  selectedProduct: value<VoucherTopupProductModel | null>(null),
  /** The phone number that the top-up is for. */
  additionalData: value<string | null>(null),
  /** The order that the last checkout made. */
  orderModel: value<TransactionModel | null>(null),
  isLoadingContact: value(false),
  isLoadingCheckout: value(false),
});
export type VoucherTopupState = RecordOf<typeof VoucherTopupState>;

export class VoucherTopupBloc extends Bloc<EventOf<typeof VoucherTopupEvent>, VoucherTopupState> {
  /** A guest chooses first, and signs in to pay. */
  static override readonly lifetime = "sign-in";

  protected readonly handlers = this.define({
    started: latest((_, work) =>
      loadAll(
        load(this, "topup", getVoucherTopupList("topup", work.signal), work),
        load(this, "voucher", getVoucherTopupList("voucher", work.signal), work),
      ),
    ),
    voucherCategory: latest(({ categorySlug }, work) => {
      const isOpen = valueIn(this.state.category)?.slug === categorySlug;
      if (!isOpen) work.emit(this.state.copyWith({ category: waiting }));
      return load(this, "category", getVoucherTopupByCategorySlug(categorySlug, work.signal), work);
    }),
    setSelectedProduct: ({ productId }, { emit }) => {
      const selectedProduct = valueIn(this.state.category)?.products.find(({ id }) => id === productId) ?? null;
      emit(this.state.copyWith({ selectedProduct }));
    },
    getListContacts: droppable(async (_, { emit }) => {
      emit(this.state.copyWith({ isLoadingContact: true }));
      try {
        const number = await pickPhoneNumber(await readContacts());
        // Another number may belong to another company, with products of its own.
        if (number) emit(this.state.copyWith({ additionalData: localPhoneNumber(number), selectedProduct: null }));
      } finally {
        emit(this.state.copyWith({ isLoadingContact: false }));
      }
    }),
    checkout: droppable(async ({ paymentMethod, isUsingBalance }, { emit, signal }) => {
      const { selectedProduct, additionalData } = this.state;
      if (!selectedProduct?.id) return;
      const opener = readStack().at(-1);
      emit(this.state.copyWith({ isLoadingCheckout: true, orderModel: null }));
      try {
        const [{ getPendingOrder }, { payTopUpCheckout }, { showUnpaidTransactionDialog }] = await paying();
        const unpaid = await getPendingOrder(paymentMethod, signal);
        if (unpaid !== null && !(await showUnpaidTransactionDialog(paymentMethod, unpaid))) return;
        const orderModel = await payTopUpCheckout({
          checkoutId: selectedProduct.id,
          paymentMethod,
          additionalData: additionalData ? [additionalData] : [],
          isUsingBalance,
        });
        emit(this.state.copyWith({ orderModel }));
      } catch (error) {
        if (signal.aborted) return;
        logError("payTopUpCheckout", error);
        await this.tellFailure(error, () => opener?.close());
      } finally {
        emit(this.state.copyWith({ isLoadingCheckout: false }));
      }
    }),
  });

  constructor() {
    super(VoucherTopupState());
  }

  private async tellFailure(error: unknown, leave: () => void) {
    if (error instanceof UnknownOutcomeError) {
      const [, , { showUnknownOrder }] = await paying();
      return showUnknownOrder();
    }
    if (!(error instanceof ApiError) || error.isShown) return showFailure(error);
    if (error.errorCode !== productHasChanged) return showErrorSheetWithRetry(error.serverMessage);
    const productId = (isJsonObject(error.data) && wholeNumber(error.data.product_id)) || 0;
    showErrorSheet(error.serverMessage, async () => {
      await this.add(VoucherTopupEvent.voucherCategory({ categorySlug: valueIn(this.state.category)?.slug ?? "" }));
      await this.add(VoucherTopupEvent.setSelectedProduct({ productId }));
      leave();
    });
  }
}

/** Home shows what can be topped up; the code for orders is only needed by whoever pays. */
const paying = () =>
  Promise.all([
    import("../payment/payment.service"),
    import("./topupCheckout.service"),
    import("../payment/orderSheets"),
  ]);

const productHasChanged = "EVT-001";
