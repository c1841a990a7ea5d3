import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { follow, type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { CategoryProductModel, SubCategoryProductModel } from "./category.model";
import { getProductCategories, getSubProductCategories } from "./category.service";

export const CategoriesProductEvent = events<{
  started: void;
  getChildCategories: { id: number };
}>("CategoriesProductEvent");

export const CategoriesProductState = record("CategoriesProductState", {
  parentCategories: value<Loaded<readonly CategoryProductModel[]>>(waiting),
  /** The child categories, by the id of their parent. */
  childCategories: value<Readonly<Record<number, Loaded<readonly SubCategoryProductModel[]>>>>({}),
});
export type CategoriesProductState = RecordOf<typeof CategoriesProductState>;

/** All product categories. The parents are loaded at once, the children of a parent when the user opens it. */
export class CategoriesProductBloc extends Bloc<EventOf<typeof CategoriesProductEvent>, CategoriesProductState> {
  static override readonly lifetime = "app";

  protected readonly handlers = this.define({
    started: latest((_, work) => {
      // children that were requested before are requested again, too
      for (const id of Object.keys(this.state.childCategories))
        this.add(CategoriesProductEvent.getChildCategories({ id: Number(id) }));
      return load(this, "parentCategories", getProductCategories(work.signal), work);
    }),
    getChildCategories: droppable(
      ({ id }, { emit, signal }) =>
        follow(getSubProductCategories(id, signal), {
          get: () => this.state.childCategories[id],
          set: (children) =>
            emit(this.state.copyWith({ childCategories: { ...this.state.childCategories, [id]: children } })),
        }),
      { by: ({ id }) => id },
    ),
  });

  constructor() {
    super(CategoriesProductState());
    this.add(CategoriesProductEvent.started());
  }
}
