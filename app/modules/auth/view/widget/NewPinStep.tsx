import { type ReactNode, useState } from "react";
import { isLoading } from "@/core/loaded";
import { type Page, useBack, usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { PinPad } from "@/modules/access/PinPad";
import { PinPage } from "@/modules/access/PinPage";
import { PinBloc } from "../../pin.bloc";

interface NewPinStepProps {
  title: string;
  heading: string;
  onPin: (bloc: PinBloc, step: { pin: string; page: Page }) => void;
  children?: ReactNode;
}

/** A page on the way to a new PIN. Only the arrow in the top bar goes back, and not while a request is running. */
export function NewPinStep({ title, heading, onPin, children }: NewPinStepProps) {
  const page = usePage();
  const [isAsking, bloc] = useBloc(PinBloc, ({ asking }) => isLoading(asking));
  const [pin, setPin] = useState("");
  useBack(() => true);
  return (
    <PinPage title={title} onBack={() => isAsking || page.close()}>
      <PinPad
        badge="key"
        title={heading}
        value={pin}
        onChange={setPin}
        onComplete={(complete) => onPin(bloc, { pin: complete, page })}
        loading={isAsking}
        onDark
      />
      {children}
    </PinPage>
  );
}
