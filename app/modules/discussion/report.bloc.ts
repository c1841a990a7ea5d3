/*
 * Loads the report categories as soon as it is created, and posts a report with the chosen
 * category and a reason. Both results live in separate fields of the state, so the form can show
 * its choices and the progress of sending independently.
 */
import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { submit } from "@/ui/forms/submit";
import type { ReportCategoryModel } from "./discussion.model";
import { fetchReportCategories, postReport } from "./discussion.service";

export const ReportEvent = events<{
  getReportCategory: void;
  sendReport: { reportCategoryModel: ReportCategoryModel; reason: string };
}>("ReportEvent");

/**
 * The categories are awaited from the start, whereas sending stays null until a report is sent.
 */
export const ReportState = record("ReportState", {
  reportCategories: value<Loaded<readonly ReportCategoryModel[]>>(waiting),
  sending: value<Loaded<string> | null>(null),
});
export type ReportState = RecordOf<typeof ReportState>;

/** Loads the possible reasons, and reports one question. */
export class ReportBloc extends Bloc<EventOf<typeof ReportEvent>, ReportState> {
  /**
   * Only the fetch receives the signal. Aborting the work therefore doesn't cancel the request of
   * a report that is already on its way.
   */
  protected readonly handlers = this.define({
    getReportCategory: latest((_, work) => load(this, "reportCategories", fetchReportCategories(work.signal), work)),
    sendReport: droppable(({ reportCategoryModel, reason }, work) =>
      submit(this, "sending", postReport(this.reportableId, reportCategoryModel, reason), work),
    ),
  });

  constructor(private readonly reportableId: number) {
    super(ReportState());
    this.add(ReportEvent.getReportCategory());
  }
}
