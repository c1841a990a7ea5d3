import { resolveOutcome } from "@/core/api";
import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { read } from "@/core/blocs";
import { existingItems, IdempotentSender } from "@/core/idempotentSender";
import { type Loaded, load, valueIn, waiting } from "@/core/loaded";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { sessionSignal } from "@/core/session";
import type { ProductModel } from "@/modules/product/product.model";
import { submit } from "@/ui/forms/submit";
import { OwnShowcasesBloc, OwnShowcasesEvent } from "./ownShowcases.bloc";
import { getOwnStore } from "./seller.bloc";
import type { StoreShowcaseModel } from "./showcase.model";
import {
  createShowcase,
  getProductList,
  getStoreShowcaseList,
  getWholeShowcase,
  type ShowcaseDetails,
  updateShowcase,
} from "./store.service";

export const ShowcaseFormEvent = events<{
  started: void;
  save: ShowcaseDetails;
  getProductList: void;
  getNextProducts: void;
}>("ShowcaseFormEvent");

export const ShowcaseFormState = record("ShowcaseFormState", {
  /** The showcase to edit; null for a new showcase. */
  selectedShowcase: value<Loaded<StoreShowcaseModel | null>>(waiting),
  /** The request that saves the showcase. Its value is a message for the seller. */
  saving: value<Loaded<string> | null>(null),
  /** The products that the seller can choose from. */
  listProduct: value<PagedList<ProductModel>>(noList),
});
export type ShowcaseFormState = RecordOf<typeof ShowcaseFormState>;

/** The form for a showcase. Each open form has its own bloc, so that a response closes only that form. */
export class ShowcaseFormBloc extends Bloc<EventOf<typeof ShowcaseFormEvent>, ShowcaseFormState> {
  /** Keeps the input when the session expires and the same member signs in again. */
  static override readonly lifetime = "member";

  readonly #products = pagedList(this, "listProduct", (page, _: true, signal) => getProductList(page, signal));

  protected readonly handlers = this.define({
    started: latest((_, work) => {
      const id = this.#showcaseId;
      return load(this, "selectedShowcase", id === null ? Promise.resolve(null) : getWhole(id, work.signal), work);
    }),
    save: droppable((details, work) =>
      submit(this, "saving", this.#save(details), work, () => read(OwnShowcasesBloc).add(OwnShowcasesEvent.renew())),
    ),
    getProductList: latest((_, work) => this.#products.load(true, work), { group: "products" }),
    getNextProducts: droppable((_, work) => this.#products.loadMore(work), { group: "products" }),
  });

  #showcaseId: number | null;
  readonly #creation = new IdempotentSender<{ id: number | null; message: string }>();
  /** True after a change without a response: it is unknown which details the server has. */
  #isInDoubt = false;

  constructor(showcaseId: number | null) {
    super(ShowcaseFormState());
    this.#showcaseId = showcaseId;
    this.add(ShowcaseFormEvent.started());
    this.add(ShowcaseFormEvent.getProductList());
  }

  async #save(details: ShowcaseDetails): Promise<string> {
    this.#showcaseId ??= (await this.#creation.findEarlier())?.id ?? null;
    if (this.#showcaseId === null) return this.#create(details);
    return this.#update(this.#showcaseId, await this.#overPresent(this.#showcaseId, details));
  }

  /**
   * Applies the seller's changes to the current showcase, which another phone may have changed meanwhile. After a change
   * without a response, the showcase gets exactly what the form shows.
   */
  async #overPresent(id: number, { name, image, productIds }: ShowcaseDetails): Promise<ShowcaseDetails> {
    const before = valueIn(this.state.selectedShowcase);
    if (!before || this.#isInDoubt) return { name, image, productIds };
    // stops if the session ends: otherwise, the change could be sent for the next member
    const now = await getWhole(id, sessionSignal());
    const wasThere = new Set(idsIn(before));
    const kept = idsIn(now).filter((product) => productIds.includes(product) || !wasThere.has(product));
    const added = productIds.filter((product) => !wasThere.has(product));
    return {
      name: name === before.name && now.name !== null ? now.name : name,
      image,
      productIds: [...new Set([...kept, ...added])],
    };
  }

  async #create(details: ShowcaseDetails): Promise<string> {
    // stops if the session ends: otherwise, the showcase could end up in the store of the next member
    const session = sessionSignal();
    const store = await getOwnStore();
    const getLatest = async (signal?: AbortSignal) => (await getStoreShowcaseList(store.id, 1, signal)).items;
    const before = (await existingItems(getLatest(session))).map(({ id }) => id);
    const findNew = async () => {
      const isNew = ({ id, name }: StoreShowcaseModel) => name?.trim() === details.name.trim() && !before.includes(id);
      const created = (await getLatest()).find(isNew);
      return created && { id: created.id, message: "Etalase berhasil ditambahkan." };
    };
    const create = async () => ({ id: null, message: await createShowcase(details) });
    return (await this.#creation.send(create, findNew)).message;
  }

  #update(id: number, details: ShowcaseDetails): Promise<string> {
    return resolveOutcome(updateShowcase(id, details), async () => {
      this.#isInDoubt = true;
      const { name, products } = await getWhole(id);
      const isSame = products.length === details.productIds.length && !details.image && name === details.name;
      return isSame && products.every((product) => details.productIds.includes(product.id))
        ? "Etalase berhasil disimpan."
        : undefined;
    });
  }
}

const idsIn = ({ products }: StoreShowcaseModel) => products.map(({ id }) => id);
const getWhole = async (id: number, signal?: AbortSignal) => getWholeShowcase(id, await getOwnStore(), signal);
