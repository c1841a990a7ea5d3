/*
 * Shows the opening hours of the store, one row for each day, and saves them as a whole week. A
 * tap on a time opens `chooseHours`, whose result replaces that one day in the form's state. The
 * button and the question about unsaved changes share one `save`, which sends the known week with
 * the edited one. After success the form is settled first and then loads the store again.
 */
import ClockIcon from "icon:clock";
import { useCorrection } from "@/core/correction";
import { isLoading } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import type { OperationalTime, StoreSellerModel } from "@/modules/product/store.model";
import { dayNameLabel } from "@/modules/store/storeHours";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { FormFields } from "@/ui/forms/FormFields";
import { useAskToSave } from "@/ui/forms/useAskToSave";
import { useFormResult } from "@/ui/forms/useFormResult";
import { showSnackBar } from "@/ui/popups/snackBar";
import { StoreFormBloc, StoreFormEvent } from "../storeForm.bloc";
import { boxesOf, correctedWeek, isSameWeek, weekOf } from "../storeWeek";
import { chooseHours } from "./widget/chooseHours";
import { OwnStore } from "./widget/OwnStore";

export default function StoreHoursPage() {
  return (
    <>
      <AppTopBar title="Jam Operasional" />
      <OwnStore>{(store, renew) => <StoreHoursForm store={store} renew={renew} />}</OwnStore>
    </>
  );
}

function StoreHoursForm({ store, renew }: { store: StoreSellerModel; renew: () => void }) {
  const [saving, bloc] = useBloc(
    usePageBloc(() => new StoreFormBloc(store)),
    (state) => state.saving,
  );
  // `days` is the week on screen and `known` is the one it is compared with. Both go to the bloc
  // on saving.
  const [days, setDays, known, settle] = useCorrection(store, weekOf, correctedWeek);
  useFormResult(saving, (message) => {
    showSnackBar(message, { kind: "success" });
    settle();
    renew(); // another phone may have changed the other days
  });
  // The comparison is with the content of the known week, so changing a time and then setting it
  // back counts as no change.
  const hasChanged = !isSameWeek(days, known);
  const save = () => bloc.add(StoreFormEvent.saveOperationalHours({ known, formValues: days }));
  // Saving from this question takes the same path as the button, including the success handler
  // above.
  useAskToSave({ question: "Simpan perubahan jam tokomu?", hasChanged, save, saving });
  // `with` copies the week and replaces one entry: a change at index 2 gives a new array in which
  // only the third day differs. Starting from `last` and not from `days` matters because the
  // chooser answers later, when the `days` of this render may be out of date.
  return (
    <>
      <FormFields saving={saving} className="min-h-0 flex-1 overflow-y-auto overscroll-contain">
        <ul className="flex flex-col gap-16 p-16">
          {days.map((day, index) => (
            <DayRow key={day.day} day={day} onChange={(changed) => setDays((last) => last.with(index, changed))} />
          ))}
        </ul>
      </FormFields>
      <BottomActionBar>
        <Button label="Simpan" loading={isLoading(saving)} onPress={save} />
      </BottomActionBar>
    </>
  );
}

/**
 * Both boxes pass the whole day to `chooseHours` and differ only in the field they name.
 * `onChange` therefore receives a complete day, not a single time.
 */
function DayRow({ day, onChange }: { day: OperationalTime; onChange: (day: OperationalTime) => void }) {
  const name = dayNameLabel(day.day ?? "");
  const [opens, closes] = boxesOf(day);
  return (
    <li className="flex flex-col gap-8">
      <h2 className="font-medium text-14">{name}</h2>
      <div className="flex items-center gap-12">
        <TimeBox label={`${name} buka`} text={opens} onPress={() => chooseHours(day, "startTime", onChange)} />
        <span className="text-12 text-grey">s/d</span>
        <TimeBox label={`${name} tutup`} text={closes} onPress={() => chooseHours(day, "endTime", onChange)} />
      </div>
    </li>
  );
}

/**
 * An `aria-label` replaces the content of a button for screen readers, so the time has to be part
 * of it: "Senin buka" with the text "-" is read as "Senin buka: -". Exactly this "-" also gives
 * the box its other background.
 */
function TimeBox({ label, text, onPress }: { label: string; text: string; onPress: () => void }) {
  return (
    <button
      type="button"
      aria-label={`${label}: ${text}`}
      onClick={onPress}
      className={`flex h-40 flex-1 items-center justify-between rounded-4 border border-line px-12 text-12 ${text === "-" ? "bg-surface" : ""}`}
    >
      {text}
      <ClockIcon className="size-16 text-grey" />
    </button>
  );
}
