import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { type RecordOf, record, value } from "@/core/record";
import type { CategoryProductModel, SubCategoryProductModel } from "./category.model";
import { getProductCategories, getSubProductCategories } from "./category.service";

export const CategoriesProductEvent = events<{
  started: void;
  getChildCategories: { id: number };
}>("CategoriesProductEvent");

export const CategoriesProductState = record("CategoriesProductState", {
  isLoadingParentCategory: value(false),
  parentCategories: value<readonly CategoryProductModel[]>([]),
  /** By the id of their parent. */
  childCategories: value<Readonly<Record<number, ChildCategories>>>({}),
});
export type CategoriesProductState = RecordOf<typeof CategoriesProductState>;

export interface ChildCategories {
  readonly isLoading: boolean;
  readonly items: readonly SubCategoryProductModel[];
}
const none: ChildCategories = { isLoading: false, items: [] };

/** All product categories: the parents at once, the children of each when somebody looks. */
export class CategoriesProductBloc extends Bloc<EventOf<typeof CategoriesProductEvent>, CategoriesProductState> {
  static override readonly lifetime = "app";

  protected readonly handlers = this.define({
    started: latest(async (_, { emit, signal }) => {
      emit(this.state.copyWith({ isLoadingParentCategory: true }));
      // those that were looked at are renewed too
      for (const id of Object.keys(this.state.childCategories))
        this.add(CategoriesProductEvent.getChildCategories({ id: Number(id) }));
      try {
        const parentCategories = await getProductCategories(signal);
        emit(this.state.copyWith({ parentCategories }));
      } finally {
        emit(this.state.copyWith({ isLoadingParentCategory: false }));
      }
    }),

    getChildCategories: droppable(
      async ({ id }, { emit, signal }) => {
        const change = (changes: Partial<ChildCategories>) => {
          const { childCategories } = this.state;
          const children = { ...none, ...childCategories[id], ...changes };
          emit(this.state.copyWith({ childCategories: { ...childCategories, [id]: children } }));
        };
        change({ isLoading: true });
        try {
          change({ items: await getSubProductCategories(id, signal) });
        } finally {
          change({ isLoading: false });
        }
      },
      { by: ({ id }) => id },
    ),
  });

  constructor() {
    super(CategoriesProductState());
    this.add(CategoriesProductEvent.started());
  }
}
