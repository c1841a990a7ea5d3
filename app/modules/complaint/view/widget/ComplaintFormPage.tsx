import type { ReactNode } from "react";
import type { OpenedForm } from "@/core/keptForm";
import { waiting } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { useOpenedForm } from "@/ui/forms/useKeptForm";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { ComplaintFormBloc, ComplaintFormEvent, type ComplaintSubject } from "../../complaintForm.bloc";
import { WishTexts } from "../../complaintWish";

export interface ComplaintFormProps extends ComplaintSubject {
  bloc: ComplaintFormBloc;
  opened: OpenedForm<WishTexts>;
}

interface ComplaintFormPageProps {
  title: string;
  orderId: number;
  /** The phone keeps the contents of the form under this name and the id of the order. */
  keptAs: string;
  children: (form: ComplaintFormProps) => ReactNode;
}

/** The frame of a complaint form. First loads the order and the kept contents of the form. */
export const ComplaintFormPage = ({ title, ...form }: ComplaintFormPageProps) => (
  <>
    <AppTopBar title={title} />
    <LoadedForm {...form} />
  </>
);

function LoadedForm({ orderId, keptAs, children }: Omit<ComplaintFormPageProps, "title">) {
  const bloc = usePageBloc(() => new ComplaintFormBloc(orderId));
  const [subject] = useBloc(bloc, (state) => state.subject);
  const opened = useOpenedForm(`${keptAs}/${orderId}`, WishTexts);
  // a parcel that arrives while the form is open changes what the buyer can choose
  const load = () => bloc.add(ComplaintFormEvent.started());
  useRenewal(load, { about: "order", id: orderId });
  return (
    <LoadedView of={opened ? subject : waiting} retry={load} skeleton={<Skeleton preset="detailPage" />}>
      {(subject) => opened && children({ ...subject, bloc, opened })}
    </LoadedView>
  );
}

interface FormSectionProps {
  title?: string;
  /** Shown behind the title, such as "(wajib)". */
  note?: string | false;
  /** Why the form can't be sent. The section then counts as a wrong field: see `useFormCheck`. */
  problem?: string;
  children: ReactNode;
}
export const FormSection = ({ title, note, problem, children }: FormSectionProps) => (
  <section
    aria-label={title}
    aria-invalid={!!problem}
    tabIndex={-1}
    className="flex scroll-mt-16 flex-col gap-12 p-16 outline-none"
  >
    {title && (
      <h2 className="font-semibold text-14">
        {title}
        {note && <span className="font-normal text-12 text-grey"> {note}</span>}
      </h2>
    )}
    {children}
    {problem && <p className="text-10 text-danger">{problem}</p>}
  </section>
);
