import { isGone, orFindOut, UserFacingError } from "@/core/api";
import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { equal } from "@/core/equal";
import { failed, failureOf, type Loaded, load, submit, valueIn, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { PickedFile } from "@/platform/files";
import { showFailure } from "@/ui/showFailure";
import type { ProductModel } from "../product/product.model";
import {
  type CategoryModel,
  type FeeModel,
  type GameIdsModel,
  gameAccountSubCategoryId,
  isGameProduct,
  type PriceForecastModel,
  type SalesTypeIdsModel,
  type SaleTypeEnum,
  type SubCategoryModel,
} from "./consign.model";
import {
  type ConsignReferences,
  deleteImage,
  findNewDraft,
  getCategoryDetail,
  getEstimatedPrice,
  getGames,
  getProductDetail,
  getRangeFee,
  getReferences,
  getSalesTypes,
  getSubCategories,
  saveAccountItem,
  saveProduct,
  submitForReview,
  uploadImage,
} from "./consign.service";
import {
  basicsFields,
  ConsignDetails,
  completingFields,
  detailsOf,
  inSubCategory,
  usualCondition,
} from "./consignDetails";
import { type ConsignFee, countFee } from "./consignFee";
import {
  type ConsignImage,
  canRemove,
  emptySlots,
  type PhotoSlots,
  pickedPhoto,
  slotsOf,
  storedPhoto,
  unsentFile,
  unsentPhotos,
  withPhoto,
} from "./consignPhotos";
import { VoucherBloc } from "./voucher.bloc";

export const ConsignEvent = events<{
  started: void;
  /** Whatever the seller types or ticks. */
  change: Partial<ConsignDetails>;
  onCategorySelected: { category: CategoryModel };
  onSubCategorySelected: { subCategory: SubCategoryModel };
  getGameIds: void;
  /** Chooses the game, too. */
  getSalesTypeIds: { gameId: number };
  setSelectedSalesType: { salesTypeId: number };
  getEstimatedPrice: void;
  /** Asks anew what the marketplace keeps. The fee itself follows the price at once: see `feeOf`. */
  countFee: void;
  nextStep: void;
  previousStep: void;
  addImageUpload: { index: number; file: PickedFile };
  removeImageUpload: { index: number };
  setAccountIdentityImage: { file: PickedFile | null };
  /** Saves the first step, and leads to the second. */
  save: void;
  /** Hands the product in, or keeps it as a draft, and sends its photos. What has arrived is not sent again. */
  uploadProduct: { isDraft: boolean };
  /** Sends one photo again that did not arrive. */
  uploadImage: { index: number };
}>("ConsignEvent");

/** What has become of the product when the form ends. */
export interface Submission {
  readonly isDraft: boolean;
}

export const ConsignState = record("ConsignState", {
  /** What the form offers. A saved product's details come with it. */
  references: value<Loaded<ConsignReferences>>(waiting),
  rangeFee: value<Loaded<readonly FeeModel[]>>(waiting),
  /** Of the category that was chosen last; null before. */
  subCategories: value<Loaded<readonly SubCategoryModel[]> | null>(null),
  gameIds: value<Loaded<readonly GameIdsModel[]> | null>(null),
  salesTypeIds: value<Loaded<readonly SalesTypeIdsModel[]> | null>(null),
  estimatedPrice: value<Loaded<PriceForecastModel> | null>(null),

  step: value<number>(1),
  saleTypeEnum: value<SaleTypeEnum>("regular"),
  details: value(ConsignDetails()),
  imagePaths: value<PhotoSlots>(emptySlots),
  /** Proves whose game account it is. */
  accountIdentityImage: value<ConsignImage | null>(null),

  /** The server's, from the first saving on. */
  productId: value<number | null>(null),
  /** The saved product that the form was opened for. */
  productData: value<ProductModel | null>(null),
  saving: value<Loaded<number> | null>(null),
  uploading: value<Loaded<Submission> | null>(null),
});
export type ConsignState = RecordOf<typeof ConsignState>;

interface Opening {
  /** A saved product, to be changed. */
  productId?: number | null;
  saleType?: SaleTypeEnum;
}

/** One product on its way to the market. Every open form has a bloc of its own, which ends with it. */
export class ConsignBloc extends Bloc<EventOf<typeof ConsignEvent>, ConsignState> {
  /** Who has to sign in again in the middle of it finds all that he has typed. */
  static override readonly lifetime = "app";

  readonly vouchers = new VoucherBloc((voucher) => this.add(ConsignEvent.change({ voucher })));
  /** With what the server has taken the product: it is sent again only when something has changed. */
  #accepted: (Submission & { readonly fields: Readonly<Record<string, string>> }) | null = null;
  #photosOnServer = 0;

  protected readonly handlers = this.define({
    started: latest((_, work) => load(this, "references", this.#open(work), work)),
    change: ({ type: _, ...changes }, work) => this.#change(changes, work),

    onCategorySelected: latest(({ category }, work) => {
      const request = getSubCategories(category.id, work.signal).then((subCategories) => {
        this.#change({ selectedCategory: category }, work);
        return subCategories;
      });
      return submit(this, "subCategories", request, work);
    }),
    onSubCategorySelected: ({ subCategory }, { emit }) => {
      emit(this.state.copyWith({ details: inSubCategory(this.state.details, subCategory), salesTypeIds: null }));
      if (isGameProduct(subCategory)) this.add(ConsignEvent.getGameIds());
    },
    getGameIds: latest((_, work) => submit(this, "gameIds", getGames(this.#gameGoods, work.signal), work)),
    getSalesTypeIds: latest(({ gameId }, work) => {
      const { productData } = this.state;
      const isOwnGame = productData?.gameId === gameId;
      this.#change({ selectedGameId: gameId, selectedSalesTypeId: isOwnGame ? productData.salesTypeId : null }, work);
      return submit(this, "salesTypeIds", getSalesTypes(gameId, this.#gameGoods, work.signal), work);
    }),
    setSelectedSalesType: ({ salesTypeId }, work) => {
      const chosen = valueIn(this.state.salesTypeIds)?.find(({ id }) => id === salesTypeId);
      const template = chosen && { productDescription: chosen.descriptionTemplate ?? "" };
      this.#change({ selectedSalesTypeId: salesTypeId, ...template }, work);
    },

    getEstimatedPrice: latest(async (_, work) => {
      const { productName } = this.state.details;
      if (productName) await submit(this, "estimatedPrice", getEstimatedPrice(productName, work.signal), work);
    }),
    countFee: latest((_, work) => load(this, "rangeFee", getRangeFee(work.signal), work)),

    nextStep: (_, { emit }) => emit(this.state.copyWith({ step: Math.min(3, this.state.step + 1) })),
    previousStep: (_, { emit }) => emit(this.state.copyWith({ step: Math.max(1, this.state.step - 1) })),

    addImageUpload: ({ index, file }, { emit }) => emit(this.#withPhoto(index, pickedPhoto(file))),
    removeImageUpload: async ({ index }, { emit }) => {
      const photo = this.state.imagePaths[index];
      if (!photo || !canRemove(photo)) return;
      emit(this.#withPhoto(index, null));
      if (photo.id === null) return;
      try {
        await deleteImage(photo.id);
        this.#photosOnServer--;
      } catch (error) {
        if (isGone(error)) return;
        if (!this.state.imagePaths[index]) emit(this.#withPhoto(index, photo));
        showFailure(error);
        throw error;
      }
    },
    setAccountIdentityImage: ({ file }, { emit }) =>
      emit(this.state.copyWith({ accountIdentityImage: file && pickedPhoto(file) })),

    save: droppable((_, work) => submit(this, "saving", this.#save(work), work), { group: "product" }),
    uploadProduct: droppable(({ isDraft }, work) => submit(this, "uploading", this.#complete(isDraft, work), work), {
      group: "product",
    }),
    uploadImage: droppable(({ index }, work) => submit(this, "uploading", this.#sendPhotos([index], work), work), {
      group: "product",
    }),
  });

  constructor(private readonly opening: Opening = {}) {
    super(ConsignState({ saleTypeEnum: opening.saleType ?? "regular" }));
    this.add(ConsignEvent.started());
    this.add(ConsignEvent.countFee());
  }

  override close() {
    super.close();
    this.vouchers.close();
  }

  get #gameGoods() {
    return this.state.details.selectedSubCategory?.id === gameAccountSubCategoryId ? "account" : "item";
  }

  #change(changes: Partial<ConsignDetails>, { emit }: Work<ConsignState>) {
    emit(this.state.copyWith({ details: this.state.details.copyWith(changes) }));
  }

  #withPhoto(index: number, photo: ConsignImage | null) {
    return this.state.copyWith({ imagePaths: withPhoto(this.state.imagePaths, index, photo) });
  }

  async #open({ emit, signal }: Work<ConsignState>): Promise<ConsignReferences> {
    const { productId = null } = this.opening;
    if (productId === null) {
      const references = await getReferences(signal);
      const details = this.state.details.copyWith({ selectedCondition: usualCondition(references.conditions) });
      emit(this.state.copyWith({ details }));
      return references;
    }
    const [references, product] = await Promise.all([getReferences(signal), getProductDetail(productId, signal)]);
    const category = await getCategoryDetail(product.categoryId ?? 0, signal);
    const subCategories = await getSubCategories(category.parentId, signal);
    const { accountIdentity, images } = product;
    this.#photosOnServer = images?.length ?? 0;
    emit(
      this.state.copyWith({
        productId,
        productData: product,
        saleTypeEnum: product.isOutright === 1 ? "outright" : "regular",
        details: detailsOf({ product, category, subCategories, conditions: references.conditions }),
        imagePaths: slotsOf(product),
        accountIdentityImage: accountIdentity && storedPhoto(accountIdentity.imagePath),
      }),
    );
    if (product.type === "account_item") this.add(ConsignEvent.getGameIds());
    if (product.gameId) this.add(ConsignEvent.getSalesTypeIds({ gameId: product.gameId }));
    return references;
  }

  async #save({ emit }: Work<ConsignState>): Promise<number> {
    const { details, productId, productData, saleTypeEnum, accountIdentityImage } = this.state;
    const fields = basicsFields(details, { product: productData, isSaved: productId !== null, saleType: saleTypeEnum });
    const request = saveProduct({
      fields,
      productId,
      isGameProduct: isGameProduct(details.selectedSubCategory),
      identityPhoto: unsentFile(accountIdentityImage),
    });
    const id = await (productId === null ? orFindOut(request, () => findNewDraft(details.productName)) : request);
    // the ticks of a new product hold for one saving
    const ticks = productData ? {} : { isWoodPackage: false, isInsurance: false, isUnsetPrice: false };
    emit(
      this.state.copyWith({
        productId: id,
        step: 2,
        details: this.state.details.copyWith(ticks),
        accountIdentityImage: accountIdentityImage && { ...accountIdentityImage, isUploaded: true },
      }),
    );
    return id;
  }

  /** The server takes the product first, then its photos. */
  async #complete(isDraft: boolean, work: Work<ConsignState>): Promise<Submission> {
    const { productId, productData, details, accountIdentityImage } = this.state;
    if (productId === null) throw new Error("The product has not been saved yet");
    const fields = completingFields(details, isDraft);
    const identityPhoto = unsentFile(accountIdentityImage);
    if (identityPhoto || !equal(fields, this.#accepted?.fields)) {
      const request = isGameProduct(details.selectedSubCategory)
        ? saveAccountItem({ fields, productId, identityPhoto })
        : submitForReview(productId, fields);
      const wasHandedIn = productData?.stReview === "request";
      await orFindOut<unknown>(request, async () => {
        if (!isDraft && !wasHandedIn) return (await getProductDetail(productId)).stReview === "request" || undefined;
      });
      this.#accepted = { isDraft, fields };
      if (accountIdentityImage) {
        const image = { ...accountIdentityImage, isUploaded: true };
        work.emit(this.state.copyWith({ accountIdentityImage: image }));
      }
    }
    return this.#sendPhotos(unsentPhotos(this.state.imagePaths), work);
  }

  /** One by one, so that each can fail for itself. They go on their way even when the seller leaves the form. */
  async #sendPhotos(places: readonly number[], work: Work<ConsignState>): Promise<Submission> {
    const { productId, details } = this.state;
    if (productId === null || !this.#accepted) throw new Error("The product has not been handed in yet");
    let failures = 0;
    for (const place of places) if (!(await this.#sendPhoto(productId, place, work))) failures++;

    const hasLeft = work.signal.aborted;
    const missing = hasLeft ? failures : unsentPhotos(this.state.imagePaths).length;
    if (!missing) return { isDraft: this.#accepted.isDraft };
    const failure = new UserFacingError(`${missing} foto ${details.productName} belum terkirim.`);
    if (hasLeft) showFailure(failure);
    throw failure;
  }

  async #sendPhoto(productId: number, place: number, { emit }: Work<ConsignState>): Promise<boolean> {
    const photo = this.state.imagePaths[place];
    const file = photo && unsentFile(photo);
    if (!file) return true;
    const show = (changes: Partial<ConsignImage>) => emit(this.#withPhoto(place, { ...photo, ...changes }));
    show({ upload: waiting });
    try {
      await orFindOut<unknown>(uploadImage(productId, file), async () => {
        const { images } = await getProductDetail(productId);
        return (images?.length ?? 0) > this.#photosOnServer || undefined;
      });
      this.#photosOnServer++;
      show({ upload: null, isUploaded: true });
      return true;
    } catch (reason) {
      show({ upload: failed(reason) });
      return false;
    }
  }
}

/** Follows each digit of the price. Nothing before the bands are there, and for a price that none of them holds. */
export function feeOf({ rangeFee, details, productData, saleTypeEnum }: ConsignState): ConsignFee | null {
  const fees = valueIn(rangeFee);
  if (!fees) return null;
  const { price, selectedSubCategory: subCategory, voucher } = details;
  return countFee({ price, fees, subCategory, voucher, product: productData, saleType: saleTypeEnum });
}

/** For what the seller agrees to: the fee after `countFee` has ended, or a failure that says why there is none. */
export function confirmedFeeOf(state: ConsignState): ConsignFee {
  const failure = failureOf(state.rangeFee);
  if (failure) throw failure.reason;
  const fee = feeOf(state);
  if (fee) return fee;
  throw new UserFacingError("Fee untuk harga ini belum tersedia. Coba harga lain ya.");
}
