/*
 * Collects a reason with two sheets: the first holds a read-only field and the footer buttons, and
 * a tap on the field opens the second with the list. Both use one `ReasonBloc`, which the first
 * sheet creates. The picked reason comes back through the picker's promise into local state, and a
 * custom reason also needs typed text that passes `otherReasonProblem`. The result goes to
 * `button.onPress`; the sheet does not close itself then, so that is up to the caller.
 */
import DownIcon from "icon:caret-down";
import { useState } from "react";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { ButtonPair } from "@/ui/buttons/Button";
import { TextField } from "@/ui/fields/TextField";
import { LoadedView } from "@/ui/loading/LoadedView";
import { useCloseOnUnmount } from "@/ui/pages/useCloseOnUnmount";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { otherReasonProblem } from "./otherReason";
import { ReasonBloc, ReasonEvent } from "./reason.bloc";
import type { GivenReason, ReasonDeletionModel } from "./reason.model";
import type { DeclineReasonType } from "./reason.service";

interface ReasonSheetProps {
  title: string;
  reasonType: DeclineReasonType;
  hint?: string;
  pickerTitle?: string;
  /**
   * The caller owns `loading`, which makes the fields inert while it is true.
   */
  button: { label: string; loading: boolean; onPress: (given: GivenReason) => void };
}

/** Asks for a reason before something is cancelled or declined. */
export function ReasonSheet({
  title,
  reasonType,
  hint = "Pilih Alasan",
  pickerTitle = "Pilih Alasan",
  button,
}: ReasonSheetProps) {
  const page = usePage();
  // Created here and not in the picker, so the list begins to load before the picker opens, and a
  // reopened picker finds the same state.
  const bloc = usePageBloc(() => new ReasonBloc(reasonType));
  const [reason, setReason] = useState<ReasonDeletionModel | null>(null);
  /** Undefined until the user types, so that the empty field shows no error yet. */
  const [typed, setTyped] = useState<string>();
  const customReason = typed ?? "";
  // An empty custom reason has a problem from the start: it disables the button even while the
  // field shows no error.
  const problem = reason?.isCustom ? otherReasonProblem(customReason) : undefined;

  const ask = useCloseOnUnmount();
  const choose = async () => {
    const picker = showBottomSheetView<ReasonDeletionModel>(
      (close) => <ReasonPicker bloc={bloc} title={pickerTitle} onChosen={close} />,
      { maxHeight: "75%" },
    );
    const chosen = await ask(picker);
    // The picker may end without a choice, and the earlier reason then stays. The typed text is
    // not cleared either, so it reappears if the user returns to a custom reason.
    if (chosen) setReason(chosen);
  };
  return (
    <SheetFrame
      title={title}
      footer={
        <ButtonPair
          left={{ label: "Batal", onPress: () => page.back() }}
          right={{
            ...button,
            enabled: reason !== null && !problem,
            // Must stand after `...button`, because it replaces the `onPress` from the spread with
            // one that passes the collected values.
            onPress: () => reason && button.onPress({ reason, customReason }),
          }}
        />
      }
    >
      <div inert={button.loading} className="flex flex-col gap-16 pb-8">
        <TextField
          label="Alasan"
          value={reason?.name ?? ""}
          hint={hint}
          readOnly
          onPress={choose}
          suffix={<DownIcon className="size-16" />}
        />
        {reason?.isCustom && (
          <TextField
            label="Alasan Lainnya"
            hint="Minimal 15 Karakter"
            value={customReason}
            onChange={setTyped}
            errorText={typed === undefined ? undefined : problem}
            maxLines={3}
          />
        )}
      </div>
    </SheetFrame>
  );
}

interface ReasonPickerProps {
  bloc: ReasonBloc;
  title: string;
  /**
   * The sheet passes the picker's `close` here, so a call both delivers the reason and ends the
   * picker.
   */
  onChosen: (reason: ReasonDeletionModel) => void;
}

function ReasonPicker({ bloc, title, onChosen }: ReasonPickerProps) {
  // The bloc comes from the sheet below, so a retry here also reloads the list for later openings.
  const [reasons] = useBloc(bloc, (state) => state.dataReason);
  return (
    <SheetFrame title={title}>
      <LoadedView of={reasons} retry={() => bloc.add(ReasonEvent.getListReasonDecline())} failure="section">
        {(all) => (
          <ul className="divide-y divide-line pb-8">
            {all.map((reason) => (
              <li key={reason.id}>
                <button
                  type="button"
                  onClick={() => onChosen(reason)}
                  className="w-full py-14 text-left text-12 leading-135 active:bg-surface"
                >
                  {reason.name}
                </button>
              </li>
            ))}
          </ul>
        )}
      </LoadedView>
    </SheetFrame>
  );
}
