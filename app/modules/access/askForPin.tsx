import FingerprintIcon from "icon:fingerprint";
import FaceIcon from "icon:scan-smiley";
import { type ComponentProps, useEffect, useState } from "react";
import { flushSync } from "react-dom";
import { ApiError, messageOf } from "@/core/api";
import { delay } from "@/core/clock";
import { logError } from "@/core/log";
import { pushNamedRoute } from "@/core/navigator";
import { handedOver, useBackWaits, usePage } from "@/core/page";
import { type BiometricKind, getAvailableBiometrics } from "@/platform/biometrics";
import { IconLabelTile } from "@/ui/IconLabelTile";
import { SheetFrame, showBottomSheetView } from "@/ui/sheet";
import { ForgotPinLink } from "./ForgotPinLink";
import { PinPad } from "./PinPad";
import { PinPage } from "./PinPage";
import { checkPinOrBiometric } from "./pin.service";
import { type PinProof, proofOfBiometrics, proofOfPin } from "./pinProof";

interface PinRequest {
  /**
   * Takes the proof to the server inside the request that needs it, and answers whether it was accepted. What it throws
   * is shown under the PIN. Meanwhile "back" waits. Without it the proof goes alone, and nothing has happened yet.
   */
  check?: Check;
  /** Asks on a page of its own in place of a sheet, before money leaves the app or the account is closed. */
  usedFor?: "withdraw" | "profile";
}
type Check = (proof: PinProof) => Promise<boolean>;

/**
 * Asks for the PIN, or for a face or finger, before something that only the member himself may do:
 *
 *     if (await askForPin()) pay();
 *     await askForPin({ check: (proof) => requestWithdraw(account.id, proof), usedFor: "withdraw" });
 *
 * True once the proof was accepted, however the question was closed then. Only whoever closes his account may still turn
 * back.
 */
export async function askForPin({ check, usedFor }: PinRequest = {}): Promise<boolean> {
  let isAccepted = false;
  const request: OpenRequest = {
    usedFor,
    movesMoney: check !== undefined,
    async check(proof) {
      isAccepted = await (check ?? checkPinOrBiometric)(proof);
      return isAccepted;
    },
  };
  const opened = usedFor
    ? openPage(request)
    : showBottomSheetView<true>(() => <PinQuestion {...request} />, { routeName: "pin" });
  const hasWaited = (await opened) === true;
  return usedFor === "profile" ? hasWaited : isAccepted;
}

interface OpenRequest {
  readonly check: Check;
  readonly usedFor: PinRequest["usedFor"];
  readonly movesMoney: boolean;
}

function openPage(request: OpenRequest) {
  const parameters = { used_for: request.usedFor };
  const opened = pushNamedRoute<true, "withdraw-confirmation">("withdraw-confirmation", parameters);
  requests.to(opened.entry, request);
  return opened;
}

/** What each open page asks for. */
export const requests = handedOver<OpenRequest>();

export function PinQuestion({ check, usedFor, movesMoney }: OpenRequest) {
  const page = usePage();
  const [pin, setPin] = useState("");
  const [answer, setAnswer] = useState<Answer>({});
  const isLocked = answer.loading || answer.result === "right";
  useBackWaits(movesMoney && answer.loading === true);

  const type = (typed: string) => {
    setPin(typed);
    setAnswer({});
  };
  const prove = async (proof: Promise<PinProof | null>) => {
    // locks the pad before another digit can arrive
    flushSync(() => setAnswer({ loading: true }));
    const next = await answerTo(proof, check);
    setAnswer(next);
    if (next.result !== "right") return;
    await delay(timeToSeeIt[usedFor ?? "sheet"]);
    page.close(true);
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
      <div inert={isLocked}>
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

/** Whoever closes his account has time to turn back. */
const timeToSeeIt = { sheet: 500, withdraw: 1000, profile: 3000 };

/** How the last check went, or that it still runs. */
type Answer = Pick<ComponentProps<typeof PinPad>, "loading" | "result" | "errorText">;

async function answerTo(proof: Promise<PinProof | null>, check: Check): Promise<Answer> {
  try {
    const given = await proof;
    if (!given) return { result: "wrong", errorText: "Biometrics failed" };
    return { result: (await check(given)) ? "right" : "wrong" };
  } catch (error) {
    logError("askForPin", error);
    const isShown = error instanceof ApiError && error.isShown;
    return { result: "wrong", errorText: isShown ? undefined : messageOf(error) };
  }
}

/** Shows only on phones that know their user's face or finger. */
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
