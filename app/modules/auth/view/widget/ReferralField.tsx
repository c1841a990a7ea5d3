import UsersIcon from "icon:users";
import { read } from "@/core/blocs";
import { useBloc } from "@/core/useBloc";
import { Spinner } from "@/ui/buttons/Button";
import { TextField } from "@/ui/fields/TextField";
import { askToConfirm } from "@/ui/popups/askToConfirm";
import { ReferralBloc, ReferralEvent } from "../../referral.bloc";
import { FieldBadge } from "./FieldBadge";

interface ReferralFieldProps {
  value: string;
  onChange: (code: string) => void;
}

/** The field for the code of the member who has invited the user. The code is checked after a pause in typing. */
export function ReferralField({ value, onChange }: ReferralFieldProps) {
  const [{ loading, referralCode, isError, message }, bloc] = useBloc(ReferralBloc);
  const type = (typed: string) => {
    onChange(typed);
    bloc.add(ReferralEvent.getReferral({ code: typed.trim() }));
  };
  return (
    <TextField
      label="Referral Code"
      hint="Referral Code (Optional)"
      kind="name"
      autoCapitalize="none"
      autoComplete="off"
      icon={UsersIcon}
      value={value}
      onChange={type}
      errorText={isError ? message : undefined}
      help={message && <span className="text-success">{message}</span>}
      suffix={loading ? <Spinner /> : referralCode ? <FieldBadge isRight={!isError} /> : undefined}
    />
  );
}

/**
 * Returns the code to send, without the spaces that a pasted code may have around it. If the typed code was rejected,
 * asks the user whether to go on without a code. Returns an empty text if the user goes on, and undefined if the user
 * wants to correct the code.
 */
export async function settleReferralCode(typed: string): Promise<string | undefined> {
  const code = typed.trim();
  const { isError, referralCode } = read(ReferralBloc).state;
  if (!isError || referralCode !== code) return code;
  const agrees = await askToConfirm({
    message: "Lanjut tanpa menggunakan kode referral. Lanjut?",
    yes: "Lanjut",
    no: "Kembali",
  });
  return agrees ? "" : undefined;
}
