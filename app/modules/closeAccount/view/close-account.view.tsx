/*
 * Leads a member through closing the account: first the consequences, then a reason, then a last
 * look with the remaining balance. The page itself holds the step and the reason, while
 * `CloseAccountBloc` loads the possible reasons and does the closing. The last step sends the
 * chosen reason to the bloc, whose `closing` state comes back to show the button as loading and to
 * block the way back. The balance comes from the shared `ProfileBloc`, which the last step asks
 * for fresh data.
 */
import ReasonIcon from "icon:chat-circle-dots";
import { type ReactNode, useEffect, useState } from "react";
import { UserFacingError } from "@/core/api";
import { failed, failureOf, isLoading, type Loaded, there, valueIn, waiting } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBack, useBlockBack } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { withCompleteProfile } from "@/modules/access/needsCompleteProfile";
import { ProfileBloc, ProfileEvent, type ProfileState } from "@/modules/profile/profile.bloc";
import type { GivenReason, ReasonDeletionModel } from "@/modules/reason/reason.model";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { TextLink } from "@/ui/buttons/TextLink";
import { BulletList } from "@/ui/content/BulletList";
import { DashedBorder } from "@/ui/content/DashedBorder";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { secondsFromNow, useCountdown } from "@/ui/countdown";
import { RadioRow } from "@/ui/fields/RadioRow";
import { TextField } from "@/ui/fields/TextField";
import { formatRupiah } from "@/ui/format/numbers";
import { containsEmoji } from "@/ui/format/texts";
import { useFormResult } from "@/ui/forms/useFormResult";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { pageBody } from "@/ui/pages/pageBody";
import { StepIndicator } from "@/ui/progress/StepIndicator";
import { CloseAccountBloc, CloseAccountEvent } from "../closeAccount.bloc";
import { descriptionOf } from "../closeAccount.service";
import { closeAccountConsequences } from "../consequences";
import { UserSummaryCard } from "./widget/UserSummaryCard";

/**
 * In the order of the step numbers, which count from 1: the first label belongs to step 1.
 */
const steps = ["Info Tutup Akun", "Alasan Tutup Akun", "Konfirmasi"];

/** Members go through three steps before their account is closed. */
export default function CloseAccountPage() {
  // Runs from 1 to 3. Steps 1 and 3 have their own branches below, and whatever is left falls
  // through to step 2.
  const [step, setStep] = useState(1);
  const [{ reasons, closing }, bloc] = useBloc(usePageBloc(() => new CloseAccountBloc()));
  // Kept here rather than in step 2, so that the choice and the text survive going back and forth
  // between the steps.
  const [reason, setReason] = useState<ReasonDeletionModel | null>(null);
  const [customReason, setCustomReason] = useState("");
  // Returning true keeps the page open. From step 3 the member gets to step 2, and from step 2 to
  // step 1. At step 1 the result is false, so the page can be left, and `Math.max` keeps the step
  // from falling to 0.
  useBack(() => {
    setStep(Math.max(1, step - 1));
    return step > 1;
  });
  // `closing` is already waiting while the member confirms and enters the PIN, so the way back is
  // blocked during these too.
  useBlockBack(isLoading(closing));
  // A result needs no action here: after a success the bloc opens the sign-in page itself, and
  // false means that the member turned back.
  useFormResult(closing, () => {});

  // Step 2 opens only when `withCompleteProfile` runs the callback, so a tap alone doesn't change
  // the step.
  if (step === 1) {
    return (
      <Step step={1} action={<Button label="Lanjut" onPress={() => withCompleteProfile(() => setStep(2))} />}>
        <User />
        <Consequences />
      </Step>
    );
  }
  // The button of step 2 is disabled without a reason, so the second condition mainly assures the
  // compiler that `reason` isn't null.
  if (step === 3 && reason) {
    // Both the text shown below and the event for the bloc use this value, so the member confirms
    // exactly the reason that is sent.
    const given: GivenReason = { reason, customReason };
    return (
      <Step
        step={3}
        action={
          <LastStep loading={isLoading(closing)} onPress={() => bloc.add(CloseAccountEvent.closeAccount(given))} />
        }
      >
        <User />
        <DashedBorder color="grey">
          <div className="flex items-center gap-12 p-12">
            <ReasonIcon className="size-24" />
            <div className="flex min-w-0 flex-1 flex-col gap-4 break-words">
              Alasan Tutup Akun
              <b className="font-semibold">{descriptionOf(given)}</b>
            </div>
          </div>
        </DashedBorder>
        <Consequences />
      </Step>
    );
  }
  // A custom reason needs a valid text before the member can go on, while any other reason is
  // enough by itself. An untouched text field shows no error although the button is disabled.
  // After typing a single space, the member sees that the reason is still empty.
  return (
    <Step
      step={2}
      action={
        <Button
          label="Lanjut"
          enabled={!!reason && (!reason.isCustom || !problemOf(customReason))}
          onPress={() => setStep(3)}
        />
      }
    >
      <LoadedView
        of={reasons}
        retry={() => bloc.add(CloseAccountEvent.getReason())}
        skeleton={<Skeleton preset="cardList" count={1} cardHeight={250} />}
      >
        {(all) => (
          <fieldset className="flex flex-col gap-4">
            <legend className="pb-8 font-semibold text-14">Kenapa kamu mau tutup akun?</legend>
            {all.map((one) => (
              <RadioRow key={one.id} label={one.name} selected={one.id === reason?.id} onPress={() => setReason(one)}>
                {one.isCustom && one.id === reason?.id && (
                  <TextField
                    label="Alasan Lainnya"
                    hint="Alasan Lainnya"
                    maxLines={3}
                    value={customReason}
                    onChange={setCustomReason}
                    errorText={customReason ? problemOf(customReason) : undefined}
                  />
                )}
              </RadioRow>
            ))}
          </fieldset>
        )}
      </LoadedView>
    </Step>
  );
}

/**
 * Returns the message for an unusable reason, or undefined if the text is fine. Text of nothing
 * but spaces counts as empty.
 */
function problemOf(text: string): string | undefined {
  if (!text.trim()) return "Alasan masih kosong";
  return containsEmoji(text) ? "Alasan tidak boleh mengandung emoji" : undefined;
}

/**
 * The `key` makes React build a new body for each step, so that nothing of the last one, such as
 * its scroll position, carries over.
 */
const Step = ({ step, action, children }: { step: number; action: ReactNode; children: ReactNode }) => (
  <>
    <AppTopBar title="Tutup Akun" />
    <StepIndicator steps={steps} current={step} />
    <div key={step} className={`${pageBody} gap-24 p-16 text-12 leading-135`}>
      {children}
    </div>
    <BottomActionBar liftAboveKeyboard>
      <div className="flex flex-col gap-12">
        <SideStatusCard type="warning">Akun kamu tidak bisa dikembalikan setelah ditutup.</SideStatusCard>
        {action}
      </div>
    </BottomActionBar>
  </>
);

function User() {
  const [user] = useBloc(ProfileBloc, (state) => valueIn(state.user));
  return <UserSummaryCard user={user ?? null} />;
}

const Consequences = () => (
  <section className="flex flex-col gap-12">
    <h2 className="font-semibold text-14">Hal yang terjadi setelah tutup akun:</h2>
    <BulletList items={closeAccountConsequences} />
  </section>
);

interface LastStepProps {
  loading: boolean;
  onPress: () => void;
}

/** The remaining balance is lost with the account, so the button is disabled until the latest balance is known. */
function LastStep(button: LastStepProps) {
  // Selects only the balance, already reduced to waiting, known or failed.
  const [balance, profile] = useBloc(ProfileBloc, (state) => balanceIn(state.user));
  // Asks for the profile each time this step opens, since a balance loaded earlier may be out of
  // date.
  useEffect(() => void profile.add(ProfileEvent.started()), [profile]);
  // The button stands outside `LoadedView`, so its countdown begins with the step and doesn't
  // start over when the balance is loaded again. A balance of 0 counts as known: it enables the
  // button and shows no warning.
  return (
    <>
      <LoadedView
        of={balance}
        retry={() => void profile.add(ProfileEvent.started())}
        failure="section"
        skeleton={
          <SkeletonShimmer>
            <SkeletonBox className="h-40 rounded-4" />
          </SkeletonShimmer>
        }
      >
        {(amount) => amount > 0 && <RemainingBalance amount={amount} />}
      </LoadedView>
      <CountdownButton enabled={balance.status === "there"} {...button} />
    </>
  );
}

/**
 * Returns the balance from the latest response only. While the profile is loading, or after a failure, the older
 * balance doesn't count.
 */
function balanceIn(user: ProfileState["user"]): Loaded<number> {
  // Loading and failure are checked before the value, because `user` may still hold an older one
  // in both cases. A balance of 0 is a number and gives `there(0)`, but a missing user or balance
  // gives the failure.
  if (isLoading(user)) return waiting;
  const balance = failureOf(user) ? null : valueIn(user)?.balance;
  return typeof balance === "number" ? there(balance) : unknownBalance;
}
/**
 * Created once, so that `balanceIn` returns the same object each time and not a new failure on
 * every call.
 */
const unknownBalance = failed(new UserFacingError("Saldo kamu belum bisa dicek."));

const RemainingBalance = ({ amount }: { amount: number }) => (
  <SideStatusCard type="danger">
    Saldo kamu masih <b className="font-semibold">{formatRupiah(amount)}</b> dan akan hilang.{" "}
    <span className="text-brand">
      <TextLink onPress={() => void pushNamedRoute("withdraw")}>Tarik saldo dulu</TextLink>
    </span>
  </SideStatusCard>
);

const secondsToThink = 10;

function CountdownButton(button: LastStepProps & { enabled: boolean }) {
  // The function runs only on the first render, which fixes the end 10 seconds later. Without it,
  // each render would move the end further away. Going back to step 2 removes the button, so the
  // countdown starts again on return.
  const [end] = useState(() => secondsFromNow(secondsToThink));
  const secondsLeft = useCountdown(end);
  return <Button label="Tutup Akun Sekarang" color="danger" secondsLeft={secondsLeft} {...button} />;
}
