import type { ReactNode, Ref } from "react";
import { useBloc } from "@/core/useBloc";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { ButtonPair, type ButtonProps } from "@/ui/buttons/Button";
import { pageBody } from "@/ui/pages/pageBody";
import { StepProgressCard } from "@/ui/progress/StepProgressCard";
import type { ConsignBloc } from "../../consign.bloc";

interface FormStepProps {
  form: ConsignBloc;
  /** The ref from `useFormCheck`, for the element around the fields. */
  fields?: Ref<HTMLDivElement>;
  /** Blocks the fields, for example while their values are being sent. */
  isSaving?: boolean;
  /** The left button leads back, the right button leads on. */
  buttons: readonly [ButtonProps, ButtonProps];
  children: ReactNode;
}

/** The frame of each of the three steps: the progress on top, then the fields, and two buttons at the bottom. */
export function FormStep({ form, fields, isSaving = false, buttons: [left, right], children }: FormStepProps) {
  const [step] = useBloc(form, (state) => state.step);
  return (
    // screen readers announce which step has opened
    <section
      data-step
      tabIndex={-1}
      aria-label={`Langkah ${step} dari 3: ${titles[step - 1]}`}
      className="flex min-h-0 flex-1 flex-col bg-surface"
    >
      <div ref={fields} inert={isSaving} className={pageBody}>
        <Steps form={form} />
        <div className="flex grow flex-col bg-white">{children}</div>
      </div>
      <BottomActionBar liftAboveKeyboard>
        <ButtonPair left={left} right={right} gap={16} />
      </BottomActionBar>
    </section>
  );
}

const titles = ["Nama & Kategori", "Foto Produk", "Detail Produk"];

function Steps({ form }: { form: ConsignBloc }) {
  const [{ step, hasPhoto, hasCondition }] = useBloc(form, ({ step, imagePaths, details }) => ({
    step,
    hasPhoto: imagePaths.some(Boolean),
    hasCondition: details.selectedCondition !== null,
  }));
  const isDone = [step > 1, step > 1 && hasPhoto, step === 3 && hasCondition];
  return (
    <StepProgressCard
      items={titles.map((title, index) => ({ title, current: step === index + 1, done: isDone[index] === true }))}
    />
  );
}
