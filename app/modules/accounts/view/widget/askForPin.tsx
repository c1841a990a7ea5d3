import FingerprintIcon from "icon:fingerprint";
import FaceIcon from "icon:scan-smiley";
import { type ComponentProps, useEffect, useState } from "react";
import { flushSync } from "react-dom";
import { ApiError, messageOf } from "@/core/api";
import { delay } from "@/core/clock";
import { logError } from "@/core/log";
import { pushSheet } from "@/core/navigator";
import { usePage } from "@/core/page";
import { type BiometricKind, getAvailableBiometrics } from "@/platform/biometrics";
import { IconLabelTile } from "@/ui/IconLabelTile";
import { SheetFrame, showBottomSheetView } from "@/ui/sheet";
import { checkPinOrBiometric } from "../../pin.service";
import { type PinProof, proofOfBiometrics, proofOfPin } from "../../pinProof";
import { ForgotPinLink } from "./ForgotPinLink";
import { PinPad } from "./PinPad";
import { PinPage } from "./PinPage";

interface PinRequest {
  /**
   * Takes the proof to the server, alone or inside the request that needs it, and answers whether it was accepted. What
   * it throws is shown under the PIN.
   */
  check?: (proof: PinProof) => Promise<boolean>;
  /** A black page in place of the sheet. */
  fullScreen?: boolean;
}

/**
 * Asks for the PIN, or for a face or finger, before something that only the member himself may do:
 *
 *     if (await askForPin()) pay();
 *     await askForPin({ check: (proof) => requestWithdraw(account.id, proof), fullScreen: true });
 *
 * False when the member turned back, even if a check was on its way.
 */
export async function askForPin({ check = checkPinOrBiometric, fullScreen = false }: PinRequest = {}) {
  const question = () => <PinQuestion check={check} fullScreen={fullScreen} />;
  const opened = fullScreen
    ? pushSheet<true>("pin", question)
    : showBottomSheetView<true>(question, { routeName: "pin" });
  return (await opened) === true;
}

function PinQuestion({ check, fullScreen }: Required<PinRequest>) {
  const page = usePage();
  const [pin, setPin] = useState("");
  const [answer, setAnswer] = useState<Answer>({});
  const isLocked = answer.loading || answer.result === "right";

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
    await delay(timeToSeeIt);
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
        onDark={fullScreen}
        {...answer}
      />
      <div inert={isLocked}>
        <ForgotPinLink />
      </div>
    </>
  );
  const otherWay = <BiometricsOffer locked={isLocked} onPress={proveByBiometrics} />;
  if (fullScreen) return <PinPage footer={otherWay}>{pad}</PinPage>;
  return (
    <SheetFrame showClose>
      <div className="flex flex-col items-center gap-16 pt-12">
        {pad}
        {otherWay}
      </div>
    </SheetFrame>
  );
}

const timeToSeeIt = 500;

/** How the last check went, or that it still runs. */
type Answer = Pick<ComponentProps<typeof PinPad>, "loading" | "result" | "errorText">;

async function answerTo(proof: Promise<PinProof | null>, check: Required<PinRequest>["check"]): Promise<Answer> {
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
