/*
 * Gathers a buyer's reason, solution, affected products, photos and video link into one complaint.
 * The wish covers the reason, the solution and the lines, while the link and the photos have their
 * own state; all of them are kept together as the form's input. On each render the form derives
 * what is missing and what is wrong with the reduction. Submitting either leads the buyer to the
 * gaps or sends the whole filing to the bloc, whose submitting state locks the page meanwhile.
 */
import ArrowIcon from "icon:caret-right";
import { useState } from "react";
import { isLoading } from "@/core/loaded";
import { useBlockBack, usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { statusOf } from "@/modules/transaction/orderStatus";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { ButtonPair } from "@/ui/buttons/Button";
import { tapArea } from "@/ui/buttons/tapArea";
import { SectionBand } from "@/ui/content/DividerLine";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { TextField } from "@/ui/fields/TextField";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { useFormResult } from "@/ui/forms/useFormResult";
import { useKeptForm } from "@/ui/forms/useKeptForm";
import { pageBody } from "@/ui/pages/pageBody";
import { ComplaintFormEvent } from "../complaintForm.bloc";
import { solutions } from "../complaintSolution";
import { filedLines, missingIn, newWish, reductionProblems, textsOf } from "../complaintWish";
import { ComplaintOrderProductCard, showComplainedProducts } from "../showComplainedProducts";
import { ComplaintFormPage, type ComplaintFormProps, FormSection } from "./widget/ComplaintFormPage";
import { ComplaintPhotos, noPhotos } from "./widget/ComplaintPhotos";
import { leadToMissing } from "./widget/leadToMissing";
import { LineFields, ReasonField, SolutionFields } from "./widget/SolutionFields";
import { useWish } from "./widget/useWish";

/** The page where a buyer files a complaint about an order. */
export default function CreateComplaintView({ transaction_id: id }: { transaction_id: number }) {
  return (
    <ComplaintFormPage title="Komplain" orderId={id} keptAs="complaint">
      {(form) => <ComplaintForm {...form} />}
    </ComplaintFormPage>
  );
}

function ComplaintForm({ bloc, order, types, opened }: ComplaintFormProps) {
  const page = usePage();
  const [submitting] = useBloc(bloc, (state) => state.submitting);
  useFormResult(submitting);
  const isBusy = isLoading(submitting);
  useBlockBack(isBusy);

  const { kept } = opened;
  const [wish, change] = useWish({ order, types }, newWish, kept);
  const [unboxingLink, setUnboxingLink] = useState(kept?.texts.unboxingLink ?? "");
  // The number of places comes from noPhotos, not from the kept input. Each place takes the kept
  // photo with the same index or null, so if only the first photo was kept, the others start empty
  // and the length stays the same.
  const [photos, setPhotos] = useState<typeof noPhotos>(() => noPhotos.map((_, place) => kept?.photos[place] ?? null));
  // The link is passed to textsOf because it is not part of the wish; without it, the kept texts
  // would lack what is read back above as kept.texts.unboxingLink.
  useKeptForm(opened, { texts: textsOf(wish, unboxingLink), photos }, submitting);

  const { reason, typeId } = wish;
  // For an order still on its way, the solution section is titled "Masalah", and the warning about
  // the unboxing video stays hidden until a solution that needs proof is chosen.
  const isUnderway = statusOf(order) === "onDelivery";
  // Before a type is chosen typeId is null, so no proof is asked for yet.
  const needsProof = typeId === solutions.fullRefund || typeId === solutions.priceReduction;
  // This object is used twice: the check shows its messages in the form, and leadToMissing uses it
  // when the buyer submits too early. One photo in any place is enough to clear the photos entry,
  // and switching to a solution without proof clears it too.
  const missing: Readonly<Record<string, string | undefined>> = {
    ...missingIn(wish),
    photos: needsProof && !photos.some(Boolean) ? "Tambahkan minimal 1 foto ya." : undefined,
  };
  // Unlike the form for changing a solution, this one passes no lowest amount for a reduction. The
  // missing fields are spread last and so win for a key that occurs in both.
  const check = useFormCheck({
    ...reductionProblems(order, wish, { emptyText: "Ekspetasi pengurangan harga masih kosong" }),
    ...missing,
  });
  const { form, errors } = check;
  const fields = { order, types, wish, errors, onChange: change };

  const submit = () => {
    // The test for null narrows typeId for the filing, and the return ensures that an incomplete
    // form never reaches the bloc.
    if (!check.isReady() || typeId === null) return leadToMissing(missing, check, "Informasi");
    const filing = { solution: typeId, reason, unboxingLink, lines: filedLines(order, wish), photos };
    bloc.add(ComplaintFormEvent.submitComplaint({ filing }));
  };

  // Only the first product is shown in the page, and the rest open in a sheet. With three products
  // the button reads "Lihat +2 Barang Lainnya"; with one or none it is absent.
  const [first, ...others] = order.productOrders ?? [];
  // The submit button needs at least one chosen line before it can be pressed. Other gaps, such as
  // a missing photo, leave it enabled and are pointed out when it is pressed.
  return (
    <>
      <FormFields ref={form} saving={submitting} className={pageBody}>
        <FormSection>
          {first && <ComplaintOrderProductCard line={first} />}
          {others.length > 0 && (
            <button
              type="button"
              onClick={() => showComplainedProducts(others)}
              className={`flex items-center gap-4 self-start font-medium text-12 text-brand ${tapArea}`}
            >
              Lihat +{others.length} Barang Lainnya
              <ArrowIcon className="size-14" />
            </button>
          )}
        </FormSection>
        <SectionBand />
        <FormSection title="Detail Komplain">
          <ReasonField {...fields} />
          <TextField
            label="Link Unboxing Video (G-Drive)"
            inputMode="url"
            autoCapitalize="none"
            autoCorrect="off"
            value={unboxingLink}
            onChange={setUnboxingLink}
          />
        </FormSection>
        <SectionBand />
        <FormSection title={isUnderway ? "Masalah" : "Solusi Yang Diinginkan"}>
          <SolutionFields {...fields} reductionLabel="Ekpetasi pengurangan harga" />
        </FormSection>
        <SectionBand />
        <FormSection title="Pilih Barang Bermasalah" note="(wajib)">
          <LineFields {...fields} />
        </FormSection>
        <SectionBand />
        <FormSection title="Foto Komplain" note={needsProof && "(wajib)"} problem={errors.photos}>
          <ComplaintPhotos photos={photos} onChange={setPhotos} />
        </FormSection>
      </FormFields>
      <BottomActionBar liftAboveKeyboard>
        {(!isUnderway || needsProof) && (
          <div className="pb-12">
            <SideStatusCard type="warning">
              <p className="text-10">
                Wajib video unboxing apabila ingin ajukan komplain. Video dapat di-upload di dalam chat room atau
                sertakan link G-Drive ketika mengajukan komplain.
              </p>
            </SideStatusCard>
          </div>
        )}
        <ButtonPair
          left={{ label: "Batal", enabled: !isBusy, onPress: () => page.back() }}
          right={{
            label: "Ajukan Komplain",
            enabled: wish.lines.some(({ isChosen }) => isChosen),
            loading: isBusy,
            onPress: submit,
          }}
        />
      </BottomActionBar>
    </>
  );
}
