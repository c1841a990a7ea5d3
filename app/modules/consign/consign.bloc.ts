import { isGone, UserFacingError } from "@/core/api";
import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { equal } from "@/core/equal";
import { isLoading, type Loaded, load, loadAnew, valueIn, waiting } from "@/core/loaded";
import { announceNews } from "@/core/news";
import { type RecordOf, record, value } from "@/core/record";
import { sessionSignal } from "@/core/session";
import type { ProductModel } from "@/modules/product/product.model";
import type { PickedFile } from "@/platform/files";
import { submit } from "@/ui/forms/submit";
import { showFailure } from "@/ui/popups/showFailure";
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
  getEstimatedPrice,
  getGames,
  getRangeFee,
  getSalesTypes,
  getSubCategories,
} from "./consign.service";
import { asksForIdentity, basicsFields, ConsignDetails, choiceOf, completingFields } from "./consignDetails";
import {
  type ConsignImage,
  emptySlots,
  type PhotoSlots,
  pickedPhoto,
  sentPhoto,
  stillOnPhone,
  unsentFile,
} from "./consignPhotos";
import { openProduct } from "./openedProduct";
import { PhotoUploader } from "./photoUploader";
import { ProductSender } from "./productSender";
import { getProductDetail } from "./sellerProduct.service";
import { UnfinishedProductKeeper } from "./unfinishedProduct";
import { VoucherBloc, VoucherEvent } from "./voucher.bloc";

export const ConsignEvent = events<{
  started: void;
  change: Partial<ConsignDetails>;
  onCategorySelected: { category: CategoryModel };
  onSubCategorySelected: { subCategory: SubCategoryModel };
  getGameIds: void;
  /** Selects the game and loads its sales types. */
  getSalesTypeIds: { gameId: number };
  setSelectedSalesType: { salesTypeId: number };
  getEstimatedPrice: void;
  /** Loads the fee bands, from which `feeOf` calculates the fee. */
  countFee: void;
  nextStep: void;
  previousStep: void;
  addImageUpload: { index: number; file: PickedFile };
  removeImageUpload: { index: number };
  setAccountIdentityImage: { file: PickedFile | null };
  /** Saves the first step and opens the second. */
  save: void;
  /** Loads the product as the server has just saved it, to recognise later changes from another phone. */
  noteSaved: void;
  /** Submits the product for review or saves it as a draft, then uploads its photos. */
  uploadProduct: { isDraft: boolean };
  /** Uploads the missing photos. If the details have changed or the product was returned, sends the details first. */
  uploadImages: void;
  /** Deletes the stored input, which would otherwise return when the form is opened again. */
  resetAll: void;
  /** Deletes the stored input and starts a new product in this form. */
  beginAnew: void;
}>("ConsignEvent");

/** The result of a finished form: the product was saved as a draft, or submitted for review. */
export interface Submission {
  readonly isDraft: boolean;
}

export const ConsignState = record("ConsignState", {
  /** The categories and conditions to choose from. The details of a saved product are loaded together with them. */
  references: value<Loaded<ConsignReferences>>(waiting),
  rangeFee: value<Loaded<readonly FeeModel[]>>(waiting),
  /** The category that the seller has looked into last, and its sub-categories; null before. */
  openCategory: value<CategoryModel | null>(null),
  subCategories: value<Loaded<readonly SubCategoryModel[]> | null>(null),
  gameIds: value<Loaded<readonly GameIdsModel[]> | null>(null),
  salesTypeIds: value<Loaded<readonly SalesTypeIdsModel[]> | null>(null),
  estimatedPrice: value<Loaded<PriceForecastModel> | null>(null),

  /** True if the form has restored details that were entered earlier. Restored photos alone don't count. */
  isUnfinished: value(false),
  step: value<number>(1),
  saleTypeEnum: value<SaleTypeEnum>("regular"),
  details: value(ConsignDetails()),
  imagePaths: value<PhotoSlots>(emptySlots),
  /** The photo that proves that the game account belongs to the seller. */
  accountIdentityImage: value<ConsignImage | null>(null),

  /** Assigned by the server when the first step is saved; null before. */
  productId: value<number | null>(null),
  /** The saved product as it was when the form opened; null if there is none. */
  productData: value<ProductModel | null>(null),
  /** The product as the server has saved it last; null if that is not known. */
  savedProduct: value<ProductModel | null>(null),
  /** The details that the seller has changed since the server has accepted all of them. */
  unsent: value<Partial<ConsignDetails>>({}),
  saving: value<Loaded<number> | null>(null),
  uploading: value<Loaded<Submission> | null>(null),
});
export type ConsignState = RecordOf<typeof ConsignState>;

interface Opening {
  /** The saved product to edit; null for a new product. */
  productId?: number | null;
  saleType?: SaleTypeEnum;
}

const oneAtATime = { group: "product" };

/** The form for one product, from its name to its last uploaded photo. Each open form has its own bloc. */
export class ConsignBloc extends Bloc<EventOf<typeof ConsignEvent>, ConsignState> {
  /** Keeps the input when the session expires and the same member signs in again. */
  static override readonly lifetime = "member";

  readonly vouchers = new VoucherBloc((voucher) => this.add(ConsignEvent.change({ voucher })));
  #sender = new ProductSender();
  readonly #photos = new PhotoUploader(this, () => this.#sender);
  #keeper: UnfinishedProductKeeper | null = null;
  /** The page was closed during the upload. */
  #isLeft = false;
  /** The stock that the form has loaded or saved last. If the typed stock is higher, the seller has added pieces. */
  #knownStock = 0;

  protected readonly handlers = this.define({
    started: latest((_, work) => load(this, "references", this.#open(work), work)),
    change: ({ type: _, ...changes }, work) => this.#change(changes, work),

    onCategorySelected: latest(({ category }, work) => {
      work.emit(this.state.copyWith({ openCategory: category }));
      const request = getSubCategories(category.id, work.signal).then((subCategories) => {
        // if a sub-category is already chosen, the seller may only be browsing: the choice stays
        if (!this.state.details.selectedSubCategory) this.#change({ selectedCategory: category }, work);
        return subCategories;
      });
      return loadAnew(this, "subCategories", request, work);
    }),
    onSubCategorySelected: ({ subCategory }, work) => {
      const { details, openCategory } = this.state;
      // a tap on the chosen sub-category only closes the picker, and must not reset the description
      if (subCategory.id === details.selectedSubCategory?.id) return;
      this.#change({ ...choiceOf(subCategory), selectedCategory: openCategory ?? details.selectedCategory }, work);
      work.emit(this.state.copyWith({ salesTypeIds: null }));
      if (isGameProduct(subCategory)) this.add(ConsignEvent.getGameIds());
    },
    getGameIds: latest((_, work) => loadAnew(this, "gameIds", getGames(this.#gameGoods, work.signal), work)),
    getSalesTypeIds: latest(({ gameId }, work) => {
      const { details, productData } = this.state;
      const isOwn = productData?.gameId === gameId && productData.categoryId === details.selectedSubCategory?.id;
      const selectedSalesTypeId = isOwn ? productData.salesTypeId : null;
      if (gameId !== details.selectedGameId) this.#change({ selectedGameId: gameId, selectedSalesTypeId }, work);
      return loadAnew(this, "salesTypeIds", getSalesTypes(gameId, this.#gameGoods, work.signal), work);
    }),
    setSelectedSalesType: ({ salesTypeId }, work) => {
      if (salesTypeId === this.state.details.selectedSalesTypeId) return;
      const chosen = valueIn(this.state.salesTypeIds)?.find(({ id }) => id === salesTypeId);
      const template = chosen && { productDescription: chosen.descriptionTemplate ?? "" };
      this.#change({ selectedSalesTypeId: salesTypeId, ...template }, work);
    },

    getEstimatedPrice: latest(async (_, work) => {
      const { productName } = this.state.details;
      if (productName) await loadAnew(this, "estimatedPrice", getEstimatedPrice(productName, work.signal), work);
    }),
    countFee: latest((_, work) => load(this, "rangeFee", getRangeFee(work.signal), work)),

    nextStep: (_, { emit }) => emit(this.state.copyWith({ step: Math.min(3, this.state.step + 1) })),
    previousStep: (_, { emit }) => emit(this.state.copyWith({ step: Math.max(1, this.state.step - 1) })),

    addImageUpload: ({ index, file }, work) => this.#photos.add(index, file, work),
    removeImageUpload: ({ index }, work) => this.#photos.remove(index, work),
    setAccountIdentityImage: ({ file }, { emit }) =>
      emit(this.state.copyWith({ accountIdentityImage: file && pickedPhoto(file) })),

    save: droppable((_, work) => loadAnew(this, "saving", this.#save(work), work), oneAtATime),
    noteSaved: latest(async (_, { emit, signal }) => {
      const { productId } = this.state;
      if (productId === null) return;
      const savedProduct = await getProductDetail(productId, signal);
      emit(this.state.copyWith({ savedProduct }));
    }),
    uploadProduct: droppable(({ isDraft }, work) => this.#upload(isDraft, work), oneAtATime),
    uploadImages: droppable((_, work) => this.#upload(this.#sender.accepted?.isDraft ?? true, work), oneAtATime),
    resetAll: () => this.#keeper?.forget(),
    beginAnew: async (_, { emit }) => {
      await this.#keeper?.forget();
      const { rangeFee, saleTypeEnum } = this.state;
      emit(ConsignState({ rangeFee, saleTypeEnum }));
      await this.add(ConsignEvent.started());
    },
  });

  constructor(private readonly opening: Opening = {}) {
    super(ConsignState({ saleTypeEnum: opening.saleType ?? "regular" }));
    this.listen((previous, next) => this.#keep(previous, next));
    this.add(ConsignEvent.started());
    this.add(ConsignEvent.countFee());
  }

  /** Keeps the bloc alive during an upload, which finishes without the page. */
  override close() {
    this.#isLeft = isLoading(this.state.uploading);
    if (this.#isLeft) return;
    this.#keeper?.releaseForm();
    super.close();
    this.vouchers.close();
  }

  /** Stores the input after a change, once the form is loaded. */
  #keep(previous: ConsignState, next: ConsignState) {
    if (next.references.status !== "there" || previous.references.status !== "there") return;
    const stored = ["details", "imagePaths", "accountIdentityImage", "step", "savedProduct"] as const;
    if (stored.some((field) => next[field] !== previous[field])) this.#keeper?.keep(...this.#unfinished);
  }

  get #unfinished(): Parameters<UnfinishedProductKeeper["keep"]> {
    const { productId, productData, savedProduct, step, details, imagePaths, accountIdentityImage } = this.state;
    const { accepted, creating: creation, photosThere } = this.#sender;
    const texts = {
      productId,
      creation,
      isNew: !this.opening.productId && !accepted,
      step,
      details: this.#isSent ? null : details,
      stReview: productData?.stReview ?? "draft",
      savedProduct,
      photosThere: accepted && photosThere,
      photoSent: sentPhoto(imagePaths),
    };
    return [texts, { photos: imagePaths.map(unsentFile), identityPhoto: unsentFile(accountIdentityImage) }];
  }

  #keepNow = async () => this.#keeper?.keepNow(...this.#unfinished);

  get #gameGoods() {
    return this.state.details.selectedSubCategory?.id === gameAccountSubCategoryId ? "account" : "item";
  }

  #change(changes: Partial<ConsignDetails>, { emit }: Work<ConsignState>) {
    const { details, unsent } = this.state;
    emit(this.state.copyWith({ details: details.copyWith(changes), unsent: { ...unsent, ...changes } }));
  }
  /** True if the server has all details as the form shows them. */
  get #isSent() {
    return this.#sender.accepted !== null && equal(this.state.unsent, {});
  }

  async #open({ emit, signal }: Work<ConsignState>): Promise<ConsignReferences> {
    this.#keeper?.releaseForm();
    const { references, opened, sender, key } = await openProduct(this.opening.productId ?? null, signal);
    signal.throwIfAborted();
    this.#sender = sender;
    this.#keeper = new UnfinishedProductKeeper(key);
    const { productData, details } = opened;
    this.#knownStock = productData?.stock ?? 0;
    emit(this.state.copyWith({ ...opened, savedProduct: productData }));

    const { selectedSubCategory, selectedGameId, voucher } = details;
    if (!productData && !voucher && this.state.saleTypeEnum === "regular")
      this.vouchers.add(VoucherEvent.getVoucherAvailCheck());
    if (isGameProduct(selectedSubCategory)) this.add(ConsignEvent.getGameIds());
    if (selectedGameId !== null) this.add(ConsignEvent.getSalesTypeIds({ gameId: selectedGameId }));
    return references;
  }

  async #save(work: Work<ConsignState>): Promise<number> {
    const { productId } = this.state;
    if (productId !== null && this.#isSent) {
      work.emit(this.state.copyWith({ step: 2 }));
      return productId;
    }
    const session = sessionSignal();
    const id = await this.#send(async () => {
      const stock = await this.#stockToSave(session);
      const { productData, saleTypeEnum: saleType } = this.state;
      const details = this.state.details.copyWith({ stock });
      // after the seller has left the form, the state no longer changes, and its stock may be outdated
      work.emit(this.state.copyWith({ details }));
      const product = {
        fields: basicsFields(details, { product: productData, isSaved: productId !== null, saleType }),
        isGameProduct: isGameProduct(details.selectedSubCategory),
        identityPhoto: this.#unsentIdentity,
      };
      return this.#sender.save(product, session, this.#keepNow);
    }, work);
    this.#knownStock = Number(this.state.details.stock);
    work.emit(this.state.copyWith({ productId: id, step: 2 }));
    this.add(ConsignEvent.noteSaved());
    return id;
  }

  /**
   * Returns the product's current stock. The product may be on sale: the stock in the form could offer sold pieces again.
   * The stock in the form counts only if the seller has added pieces or has typed less than the current stock, or if the
   * current stock is unknown.
   */
  async #stockToSave(session: AbortSignal): Promise<string> {
    const { productId, details } = this.state;
    const typed = Number(details.stock);
    if (productId === null || !this.#sender.accepted || typed > this.#knownStock) return details.stock;
    const { stock } = await getProductDetail(productId, session);
    if (stock === null || (typed < this.#knownStock && typed <= stock)) return details.stock;
    this.#knownStock = stock;
    return String(stock);
  }

  get #unsentIdentity(): PickedFile | null {
    return asksForIdentity(this.state.details) ? unsentFile(this.state.accountIdentityImage) : null;
  }

  /**
   * Sends details, and the identity photo with them. If the product has been deleted, turns the form into a new product
   * with what this phone still has.
   */
  async #send<T>(request: () => Promise<T>, { emit }: Work<ConsignState>): Promise<T> {
    // without a response, it is unknown whether the server has the new details
    emit(this.state.copyWith({ savedProduct: null }));
    try {
      const result = await request();
      const { accountIdentityImage: photo } = this.state;
      if (photo && this.#unsentIdentity)
        emit(this.state.copyWith({ accountIdentityImage: { ...photo, isUploaded: true } }));
      return result;
    } catch (error) {
      if (!isGone(error)) throw error;
      this.#sender = new ProductSender();
      const { imagePaths, accountIdentityImage } = this.state;
      emit(
        this.state.copyWith({
          productId: null,
          productData: null,
          step: 1,
          imagePaths: imagePaths.map(stillOnPhone),
          accountIdentityImage: stillOnPhone(accountIdentityImage),
        }),
      );
      throw new UserFacingError("Produk ini sudah dihapus. Masih mau menjualnya? Simpan lagi ya.");
    }
  }

  #upload(isDraft: boolean, work: Work<ConsignState>) {
    const session = sessionSignal();
    const request = this.#complete(isDraft, work).catch((error) => {
      // after the session has ended, another member may be signed in
      if (this.#isLeft && !session.aborted) showFailure(error);
      throw error;
    });
    return submit(this, "uploading", request, work, () => {
      if (!this.#isLeft) return;
      this.close();
      // the seller may have opened a product list meanwhile: it reloads, and shows which product lacks photos
      announceNews({ about: "listing", id: this.state.productId });
    });
  }

  /** Sends the product's details first, then its photos. */
  async #complete(isDraft: boolean, work: Work<ConsignState>): Promise<Submission> {
    const { details } = this.state;
    const session = sessionSignal();
    const completion = {
      isDraft,
      fields: completingFields(details, isDraft),
      isGameProduct: isGameProduct(details.selectedSubCategory),
      identityPhoto: this.#unsentIdentity,
    };
    await this.#send(async () => {
      // if the app is closed before the response, the product may be under review while only this phone has its photos
      await this.#keepNow();
      await this.#sender.complete(completion, session);
    }, work);
    work.emit(this.state.copyWith({ unsent: {} }));
    // if the app is closed or the session ends from now on, only the photos are missing
    await this.#keepNow();
    return this.#sendPhotos(session, work);
  }

  /** Uploads the photos. The form is finished once the server has all of them. */
  async #sendPhotos(session: AbortSignal, work: Work<ConsignState>): Promise<Submission> {
    const missing = await this.#photos.upload(session, work);
    const isDraft = this.#sender.accepted?.isDraft ?? false;
    if (!missing) {
      await this.#keeper?.forget();
      return { isDraft };
    }
    work.emit(this.state.copyWith({ step: 2 }));
    const where = isDraft ? "Draft Produk" : "Status Pengajuan Produk";
    const wayOn = this.#isLeft ? ` Coba lagi dari ${where} ya.` : "";
    throw new UserFacingError(`${missing} foto ${this.state.details.productName} gagal di-upload.${wayOn}`);
  }
}
