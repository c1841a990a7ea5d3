import { isGone, orFindOut, UnknownOutcomeError, UserFacingError } from "@/core/api";
import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { nowDateTime } from "@/core/clock";
import { equal } from "@/core/equal";
import { type Failed, failed, failureOf, isLoading, type Loaded, load, submit, valueIn, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { type PickedFile, releaseFile } from "@/platform/files";
import { NetworkError } from "@/platform/http";
import { showFailure } from "@/ui/showFailure";
import { showSnackBar } from "@/ui/snackBar";
import type { ProductModel } from "../product/product.model";
import { getProductDetail } from "../productConsign/productConsign.service";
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
  findDraft,
  getEstimatedPrice,
  getGames,
  getRangeFee,
  getSalesTypes,
  getSubCategories,
  saveAccountItem,
  saveProduct,
  submitForReview,
  uploadImage,
} from "./consign.service";
import { basicsFields, ConsignDetails, completingFields, inSubCategory } from "./consignDetails";
import { type ConsignFee, certainFee, countFee } from "./consignFee";
import {
  type ConsignImage,
  canRemove,
  emptySlots,
  type PhotoSlots,
  pickedPhoto,
  stillOnPhone,
  unsentFile,
  unsentPhotos,
  withPhoto,
} from "./consignPhotos";
import { openProduct } from "./openedProduct";
import { UnfinishedProductKeeper } from "./unfinishedProduct";
import { VoucherBloc, VoucherEvent } from "./voucher.bloc";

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
  /** The seller gives the form up. However else it ends, the next one goes on with what he has entered. */
  resetAll: void;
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
  /** With what it was sent last, whatever became of that. */
  #sent: { readonly fields: Readonly<Record<string, string>>; readonly identityPhoto: PickedFile | null } | null = null;
  #photosOnServer = 0;
  readonly #openedAt = nowDateTime();
  readonly #keeper = new UnfinishedProductKeeper();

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
      const { details, productData } = this.state;
      const ownType = productData?.gameId === gameId ? productData.salesTypeId : null;
      if (gameId !== details.selectedGameId)
        this.#change({ selectedGameId: gameId, selectedSalesTypeId: ownType }, work);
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
      if (photo.file) releaseFile(photo.file);
      if (photo.id === null) return;
      try {
        await deleteImage(photo.id);
      } catch (error) {
        if (!isGone(error)) {
          if (!this.state.imagePaths[index]) emit(this.#withPhoto(index, photo));
          showFailure(error);
          throw error;
        }
      }
      this.#photosOnServer--;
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
    resetAll: () => this.#keeper.forget(),
  });

  constructor(private readonly opening: Opening = {}) {
    super(ConsignState({ saleTypeEnum: opening.saleType ?? "regular" }));
    this.listen((previous, next) => this.#keep(previous, next));
    this.add(ConsignEvent.started());
    this.add(ConsignEvent.countFee());
  }

  override close() {
    if (isLoading(this.state.uploading)) this.#keeper.letGo();
    super.close();
    this.vouchers.close();
  }

  /** What was there when the form opened is not worth keeping. */
  #keep(previous: ConsignState, next: ConsignState) {
    if (next.references.status !== "there" || previous.references.status !== "there") return;
    const { step, details, imagePaths, accountIdentityImage } = next;
    const hasChanged =
      details !== previous.details ||
      imagePaths !== previous.imagePaths ||
      accountIdentityImage !== previous.accountIdentityImage ||
      step !== previous.step;
    if (hasChanged) this.#keepWith(imagePaths.map(unsentFile));
  }

  #keepWith(photos: readonly (PickedFile | null)[]) {
    const { productId, step, details, accountIdentityImage } = this.state;
    this.#keeper.keep({ productId, step, details, photos, identityPhoto: unsentFile(accountIdentityImage) });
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
    const { references, opened, isUnfinished } = await openProduct(this.opening.productId ?? null, signal);
    emit(this.state.copyWith(opened));
    if (isUnfinished) showSnackBar("Lanjutkan produk yang tadi belum selesai kamu isi ya.");
    this.#photosOnServer = this.state.productData?.images?.length ?? 0;

    const { productData, saleTypeEnum } = this.state;
    const { selectedSubCategory, selectedGameId, voucher } = this.state.details;
    if (!productData && !voucher && saleTypeEnum === "regular") this.vouchers.add(VoucherEvent.getVoucherAvailCheck());
    if (isGameProduct(selectedSubCategory)) this.add(ConsignEvent.getGameIds());
    if (selectedGameId !== null) this.add(ConsignEvent.getSalesTypeIds({ gameId: selectedGameId }));
    return references;
  }

  async #save(work: Work<ConsignState>): Promise<number> {
    const { details, saving, productData, saleTypeEnum: saleType, accountIdentityImage } = this.state;
    const productId = this.state.productId ?? (isUnsure(saving) ? await findOut(this.#findCreated()) : null);
    const isGames = isGameProduct(details.selectedSubCategory);
    const request = saveProduct({
      fields: basicsFields(details, { product: productData, isSaved: productId !== null, saleType }),
      productId,
      isGameProduct: isGames,
      identityPhoto: unsentFile(accountIdentityImage),
    });
    const id = await (productId === null
      ? orFindOut(request, async () => (await this.#findCreated()) ?? undefined)
      : this.#unlessDeleted(request, work));
    // the ticks of a new product hold for one saving
    const ticks = productData ? {} : { isWoodPackage: false, isInsurance: false, isUnsetPrice: false };
    work.emit(this.state.copyWith({ productId: id, step: 2, details: this.state.details.copyWith(ticks) }));
    if (isGames) this.#identityHasArrived(work);
    return id;
  }

  /** A draft of this form whose creation got no answer. */
  async #findCreated(): Promise<number | null> {
    return findDraft(this.state.details.productName, this.#openedAt);
  }

  #identityHasArrived({ emit }: Work<ConsignState>) {
    const { accountIdentityImage: photo } = this.state;
    if (photo) emit(this.state.copyWith({ accountIdentityImage: { ...photo, isUploaded: true } }));
  }

  /** Another device may have deleted the product. All that the phone still has can be saved as a new one. */
  async #unlessDeleted<T>(request: Promise<T>, { emit }: Work<ConsignState>): Promise<T> {
    try {
      return await request;
    } catch (error) {
      if (!isGone(error)) throw error;
      this.#photosOnServer = 0;
      this.#accepted = null;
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

  /** The server takes the product first, then its photos. */
  async #complete(isDraft: boolean, work: Work<ConsignState>): Promise<Submission> {
    const { productId, productData, details, accountIdentityImage, uploading } = this.state;
    if (productId === null) throw new Error("The product has not been saved yet");
    const fields = completingFields(details, isDraft);
    const identityPhoto = unsentFile(accountIdentityImage);
    if (identityPhoto || !equal(fields, this.#accepted?.fields)) {
      const send = () =>
        isGameProduct(details.selectedSubCategory)
          ? saveAccountItem({ fields, productId, identityPhoto })
          : submitForReview(productId, fields);
      const wasHandedIn = productData?.stReview === "request";
      const hasArrived = async () => {
        if (!isDraft && !wasHandedIn) return (await getProductDetail(productId)).stReview === "request" || undefined;
      };
      const isSameAgain = isUnsure(uploading) && equal(this.#sent, { fields, identityPhoto });
      this.#sent = { fields, identityPhoto };
      const confirmation = async () =>
        (isSameAgain && (await findOut(hasArrived()))) || orFindOut<unknown>(send(), hasArrived);
      await this.#unlessDeleted(confirmation(), work);
      this.#accepted = { isDraft, fields };
      this.#identityHasArrived(work);
    }
    return this.#sendPhotos(unsentPhotos(this.state.imagePaths), work);
  }

  /** One by one, so that each can fail for itself. They go on their way even when the seller leaves the form. */
  async #sendPhotos(places: readonly number[], work: Work<ConsignState>): Promise<Submission> {
    const { productId, details } = this.state;
    if (productId === null || !this.#accepted) throw new Error("The product has not been handed in yet");
    const arrived = new Set<number>();
    for (const place of places) {
      const failure = await this.#sendPhoto(productId, place, work);
      if (!failure) arrived.add(place);
      else if (isCutOff(failure)) break;
    }
    const missing = unsentPhotos(this.state.imagePaths).filter((place) => !arrived.has(place)).length;
    if (!missing) {
      this.#keeper.forget();
      return { isDraft: this.#accepted.isDraft };
    }
    const failure = new UserFacingError(
      `${missing} foto ${details.productName} gagal di-upload. Coba lagi dari Upload Produk ya.`,
    );
    if (work.signal.aborted) {
      this.#keepWith(this.state.imagePaths.map((photo, place) => (arrived.has(place) ? null : unsentFile(photo))));
      showFailure(failure);
    } else work.emit(this.state.copyWith({ step: 2 }));
    throw failure;
  }

  /** Gives the reason when the photo did not arrive. */
  async #sendPhoto(productId: number, place: number, { emit }: Work<ConsignState>): Promise<Failed | null> {
    const photo = this.state.imagePaths[place];
    const file = photo && unsentFile(photo);
    if (!file) return null;
    const show = (changes: Partial<ConsignImage>) => emit(this.#withPhoto(place, { ...photo, ...changes }));
    show({ upload: waiting });
    try {
      const hasArrived = async () => {
        const { images } = await getProductDetail(productId);
        return (images?.length ?? 0) > this.#photosOnServer || undefined;
      };
      if (!(isUnsure(photo.upload) && (await findOut(hasArrived()))))
        await orFindOut<unknown>(uploadImage(productId, file), hasArrived);
      this.#photosOnServer++;
      show({ upload: null, isUploaded: true });
      return null;
    } catch (reason) {
      const upload = failed(reason);
      show({ upload });
      return upload;
    }
  }
}

/** Nobody knows whether the last try got through: it is looked for before there is another one. */
const isUnsure = (last: Loaded<unknown> | null) => failureOf(last)?.reason instanceof UnknownOutcomeError;

/** While that can't be told either, nobody knows it still. */
async function findOut<T>(question: Promise<T>): Promise<T> {
  try {
    return await question;
  } catch (error) {
    throw isGone(error) ? error : new UnknownOutcomeError();
  }
}

/** Without a connection the other photos would only keep the seller waiting. */
const isCutOff = ({ reason }: Failed) => reason instanceof NetworkError || reason instanceof UnknownOutcomeError;

/** Follows each digit of the price. Nothing before the bands are there, and for a price that none of them holds. */
export function feeOf(state: ConsignState): ConsignFee | null {
  const fees = valueIn(state.rangeFee);
  return fees ? countFee({ ...feeQuestionOf(state), fees }) : null;
}

/** What the seller agrees to, after `countFee` has ended. A failure says why nobody can tell. */
export function confirmedFeeOf(state: ConsignState): ConsignFee {
  const failure = failureOf(state.rangeFee);
  if (failure) throw failure.reason;
  return certainFee({ ...feeQuestionOf(state), fees: valueIn(state.rangeFee) ?? [] });
}

/** All that decides the fee, apart from the bands. */
export const feeQuestionOf = ({ details, productData, saleTypeEnum }: ConsignState) => ({
  price: details.price,
  subCategory: details.selectedSubCategory,
  voucher: details.voucher,
  product: productData,
  saleType: saleTypeEnum,
});
