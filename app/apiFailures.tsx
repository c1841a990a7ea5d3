import { type ApiError, type FailureReporter, generalFailure } from "@/core/api";
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { type Opened, pushNamedRoute, readStack } from "@/core/navigator";
import { session } from "@/core/session";
import { settings } from "@/core/settings";
import { readSecureValue, StorageKey } from "@/core/storage";
import { askToSignIn } from "@/modules/access/askToSignIn";
import { accountIsBeingClosed, closingPath } from "@/modules/closeAccount/closeAccount.service";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { showVerificationRequiredSheet } from "@/modules/profile/verificationPrompts";
import { Button } from "@/ui/buttons/Button";
import { openTerms } from "@/ui/forms/terms";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { showMessageSheet, showNoticeSheet } from "@/ui/popups/showMessageSheet";
import { showSnackBar } from "@/ui/popups/snackBar";
import { openSupportMail } from "@/ui/support";
import { showMaintenanceSheet } from "./services/versionCheck";

/** Shows a refusal to the user, in a snack bar or in a sheet. */
const failure: FailureReporter["failure"] = async (failure, { method, asSnackBar }) => {
  const { status, message, errorCode } = failure;
  if (asSnackBar && ![902, 503, 401, 408].includes(status)) return showSnackBar(message, { kind: "error" });
  // the remote switch may already have opened the same sheet
  if (status === 503 && readStack().some(({ name, isCovered }) => name === "maintenance-mode" && !isCovered)) return;
  showOnce(`${status} ${errorCode} ${message}`, () => sheetFor(failure, method));
};

/**
 * Opens the sign-in page, from where the same member returns to what they were doing. A late response to a request of
 * an earlier session is ignored. A guest is asked to sign in only after an action, not because something was loaded.
 */
const sessionExpired: FailureReporter["sessionExpired"] = async ({ method, path, token }) => {
  if (session.isBeingLeft) return;
  // only the response to the request that closes the account tells whether the account is closed
  if (accountIsBeingClosed() && path !== closingPath) return;
  if (token && token === session.token) {
    const endedSessionOf = valueIn(read(ProfileBloc).state.user)?.id ?? null;
    const isClosed = path !== closingPath && Boolean(await readSecureValue(StorageKey.accountIsClosing));
    const reason = isClosed ? "Akun kamu sudah ditutup." : "Sesi kamu sudah berakhir. Masuk lagi ya.";
    // opened before the session ends, because covered pages keep what they show
    if (token === session.token) askToSignIn({ reason, endedSessionOf });
    if ((await session.end(token)) && isClosed) {
      const { forgetAccount } = await import("@/services/accounts.service");
      await forgetAccount();
    }
  } else if (!token && !session.isLoggedIn && method !== "GET")
    askToSignIn({ reason: "Masuk dulu untuk melanjutkan ya." });
};

const signInRequired = () => askToSignIn({ reason: "Masuk dulu untuk melihatnya ya." });

export const apiFailures: FailureReporter = { failure, sessionExpired, signInRequired };

function sheetFor({ status, message, errorCode }: ApiError, method: string): Opened<unknown> {
  switch (status) {
    case 902:
      return showNoticeSheet({ body: <SuspensionNotice /> });
    case 503:
      return showMaintenanceSheet({ endsApp: false });
    case 401:
      return showMessageSheet({
        title: "Hai Pengguna Velunda",
        message,
        image: <AssetImage path="image/maintenance.svg" width={218} />,
        fullHeight: true,
        dismissible: false,
        draggable: false,
      });
    case 408:
      return showMessageSheet({ title: "Connection Timeout", message, fullHeight: true });
    case 900:
      return showUnverifiedSheet(message);
  }
  // the identity verification is offered only if the user wanted to change something
  if (errorCode === "ECA-401" && ["POST", "PUT"].includes(method)) return showVerificationRequiredSheet(message);
  return showMessageSheet({ title: "Failed", message: message || generalFailure, fullHeight: true });
}

const open = new Map<string, Opened<unknown>>();

/** Opens no second sheet for the same failure while the first is visible, for example if ten requests fail together. */
function showOnce(what: string, show: () => Opened<unknown>) {
  // a closed sheet counts as covered, too
  if (open.get(what)?.entry.isCovered ?? true) open.set(what, show());
}

function showUnverifiedSheet(message: string): Opened<unknown> {
  return showBottomSheetView((close) => {
    const verify = () => {
      close();
      pushNamedRoute("verify-account");
    };
    return (
      <SheetFrame align="center" footer={<Button label="Verifikasi" onPress={verify} />}>
        <h2 className="font-semibold text-14">Failed</h2>
        <p className="px-16 pt-8 text-center text-10 text-grey">{message}</p>
      </SheetFrame>
    );
  });
}

function SuspensionNotice() {
  return (
    <div className="flex flex-col gap-8 pt-8 text-center">
      <h2 className="font-semibold text-14">Hai Pengguna Velunda</h2>
      <p className="text-12 text-grey">
        Akun anda telah di suspend karena telah melanggar{" "}
        <button type="button" className="text-brand" onClick={() => openTerms("sanksi")}>
          Terms & Condition
        </button>{" "}
        (seperti membatalkan pesanan secara sepihak, tidak menerima pesanan, dll). Anda dapat mengajukan banding melalui
        email{" "}
        <button type="button" className="text-brand" onClick={() => openSupportMail()}>
          {settings.supportEmail}
        </button>
        .
      </p>
    </div>
  );
}
