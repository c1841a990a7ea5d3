/*
 * Leads from a sheet with one option to the report page, and calls back only after a report was
 * sent.
 */
import InfoIcon from "icon:info";
import { OptionRow } from "@/ui/content/OptionRow";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import type { DiscussionModel } from "../../discussion.model";
import { openReportDiscussion } from "./ReportDiscussionPage";

/** Offers to report a question. */
export async function showReportDiscussionAction({ id }: DiscussionModel, onReported: () => void) {
  const wantsToReport = await showBottomSheetView<boolean>((close) => (
    <SheetFrame>
      <OptionRow label="Laporkan Diskusi" icon={InfoIcon} onPress={() => close(true)} />
    </SheetFrame>
  ));
  // `undefined` means that the page was left without a report. The comparison is explicit so that
  // even an empty server message counts as sent.
  if (wantsToReport && id !== null && (await openReportDiscussion(id)) !== undefined) onReported();
}
