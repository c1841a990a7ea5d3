/*
 * Turns a buyer's edits of an existing complaint into a new filing. ComplaintFormPage supplies the
 * order, the complaint types, the bloc and any kept input. The form holds the edits in one wish,
 * from which it derives the missing fields, the problems with the reduction and the lines to file.
 * A complete wish goes to the bloc as submitComplaint, and the bloc's submitting state then drives
 * the form's result, its kept input and the locking of the page.
 */
import { isLoading } from "@/core/loaded";
import { useBlockBack, usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { ButtonPair } from "@/ui/buttons/Button";
import { SectionBand } from "@/ui/content/DividerLine";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { useFormResult } from "@/ui/forms/useFormResult";
import { useKeptForm } from "@/ui/forms/useKeptForm";
import { pageBody } from "@/ui/pages/pageBody";
import { ComplaintFormEvent, type ComplaintSubject } from "../complaintForm.bloc";
import { solutions } from "../complaintSolution";
import { changedWish, filedLines, missingIn, reductionAsked, reductionProblems, textsOf } from "../complaintWish";
import { ComplaintFormPage, type ComplaintFormProps, FormSection } from "./widget/ComplaintFormPage";
import { noPhotos } from "./widget/ComplaintPhotos";
import { leadToMissing } from "./widget/leadToMissing";
import { LineFields, ReasonField, ReductionNote, SolutionFields } from "./widget/SolutionFields";
import { useWish } from "./widget/useWish";
import { WishRows } from "./widget/WishRows";

/** The page where a buyer asks for another solution while the complaint is open. */
export default function ChangeComplaintSolutionView({ transaction_id: id }: { transaction_id: number }) {
  return (
    <ComplaintFormPage title="Ubah Solusi" orderId={id} keptAs="changed-complaint">
      {(form) => <ChangeSolutionForm {...form} />}
    </ComplaintFormPage>
  );
}

function ChangeSolutionForm({ bloc, order, types, opened }: ComplaintFormProps) {
  const page = usePage();
  const [submitting] = useBloc(bloc, (state) => state.submitting);
  useFormResult(submitting);
  // While the filing is being sent, going back is blocked, "Batal" is disabled and the submit
  // button shows its loading state.
  const isBusy = isLoading(submitting);
  useBlockBack(isBusy);

  const [wish, change] = useWish({ order, types }, changedWish, opened.kept);
  useKeptForm(opened, { texts: textsOf(wish), photos: noPhotos }, submitting);
  const { reason, typeId } = wish;
  // The kind of reduction decides two things. With "once", a lowest amount of 10,000 is passed to
  // the check. With "perLine", no lowest amount is passed, and a note appears below the lines
  // instead.
  const asked = reductionAsked(order, typeId);
  const missing = missingIn(wish);
  // The missing fields are spread last, so for a key that occurs in both objects their entry
  // replaces the problem with the reduction.
  const check = useFormCheck({
    ...reductionProblems(order, wish, {
      emptyText: "Ekspektasi pengurangan harga masih kosong",
      lowest: asked === "once" ? 10_000 : undefined,
    }),
    ...missing,
  });
  const { form, errors } = check;
  const fields = { order, types, wish, errors, onChange: change };

  const submit = () => {
    // leadToMissing receives only the missing fields, not the problems with the reduction. The
    // test for null also narrows typeId, which the filing needs as its solution.
    if (!check.isReady() || typeId === null) return leadToMissing(missing, check, "Maaf");
    const lines = filedLines(order, wish);
    // The photos are filed as noPhotos because this form has no field for them.
    const filing = { solution: typeId, reason, unboxingLink: "", lines, photos: noPhotos };
    bloc.add(ComplaintFormEvent.submitComplaint({ filing }));
  };

  return (
    <>
      <FormFields ref={form} saving={submitting} className={pageBody}>
        <PreviousWish order={order} />
        <SectionBand />
        <FormSection title="Pilih Jumlah Barang" problem={errors.lines}>
          <LineFields {...fields} />
          {asked === "perLine" && <ReductionNote />}
        </FormSection>
        <SectionBand />
        <FormSection title="Solusi Baru">
          <ReasonField {...fields} />
          <h3 className="font-medium text-12 text-grey">Solusi yang Diinginkan</h3>
          <SolutionFields {...fields} reductionLabel="Ekspektasi Pengurangan Harga" />
        </FormSection>
      </FormFields>
      <BottomActionBar liftAboveKeyboard>
        <ButtonPair
          left={{ label: "Batal", enabled: !isBusy, onPress: () => page.back() }}
          right={{ label: "Ubah Solusi", loading: isBusy, onPress: submit }}
        />
      </BottomActionBar>
    </>
  );
}

function PreviousWish({ order }: Pick<ComplaintSubject, "order">) {
  const { complainAction } = order;
  // Only a full refund or a price reduction counts as a solution here. For another value, such as
  // solutions.exchange, the title reads "Komplain Sebelumnya" and WishRows is told to hide the
  // solution.
  const isSolution = complainAction === solutions.fullRefund || complainAction === solutions.priceReduction;
  return (
    <FormSection title={`${isSolution ? "Solusi" : "Komplain"} Sebelumnya`}>
      <div className="flex flex-col">
        <WishRows order={order} hidesSolution={!isSolution} />
      </div>
    </FormSection>
  );
}
