import FingerprintIcon from "icon:fingerprint";
import FaceIcon from "icon:scan-smiley";
import { type ComponentProps, useEffect, useState } from "react";
import { flushSync } from "react-dom";
import { ApiError, isRefusal, messageOf, needsSignIn, UnknownOutcomeError } from "@/core/api";
import { delay } from "@/core/clock";
import { logError } from "@/core/log";
import { pushNamedRoute } from "@/core/navigator";
import { pageData, useBlockBack, usePage } from "@/core/page";
import { type BiometricKind, getAvailableBiometrics } from "@/platform/biometrics";
import { IconLabelTile } from "@/ui/buttons/IconLabelTile";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { ForgotPinLink } from "./ForgotPinLink";
import { leadsToCompleteProfile } from "./needsCompleteProfile";
import { PinPad } from "./PinPad";
import { PinPage } from "./PinPage";
import { checkPinOrBiometric } from "./pin.service";
import { type PinProof, proofOfBiometrics, proofOfPin } from "./pinProof";

/** The server only checks the proof. The caller acts if the answer is true. */
interface ProofAlone {
  /** Asks on a page of its own instead of a sheet, and gives the member a moment to turn back. */
  usedFor?: "profile";
}
interface ProofWithRequest {
  /**
   * Sends the proof inside the request that needs it, and returns whether the server has accepted the proof. If `check`
   * throws a refusal that the member has not seen yet, the message shows under the PIN. "Back" is blocked while the
   * request is running.
   */
  check: Check;
  /** Asks on a page of its own instead of a sheet, before money leaves the app. */
  usedFor: "withdraw";
}
type Check = (proof: PinProof) => Promise<boolean>;

/**
 * Asks for the PIN, a face or a fingerprint before something that only the member may do:
 *
 *     if (await askForPin()) pay();
 *     if (await askForPin({ usedFor: "profile" })) closeAccount();
 *     await askForPin({ check: (proof) => requestWithdraw(account.id, proof), usedFor: "withdraw" });
 *
 * Returns true once the proof was accepted, however the page or sheet was closed afterwards. Only a member who closes
 * the account can still turn back. Returns "unknown" if there was no response to the request: the member has been told,
 * the page or sheet is closed, and the caller loads everything again that may have changed. Returns false for a member
 * without a PIN, who is led to set one.
 */
export function askForPin(request?: ProofAlone): Promise<boolean>;
export function askForPin(request: ProofWithRequest): Promise<boolean | "unknown">;
export async function askForPin({ check, usedFor }: { check?: Check; usedFor?: OpenQuestion["usedFor"] } = {}) {
  if (leadsToCompleteProfile()) return false;
  let answer: boolean | "unknown" = false;
  let request: Promise<unknown> | undefined;
  const question: OpenQuestion = {
    usedFor,
    async check(proof) {
      const proving = (check ?? checkPinOrBiometric)(proof);
      if (check) request = proving;
      try {
        const isAccepted = await proving;
        answer = isAccepted;
        return isAccepted;
      } catch (error) {
        answer = error instanceof UnknownOutcomeError && "unknown";
        throw error;
      }
    },
  };
  const opened = usedFor
    ? openPage(question, usedFor)
    : showBottomSheetView<true>(() => <PinQuestion {...question} />, { routeName: "pin" });
  const hasWaited = (await opened) === true;
  // a link may close the page while the request is running: wait for the result
  await Promise.allSettled([request]);
  return usedFor === "profile" ? hasWaited : answer;
}

interface OpenQuestion {
  readonly check: Check;
  readonly usedFor?: "withdraw" | "profile";
}

function openPage(question: OpenQuestion, used_for: string) {
  const opened = pushNamedRoute<true, "withdraw-confirmation">("withdraw-confirmation", { used_for });
  questions.to(opened.entry, question);
  return opened;
}

/** Hands each question to the `withdraw-confirmation` page that shows it. */
export const questions = pageData<OpenQuestion>();

export function PinQuestion({ check, usedFor }: OpenQuestion) {
  const page = usePage();
  const [pin, setPin] = useState("");
  const [answer, setAnswer] = useState<Answer>({});
  const isLocked = answer.loading || answer.result === "right";
  useBlockBack(usedFor === "withdraw" && answer.loading === true);

  const type = (typed: string) => {
    setPin(typed);
    setAnswer({});
  };
  const prove = async (proof: Promise<PinProof | null>) => {
    // locks the pad before the user can type another digit
    flushSync(() => setAnswer({ loading: true }));
    const next = await answerTo(proof, check);
    if (next === "unknown") {
      page.close();
      const message =
        "Koneksi terputus, tapi penarikanmu mungkin sudah diproses. Cek Riwayat Transaksi dulu sebelum coba lagi ya.";
      showMessageSheet({ title: "Cek Dulu Penarikanmu", message });
      return;
    }
    setAnswer(next);
    if (!next.result) setPin("");
    if (next.result !== "right") return;
    await delay(timeToSeeIt[usedFor ?? "sheet"]);
    // if something covers this page, a member who closes the account could not turn back: the account stays open
    page.close(page.isOnTop ? true : undefined);
  };
  const proveByBiometrics = () => {
    setPin("");
    prove(proofOfBiometrics());
  };

  const pad = (
    <>
      <PinPad
        title="Masukkan PIN untuk Melanjutkan"
        subtitle="Gunakan PIN Velunda Mobile"
        value={pin}
        onChange={type}
        onComplete={(complete) => prove(proofOfPin(complete))}
        locked={isLocked}
        onDark={usedFor !== undefined}
        {...answer}
      />
      {usedFor === "profile" && (
        <p role="status" className="text-center text-12 leading-135">
          {answer.result === "right" && "Akunmu akan ditutup. Tekan kembali kalau kamu berubah pikiran."}
        </p>
      )}
      <div inert={isLocked} className="last:pb-8">
        <ForgotPinLink />
      </div>
    </>
  );
  const otherWay = <BiometricsOffer locked={isLocked} onPress={proveByBiometrics} />;
  if (usedFor) return <PinPage footer={otherWay}>{pad}</PinPage>;
  return (
    <SheetFrame showClose>
      <div className="flex flex-col items-center gap-16 pt-12">
        {pad}
        {otherWay}
      </div>
    </SheetFrame>
  );
}

/** How long an accepted proof shows, in milliseconds. A member who closes the account has time to turn back. */
const timeToSeeIt = { sheet: 500, withdraw: 1000, profile: 3000 };

/** The result of the last check, or `loading` during a check. A check that ends without a result clears the pad. */
type Answer = Pick<ComponentProps<typeof PinPad>, "loading" | "result" | "errorText">;

async function answerTo(proof: Promise<PinProof | null>, check: Check): Promise<Answer | "unknown"> {
  try {
    const given = await proof;
    if (!given) return {};
    return { result: (await check(given)) ? "right" : "wrong" };
  } catch (error) {
    logError("askForPin", error);
    // typing the PIN again would repeat a request that may have succeeded
    if (error instanceof UnknownOutcomeError) return "unknown";
    // the session had expired, so the proof was never checked: the member signs in and tries again
    if (needsSignIn(error)) return {};
    const isShown = error instanceof ApiError && error.isShown;
    return { result: isRefusal(error) ? "wrong" : undefined, errorText: isShown ? undefined : messageOf(error) };
  }
}

/** Shows only if the phone can recognise the user, for example by a fingerprint. */
function BiometricsOffer({ locked, onPress }: { locked?: boolean; onPress: () => void }) {
  const [kinds, setKinds] = useState<readonly BiometricKind[]>([]);
  useEffect(() => {
    getAvailableBiometrics().then(setKinds, (error) => logError("getAvailableBiometrics", error));
  }, []);
  if (!kinds.length) return null;
  const { Icon, label } = namesOf(kinds);
  return (
    <div inert={locked} className="flex w-full flex-col gap-24 px-32 py-24 text-center text-12">
      Gunakan metode lainnya
      <div className="flex">
        <IconLabelTile icon={<Icon className="size-20" />} label={label} onPress={onPress} />
      </div>
    </div>
  );
}

function namesOf(kinds: readonly BiometricKind[]) {
  if (!kinds.includes("face")) return { Icon: FingerprintIcon, label: "Fingerprint Authentication" };
  if (kinds.includes("fingerprint")) return { Icon: FingerprintIcon, label: "Biometrics Authentication" };
  return { Icon: FaceIcon, label: "Face ID" };
}
