import { type ApiError, isRefusal } from "@/core/api";
import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { delay } from "@/core/clock";
import { type Loaded, load, loadAll, there, valueIn, waiting } from "@/core/loaded";
import { leaveSignal } from "@/core/navigator";
import { type RecordOf, record, value } from "@/core/record";
import { readContacts } from "@/platform/contacts";
import { showFailure } from "@/ui/popups/showFailure";
import { chosenIn } from "./nominals";
import { toInternationalPhoneNumber, toLocalNumber } from "./phoneNumbers";
import { pickPhoneNumber } from "./pickPhoneNumber";
import type { CheckNumberModel, VoucherTopupCategoryModel } from "./topup.model";
import { checkVoucherTopupNumber, getVoucherTopupByCategorySlug } from "./topup.service";
import { preCheckout } from "./topupPurchase";

export type PhoneTopupKind = "pulsa" | "package";

export const PhoneTopupEvent = events<{
  /** The number in the field has changed. Its mobile operator is looked up once the typing pauses. */
  setPhoneNumber: { phoneNumber: string };
  /** Looks up the operator of the current number, unless it is known already, and loads the operator's products. */
  checkNumber: void;
  getListContacts: void;
  setSelectedProduct: PhoneChoice;
  preCheckout: void;
}>("PhoneTopupEvent");

interface PhoneChoice {
  readonly kind: PhoneTopupKind;
  readonly productId: number;
}

type OperatorProducts = Loaded<VoucherTopupCategoryModel | null>;

export const PhoneTopupState = record("PhoneTopupState", {
  /** The phone number. Before its operator is looked up, the number gets its local form: 0812… */
  phoneNumber: value(""),
  /** The operator of `phoneNumber`; null until it is looked up. */
  checkNumber: value<Loaded<CheckNumberModel> | null>(null),
  /** The operator's credit (`pulsa`) and data packages (`package`). The value is null if the operator sells none. */
  pulsa: value<OperatorProducts>(waiting),
  package: value<OperatorProducts>(waiting),
  selected: value<PhoneChoice | null>(null),
  isLoadingContact: value(false),
  isLoadingPreCheckout: value(false),
});
export type PhoneTopupState = RecordOf<typeof PhoneTopupState>;

/**
 * The form for phone credit and data packages. It outlives its page, since most people top up the same phone again
 * and again.
 */
export class PhoneTopupBloc extends Bloc<EventOf<typeof PhoneTopupEvent>, PhoneTopupState> {
  /** Keeps the choices when a guest signs in to pay, and when the member's session expires. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    setPhoneNumber: latest(async ({ phoneNumber }, work) => {
      work.emit(withNumber(this.state, phoneNumber));
      if (!this.state.phoneNumber) return;
      await delay(untilNextDigit, work.signal);
      if (!work.signal.aborted) await this.#check(work);
    }, lastNumberWins),
    checkNumber: latest((_, work) => this.#check(work), lastNumberWins),

    getListContacts: droppable(async (_, { emit }) => {
      const left = leaveSignal();
      emit(this.state.copyWith({ isLoadingContact: true }));
      try {
        const contacts = await readContacts();
        const number = left.aborted ? undefined : await pickPhoneNumber(contacts);
        if (!number) return;
        emit(withNumber(this.state, toLocalNumber(number)));
        this.add(PhoneTopupEvent.checkNumber());
      } catch (error) {
        showFailure(error);
        throw error;
      } finally {
        emit(this.state.copyWith({ isLoadingContact: false }));
      }
    }),

    setSelectedProduct: ({ kind, productId }, { emit }) => emit(this.state.copyWith({ selected: { kind, productId } })),

    preCheckout: droppable(async (_, { emit }) => {
      const { phoneNumber, checkNumber, selected } = this.state;
      const product = selectedProduct(this.state);
      if (!selected || !product || !isReady(this.state)) return;
      const company = valueIn(checkNumber);
      const [field] = valueIn(this.state[selected.kind])?.additionalData ?? [];
      emit(this.state.copyWith({ isLoadingPreCheckout: true }));
      await preCheckout({
        kind: selected.kind,
        productId: product.id,
        slug: (selected.kind === "pulsa" ? company?.pulsaSlug : company?.kuotaSlug) ?? "",
        additionalData: [field?.type === "phone" ? toInternationalPhoneNumber(phoneNumber) : phoneNumber],
        recipient: [
          { label: "Nomor HP", value: phoneNumber },
          { label: "Operator", value: company?.carrier ?? "-" },
        ],
        reload: async (productId) => {
          const choice = productId === null ? null : { kind: selected.kind, productId };
          emit(this.state.copyWith({ selected: choice, ...productsNotLoaded }));
          await this.add(PhoneTopupEvent.checkNumber());
        },
      });
      emit(this.state.copyWith({ isLoadingPreCheckout: false }));
    }),
  });

  constructor() {
    super(PhoneTopupState());
  }

  async #check(work: Work<PhoneTopupState>) {
    const phoneNumber = toLocalNumber(this.state.phoneNumber);
    work.emit(this.state.copyWith({ phoneNumber }));
    if (!valueIn(this.state.checkNumber)) {
      try {
        await load(this, "checkNumber", checkVoucherTopupNumber(phoneNumber, work.signal), work);
      } catch (error) {
        work.emit(this.state.copyWith(productsNotLoaded));
        throw error;
      }
    }
    const company = valueIn(this.state.checkNumber);
    if (work.signal.aborted || !company) return;
    await loadAll(this.#loadKind("pulsa", company.pulsaSlug, work), this.#loadKind("package", company.kuotaSlug, work));
  }

  /** Loads the operator's products of one kind. Products of the same operator stay visible while they are reloaded. */
  async #loadKind(kind: PhoneTopupKind, slug: string | null, work: Work<PhoneTopupState>) {
    if (!slug) return work.emit(this.state.copyWith({ [kind]: there(null) }));
    if (valueIn(this.state[kind])?.slug !== slug) work.emit(this.state.copyWith({ [kind]: waiting }));
    await load<PhoneTopupKind, VoucherTopupCategoryModel | null, PhoneTopupState>(
      this,
      kind,
      getVoucherTopupByCategorySlug(slug, work.signal),
      work,
    );
  }
}

const lastNumberWins = { group: "number" };
const untilNextDigit = 1000;

const productsNotLoaded = { pulsa: waiting, package: waiting };

/**
 * Changes the number and resets its operator and the selected product, since the new number may belong to another
 * operator. Until the operator is known, the page shows no products.
 */
const withNumber = (state: PhoneTopupState, phoneNumber: string): PhoneTopupState =>
  state.copyWith({ phoneNumber, checkNumber: null, selected: null, ...(!phoneNumber && productsNotLoaded) });

export const selectedProduct = ({ selected, ...products }: PhoneTopupState) =>
  selected && chosenIn(valueIn(products[selected.kind]), selected.productId);

/** Whether the number is long enough, its operator is known, and one of the operator's products is selected. */
export const isReady = (state: PhoneTopupState) =>
  isWhole(state.phoneNumber) && state.checkNumber?.status === "there" && selectedProduct(state) !== null;

const isWhole = (phoneNumber: string) => phoneNumber.length >= 10;

type TypedNumber = Pick<PhoneTopupState, "phoneNumber" | "checkNumber">;

/** The error text for the number. Undefined if there is no error, or if the operator has not been looked up yet. */
export function problemOf({ phoneNumber, checkNumber }: TypedNumber): string | undefined {
  if (checkNumber === null || checkNumber.status === "waiting") return undefined;
  return isWhole(phoneNumber) ? refusalOf(checkNumber)?.message : "Nomornya belum lengkap. Minimal 10 angka ya.";
}

/** The server's refusal to look up the number, for example because it knows no operator for it. */
export function refusalOf(checkNumber: TypedNumber["checkNumber"]): ApiError | undefined {
  const reason = checkNumber?.status === "failed" ? checkNumber.reason : null;
  return isRefusal(reason) ? reason : undefined;
}
