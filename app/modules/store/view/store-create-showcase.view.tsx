/*
 * Makes a `ShowcaseFormBloc` for the given id and hands the loaded showcase to the form. The form
 * copies the showcase into its own state on its first render, so it has to be mounted with the
 * loaded value and not before.
 */
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { LoadedView } from "@/ui/loading/LoadedView";
import { SellersOnly } from "../SellersOnly";
import { ShowcaseFormBloc, ShowcaseFormEvent } from "../showcaseForm.bloc";
import { ShowcaseForm } from "./widget/ShowcaseForm";

/** Edits the showcase with the given id, or creates a showcase if the id is null. */
export default function ShowcaseFormScreen({ showcase_id: showcaseId }: { showcase_id: number | null }) {
  const bloc = usePageBloc(() => new ShowcaseFormBloc(showcaseId));
  const [selectedShowcase] = useBloc(bloc, (state) => state.selectedShowcase);
  // The title depends on the id alone, so it is right even while the showcase is loading.
  return (
    <>
      <AppTopBar title={showcaseId === null ? "Tambah Etalase" : "Edit Etalase"} />
      <SellersOnly>
        <LoadedView of={selectedShowcase} retry={() => bloc.add(ShowcaseFormEvent.started())}>
          {(showcase) => <ShowcaseForm bloc={bloc} showcase={showcase} />}
        </LoadedView>
      </SellersOnly>
    </>
  );
}
