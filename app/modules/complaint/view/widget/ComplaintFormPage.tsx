import { type ReactNode, useEffect, useRef } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { LoadedView } from "@/ui/LoadedView";
import { Skeleton } from "@/ui/Skeleton";
import { useRenewal } from "@/ui/useRenewal";
import { ComplaintFormBloc, ComplaintFormEvent, type ComplaintSubject } from "../../complaintForm.bloc";

interface ComplaintFormPageProps {
  title: string;
  orderId: number;
  children: (form: ComplaintSubject & { bloc: ComplaintFormBloc }) => ReactNode;
}

/** The frame of a form about an order, which first has to know that order. */
export const ComplaintFormPage = ({ title, ...form }: ComplaintFormPageProps) => (
  <>
    <AppTopBar title={title} />
    <LoadedForm {...form} />
  </>
);

function LoadedForm({ orderId, children }: Omit<ComplaintFormPageProps, "title">) {
  const known = useRef<ComplaintSubject>(undefined);
  const bloc = usePageBloc(() => new ComplaintFormBloc(orderId, known.current));
  const [subject] = useBloc(bloc, (state) => state.subject);
  // a parcel that arrives while he writes changes what he can complain of
  useRenewal(() => bloc.add(ComplaintFormEvent.renew()), { about: "order", id: orderId });
  useEffect(() => {
    known.current = valueIn(subject);
  }, [subject]);
  return (
    <LoadedView
      of={subject}
      retry={() => bloc.add(ComplaintFormEvent.started())}
      skeleton={<Skeleton preset="detailPage" />}
    >
      {(subject) => children({ ...subject, bloc })}
    </LoadedView>
  );
}

export const FormSection = ({ title, children }: { title?: string; children: ReactNode }) => (
  <section className="flex flex-col gap-12 p-16">
    {title && <h2 className="font-semibold text-14">{title}</h2>}
    {children}
  </section>
);
