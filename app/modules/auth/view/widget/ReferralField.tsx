import UsersIcon from "icon:users";
import { read } from "@/core/blocs";
import { useBloc } from "@/core/useBloc";
import { askToConfirm } from "@/ui/askToConfirm";
import { Spinner } from "@/ui/Button";
import { TextField } from "@/ui/TextField";
import { ReferralBloc, ReferralEvent } from "../../referral.bloc";
import { FieldBadge } from "./FieldBadge";

interface ReferralFieldProps {
  value: string;
  onChange: (code: string) => void;
}

/** The code of the member who invited the user, checked while it is typed. */
export function ReferralField({ value, onChange }: ReferralFieldProps) {
  const [{ loading, referralCode, isError, message }, bloc] = useBloc(ReferralBloc);
  const type = (code: string) => {
    onChange(code);
    bloc.add(ReferralEvent.getReferral({ code }));
  };
  return (
    <TextField
      label="Referral Code"
      hint="Referral Code (Optional)"
      kind="name"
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
 * The code to send. One that was rejected is left out, if the user agrees; nothing is answered when he wants to correct
 * it first.
 */
export async function settleReferralCode(typed: string): Promise<string | undefined> {
  const { isError, referralCode } = read(ReferralBloc).state;
  if (!isError || referralCode !== typed) return typed;
  const agrees = await askToConfirm({
    message: "Lanjut tanpa menggunakan kode referral. Lanjut?",
    yes: "Lanjut",
    no: "Kembali",
  });
  return agrees ? "" : undefined;
}
