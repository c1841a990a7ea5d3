/*
 * Lets the seller pick a category and then a sub-category in one sheet. Both lists lie side by
 * side on a track twice as wide as the sheet, and `isInside` moves the track by half its width. A
 * tap on a category tells the form, whose `subCategories` then fill the second list; a tap on a
 * sub-category completes the choice and closes the sheet. One search text serves both lists.
 */
import CloseIcon from "icon:x";
import { type ReactNode, useState } from "react";
import { waiting } from "@/core/loaded";
import { pushSheet } from "@/core/navigator";
import { useBack, usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { tapArea } from "@/ui/buttons/tapArea";
import { hideKeyboard } from "@/ui/fields/keyboard";
import { SearchField } from "@/ui/fields/SearchField";
import { LoadedView } from "@/ui/loading/LoadedView";
import { searchCategory } from "../../categorySearch";
import { type ConsignBloc, ConsignEvent } from "../../consign.bloc";
import type { CategoryModel, SubCategoryModel } from "../../consign.model";
import { CategoryRow, SubCategoryRow } from "./CategoryRows";
import { PickerSkeleton } from "./PickerRow";

/**
 * The sheet gets the form directly through the closure, so it doesn't need the lookup that pages
 * opened with `openFromForm` use.
 */
export const openCategoryPicker = (form: ConsignBloc) =>
  pushSheet("category", () => <CategoryPickerPage form={form} />, "Pilih Kategori");

/** Shows the categories, and after a tap on a category its sub-categories. "Back" returns to the categories. */
function CategoryPickerPage({ form }: { form: ConsignBloc }) {
  const page = usePage();
  // `subCategories` may be null, which the second list shows as still loading.
  const [{ references, subCategories, details }] = useBloc(form);
  const [search, setSearch] = useState("");
  // Kept apart from `isInside`: after "Back" the category remains set, so the second list keeps
  // its title and rows while it slides out of view.
  const [category, setCategory] = useState<CategoryModel | null>(null);
  const [isInside, setInside] = useState(false);
  // `isInside` is still the value of this rendering, despite the call before it. From the
  // sub-categories, it returns true and the sheet stays; from the categories, it returns false and
  // "Back" closes the sheet.
  const goBack = () => {
    setInside(false);
    return isInside;
  };
  useBack(goBack);

  // Also serves as the retry of the second list, since sending the category again is what requests
  // its sub-categories.
  const open = (chosen: CategoryModel) => {
    hideKeyboard();
    // The form learns of the category at once, not only when a sub-category follows. A seller who
    // closes the sheet in between has therefore already changed the form.
    form.add(ConsignEvent.onCategorySelected({ category: chosen }));
    setCategory(chosen);
    // Without this, the text that found the category would also filter its sub-categories and
    // could hide them all.
    setSearch("");
    setInside(true);
  };
  const choose = (subCategory: SubCategoryModel) => {
    form.add(ConsignEvent.onSubCategorySelected({ subCategory }));
    page.close();
  };
  return (
    // `overflow-clip` also prevents scrolling: otherwise, the focus would push the lists aside while they still slide
    <div className="flex size-full moves-up flex-col overflow-clip bg-white">
      <AppTopBar
        title="Pilih Kategori"
        showBack={isInside}
        onBack={goBack}
        actions={
          <button type="button" aria-label="Tutup" onClick={() => page.close()} className={tapArea}>
            <CloseIcon className="size-18" />
          </button>
        }
      />
      <div className="px-16 pb-12">
        <SearchField value={search} hint="Cari kategori barang" look="simple" onChange={setSearch} />
      </div>
      <div
        className="flex min-h-0 w-[200%] flex-1 transition-transform duration-200"
        style={{ transform: isInside ? "translateX(-50%)" : undefined }}
      >
        <List title="Kategori" isShown={!isInside}>
          <LoadedView of={references} retry={() => form.add(ConsignEvent.started())} skeleton={<PickerSkeleton />}>
            {({ categories }) => (
              <ul>
                {searchCategory(categories, search).map((each) => (
                  <CategoryRow key={each.id} category={each} onPress={() => open(each)} />
                ))}
              </ul>
            )}
          </LoadedView>
        </List>
        <List title={category?.name ?? "Kategori"} isShown={isInside}>
          {category && (
            <LoadedView of={subCategories ?? waiting} retry={() => open(category)} skeleton={<PickerSkeleton />}>
              {(all) => (
                <ul>
                  {searchCategory(all, search).map((each) => (
                    <SubCategoryRow
                      key={each.id}
                      category={each}
                      isSelected={each.id === details.selectedSubCategory?.id}
                      onPress={() => choose(each)}
                    />
                  ))}
                </ul>
              )}
            </LoadedView>
          )}
        </List>
      </div>
    </div>
  );
}

interface ListProps {
  title: string;
  isShown: boolean;
  children: ReactNode;
}
/**
 * Both lists stay mounted, so the one out of view must be inert: otherwise, the keyboard focus or
 * a screen reader could reach its rows. Half the width of the double track equals the full width
 * of the sheet.
 */
const List = ({ title, isShown, children }: ListProps) => (
  <section
    data-step
    inert={!isShown}
    aria-label={title}
    className="flex h-full w-1/2 flex-col overflow-y-auto overscroll-contain pb-(--safe-bottom)"
  >
    <h2 className="border-line border-b px-16 pt-8 pb-12 font-semibold text-14">{title}</h2>
    {children}
  </section>
);
