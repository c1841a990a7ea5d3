/*
 * Wraps a confirmation around one complaint action. The caller supplies the order key, a
 * ready-made event and the texts, and "yes" adds that event to a `ComplaintActionBloc` created for
 * the key. The `acting` part of the bloc's state then drives the rest: the spinner, the disabled
 * "no" button, the blocked back and the handling of the result.
 */
import type { ReactNode } from "react";
import { isLoading } from "@/core/loaded";
import { useBlockBack, usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import type { OrderKey } from "@/modules/transaction/transaction.service";
import { ButtonPair } from "@/ui/buttons/Button";
import { useFormResult } from "@/ui/forms/useFormResult";
import { SheetFrame } from "@/ui/popups/sheet";
import { ComplaintActionBloc, type ComplaintActionEvent } from "../../complaintAction.bloc";

/**
 * The union of what the creators in `ComplaintActionEvent` return. A creator added there is
 * accepted here without a change to this type.
 */
type Event = ReturnType<(typeof ComplaintActionEvent)[keyof typeof ComplaintActionEvent]>;

interface ActionSheetProps {
  of: OrderKey;
  /** The event that "yes" adds. The sheet closes once the server has confirmed the action. */
  event: Event;
  title?: string;
  message?: string;
  no: string;
  yes: string;
  isDangerous?: boolean;
  /** False while the member still has to agree to the terms. */
  enabled?: boolean;
  children?: ReactNode;
}

/** Asks for confirmation before an action on a complaint. */
export function ActionSheet({ of: key, event, title, message, children, ...buttons }: ActionSheetProps) {
  const page = usePage();
  // Only `acting` is selected, since the sheet shows nothing else of the bloc's state.
  const [acting, bloc] = useBloc(
    usePageBloc(() => new ComplaintActionBloc(key)),
    (state) => state.acting,
  );
  useFormResult(acting);
  // Goes together with the disabled "no" button: while the action is loading, neither of them lets
  // the member leave before its result is known.
  useBlockBack(isLoading(acting));
  return (
    <SheetFrame
      footer={
        <ButtonPair
          left={{ label: buttons.no, enabled: !isLoading(acting), onPress: () => page.back() }}
          right={{
            label: buttons.yes,
            color: buttons.isDangerous ? "danger" : "brand",
            enabled: buttons.enabled,
            loading: isLoading(acting),
            onPress: () => void bloc.add(event),
          }}
        />
      }
    >
      <div className="flex flex-col gap-8 pt-8 pb-8 text-12 leading-135">
        {title && <h2 className="font-medium text-14">{title}</h2>}
        {message && <p className="text-ink-300">{message}</p>}
        {children}
      </div>
    </SheetFrame>
  );
}
