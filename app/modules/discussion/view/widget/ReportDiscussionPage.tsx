/*
 * Lets a member pick a category for a report and send it. The bloc, tied to the page, loads the
 * categories and sends the report, while the chosen category and the typed reason are local state
 * of the page. Pressing the button runs the form check first, and only a report that passes it
 * reaches the bloc as an event. One category, `otherReason`, also asks for a text, and only for
 * this category is the text checked.
 */
import { useState } from "react";
import { isLoading } from "@/core/loaded";
import { pushSheet } from "@/core/navigator";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { DividerLine } from "@/ui/content/DividerLine";
import { RadioRow } from "@/ui/fields/RadioRow";
import { TextField } from "@/ui/fields/TextField";
import { containsEmoji } from "@/ui/format/texts";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { useFormResult } from "@/ui/forms/useFormResult";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { pageBody } from "@/ui/pages/pageBody";
import type { ReportCategoryModel } from "../../discussion.model";
import { otherReason } from "../../discussion.service";
import { ReportBloc, ReportEvent } from "../../report.bloc";

/** Asks for the reason, and reports a question. Resolves to the server's message once the report has been sent. */
export const openReportDiscussion = (discussionId: number) =>
  pushSheet<string>("report-discussion", () => <ReportDiscussionPage reportableId={discussionId} />, "Laporkan");

function ReportDiscussionPage({ reportableId }: { reportableId: number }) {
  // The bloc is created for this one `reportableId`, so the event that sends the report doesn't
  // need to name the discussion.
  const [{ reportCategories, sending }, bloc] = useBloc(usePageBloc(() => new ReportBloc(reportableId)));
  useFormResult(sending);
  // Holds the whole model because the event needs it. Rows are compared by id, so the mark stays
  // even if the categories are loaded again as new objects.
  const [selected, setSelected] = useState<ReportCategoryModel | null>(null);
  // Kept here and not in the field, which exists only while `otherReason` is selected. The text is
  // therefore still there when the member switches to another category and back.
  const [reason, setReason] = useState("");
  // False as long as nothing is selected.
  const isOther = selected?.id === otherReason;
  // For the other categories there is no problem to report, so an unsuitable text left over from
  // `otherReason` can't block them.
  const { form, errors, isReady } = useFormCheck({ reason: isOther ? problemOf(reason) : undefined });
  const send = () => {
    // The first test also narrows `selected` to a model. `isReady` is asked at the time of
    // pressing, because the button is enabled by a weaker test than `problemOf`.
    if (selected && isReady()) bloc.add(ReportEvent.sendReport({ reportCategoryModel: selected, reason }));
  };
  return (
    <div className="flex size-full moves-up flex-col bg-white">
      <AppTopBar title="Laporkan" />
      <FormFields saving={sending} ref={form} className={`${pageBody} p-16`}>
        <p className="pb-8 font-medium text-14 leading-135">
          Bantu Kami memahami apa yang terjadi. Mengapa Anda melaporkan diskusi ini?
        </p>
        <LoadedView
          of={reportCategories}
          retry={() => bloc.add(ReportEvent.getReportCategory())}
          skeleton={<Skeleton preset="cardList" count={4} cardHeight={32} padded={false} />}
        >
          {(categories) =>
            categories.map((category, index) => (
              <div key={category.id}>
                {index > 0 && <DividerLine />}
                <RadioRow
                  label={category.name}
                  mark="none"
                  selected={category.id === selected?.id}
                  onPress={() => setSelected(category)}
                >
                  {isOther && category.id === otherReason && (
                    <TextField
                      look="underlined"
                      label="Alasan Lainnya"
                      value={reason}
                      onChange={setReason}
                      errorText={errors.reason}
                      maxLines={3}
                    />
                  )}
                </RadioRow>
              </div>
            ))
          }
        </LoadedView>
      </FormFields>
      <BottomActionBar liftAboveKeyboard>
        <Button
          label="Kirim"
          enabled={selected !== null && (!isOther || reason !== "")}
          loading={isLoading(sending)}
          onPress={send}
        />
      </BottomActionBar>
    </div>
  );
}

/**
 * Returns the error text, or `undefined` if the reason is acceptable. Blanks alone count as empty:
 * "  " enables the button, since it differs from "", but pressing it then gives "Alasan masih
 * kosong".
 */
function problemOf(reason: string): string | undefined {
  if (!reason.trim()) return "Alasan masih kosong";
  return containsEmoji(reason) ? "Alasan tidak boleh mengandung emoji" : undefined;
}
