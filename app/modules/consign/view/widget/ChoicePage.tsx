/*
 * Provides the common body of the pages that pick one option for the product form. The caller
 * supplies the differences as functions: where the options and the current choice are in the
 * form's state, and which events load or choose. The options are read live from the form, and a
 * tap sends the event and closes the page.
 */
import { useEffect } from "react";
import { type Loaded, waiting } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { LoadedView } from "@/ui/loading/LoadedView";
import type { ConsignBloc, ConsignState } from "../../consign.bloc";
import type { ConsignDetails } from "../../consignDetails";
import { formBeneath } from "../openFromForm";
import { PickerRow, PickerSkeleton } from "./PickerRow";

/**
 * Derived from `add`, so it follows the events that the bloc accepts.
 */
type Event = Parameters<ConsignBloc["add"]>[0];

/**
 * `load` is used only to retry: opening the page requests nothing by itself. If `all` is null, the
 * page shows the skeleton.
 */
interface ChoicePageProps {
  title: string;
  choicesOf: (state: ConsignState) => { all: Loaded<readonly Choice[]> | null; chosen: number | null };
  load: (details: ConsignDetails) => Event;
  choose: (id: number) => Event;
}
/**
 * An option without an id is listed, but a tap on it does nothing. A missing title appears as "-".
 */
interface Choice {
  readonly id: number | null;
  readonly title: string | null;
}

/** Lets the seller choose one option for the form. After a reload, the page no longer knows its form, and closes. */
export function ChoicePage({ title, ...choice }: ChoicePageProps) {
  const page = usePage();
  const form = formBeneath(page);
  // Closing changes the navigation, so it has to wait until after rendering; until then, only the
  // title bar is visible.
  useEffect(() => {
    if (!form) page.close();
  }, [form, page]);
  return (
    <>
      <AppTopBar title={title} />
      {form && <Choices form={form} {...choice} />}
    </>
  );
}

/**
 * Separate from `ChoicePage` because `useBloc` needs a form, and a hook may not be called
 * conditionally.
 */
function Choices({ form, choicesOf, load, choose }: Omit<ChoicePageProps, "title"> & { form: ConsignBloc }) {
  const page = usePage();
  const [{ all, chosen }] = useBloc(form, choicesOf);
  const finish = (id: number) => {
    form.add(choose(id));
    page.close();
  };
  return (
    <div className="flex min-h-0 flex-1 flex-col overflow-y-auto overscroll-contain pb-(--safe-bottom)">
      <LoadedView of={all ?? waiting} retry={() => form.add(load(form.state.details))} skeleton={<PickerSkeleton />}>
        {(choices) => (
          <ul>
            {choices.map(({ id, title }) => (
              <PickerRow
                key={id}
                label={title ?? "-"}
                selected={id === chosen}
                onPress={() => id !== null && finish(id)}
              />
            ))}
          </ul>
        )}
      </LoadedView>
    </div>
  );
}
