/*
 * Fetches one PDF from a fixed address and keeps its progress in `pdf`, which starts as `waiting`.
 * The constructor adds the first load event itself, so a page has to add another one only to try
 * again.
 */
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { loadDocument } from "@/services/downloads";

export const OrderDocumentEvent = events<{ load: void }>("OrderDocumentEvent");

export const OrderDocumentState = record("OrderDocumentState", { pdf: value<Loaded<Blob>>(waiting) });
export type OrderDocumentState = RecordOf<typeof OrderDocumentState>;

/** Loads one document of an order as a PDF from our web site. */
export class OrderDocumentBloc extends Bloc<EventOf<typeof OrderDocumentEvent>, OrderDocumentState> {
  protected readonly handlers = this.define({
    load: latest((_, work) => load(this, "pdf", loadDocument(this.url), work)),
  });

  constructor(readonly url: string) {
    super(OrderDocumentState());
    this.add(OrderDocumentEvent.load());
  }
}
