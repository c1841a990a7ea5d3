/*
 * Changes a member's phone number or e-mail address on two pages that share one bloc. The form
 * requests a code for the address it shows and hands its bloc to the page it pushes, where the
 * code is entered. While `isNew` is false the field is locked to the present address; once the
 * bloc sets it, the same form unlocks for the new address and the steps are repeated. When `isNew`
 * falls back to false, the form's page closes.
 */
import EmailIcon from "icon:envelope-simple";
import PhoneIcon from "icon:phone";
import { useEffect, useRef, useState } from "react";
import { isLoading } from "@/core/loaded";
import { goToNamedRoute, pushNamedRoute } from "@/core/navigator";
import { handedOver, usePage } from "@/core/page";
import { useBloc, useBlocListener, usePageBloc } from "@/core/useBloc";
import { phoneToLocalForm, withoutCountryCode } from "@/modules/access/phoneNumber";
import { AppTopBar } from "@/ui/AppTopBar";
import { Button } from "@/ui/Button";
import { CodeForm } from "@/ui/CodeForm";
import { FormFields } from "@/ui/FormFields";
import { SideStatusCard } from "@/ui/SideStatusCard";
import { showSnackBar } from "@/ui/snackBar";
import { TextField } from "@/ui/TextField";
import { useFormEnd } from "@/ui/useFormEnd";
import { type Contact, ContactChangeBloc, ContactChangeEvent } from "../../contactChange.bloc";
import { OwnAccount } from "./OwnAccount";

/**
 * `as const` keeps the route names and field kinds as literal types instead of plain strings. The
 * form pushes `codePage`, and a code page that has no bloc goes back to `page`.
 */
const words = {
  phone: {
    title: "Ganti Nomor Handphone",
    codeTitle: "Ganti Nomor Handphone",
    label: "Nomor Handphone",
    hint: "08xxxxxx",
    icon: PhoneIcon,
    kind: "numberOnly",
    sentTo: "nomor",
    page: "change-phone-number",
    codePage: "otp-change-phone",
  },
  email: {
    title: "Ganti Email",
    codeTitle: "Ganti E-mail",
    label: "Email",
    hint: "nama@email.com",
    icon: EmailIcon,
    kind: "email",
    sentTo: "e-mail",
    page: "change-email",
    codePage: "otp-change-email",
  },
} as const;

/** The pages of one change share its bloc. */
const changes = handedOver<ContactChangeBloc>();

/** Has a code sent to where the marketplace reaches the member now, and then to where it shall. */
export function ChangeContactPage({ contact }: { contact: Contact }) {
  return (
    <>
      <AppTopBar title={words[contact].title} />
      <OwnAccount>{(member) => <ContactForm contact={contact} present={member[contact] ?? ""} />}</OwnAccount>
    </>
  );
}

function ContactForm({ contact, present }: { contact: Contact; present: string }) {
  const { label, hint, icon, kind, codePage } = words[contact];
  const [{ isNew, sending }, bloc] = useBloc(usePageBloc(() => new ContactChangeBloc(contact, present)));
  // the present one may be news to the phone
  const [typed, setTyped] = useState<string>();
  // `typed` stays undefined until the first edit, so a profile value that arrives later still
  // shows. After an edit the typed text wins even if it is empty, which is why this is `??` and
  // not `||`: a member who clears the field doesn't get the old address back.
  const address = typed ?? present;
  const field = useRef<HTMLInputElement & HTMLTextAreaElement>(null);
  useEffect(() => {
    // the new one takes the old one's place
    if (isNew) field.current?.select();
  }, [isNew]);
  const page = usePage();
  // the new address may be accepted after the page of its code has been left
  useBlocListener(bloc, (last, next) => {
    if (last.isNew && !next.isNew) page.close();
  });
  useFormEnd(sending, () => {
    showSnackBar(`Kode OTP berhasil dikirim ke ${contact} anda.`, { kind: "success" });
    // The pushed entry is the key under which `ContactCodePage` looks up the bloc. Without this
    // hand-over that page would find nothing and send the member back to the form.
    changes.to(pushNamedRoute(codePage).entry, bloc);
  });
  // The field's key changes with `isNew`, so the field is mounted afresh when it unlocks. Phone
  // input is brought to the local form at each edit, while an e-mail address is kept as typed and
  // trimmed when it is sent.
  return (
    <div className="flex min-h-0 flex-1 flex-col gap-16 overflow-y-auto p-16 *:shrink-0">
      <FormFields saving={sending}>
        <TextField
          key={String(isNew)}
          label={isNew ? `${label} Baru` : label}
          hint={hint}
          icon={icon}
          kind={kind}
          value={address}
          onChange={(text) => setTyped(contact === "phone" ? phoneToLocalForm(withoutCountryCode(text)) : text)}
          enabled={isNew}
          autoFocus={isNew}
          ref={field}
        />
      </FormFields>
      <SideStatusCard type="success">Kami akan mengirimkan kode OTP sebagai langkah verifikasi.</SideStatusCard>
      <Button
        label="Kirim Kode OTP"
        fullWidth
        loading={isLoading(sending)}
        onPress={() => bloc.add(ContactChangeEvent.sendCode({ address: address.trim() }))}
      />
    </div>
  );
}

/** Asks for that code. A reloaded page has lost what it was for: that begins again. */
export function ContactCodePage({ contact }: { contact: Contact }) {
  const bloc = changes.at(usePage());
  useEffect(() => {
    // Navigation changes state outside this component, so it waits for the effect instead of
    // running during rendering.
    if (!bloc) goToNamedRoute(words[contact].page);
  }, [bloc, contact]);
  return bloc && <CodeEntry bloc={bloc} />;
}

/**
 * A component of its own, so that its hooks run only once there is a bloc.
 */
function CodeEntry({ bloc: source }: { bloc: ContactChangeBloc }) {
  const page = usePage();
  const [{ address, verifying, resending }, bloc] = useBloc(source);
  const { codeTitle, sentTo } = words[bloc.contact];
  return (
    <>
      <AppTopBar title={codeTitle} />
      <div className="flex min-h-0 flex-1 flex-col gap-16 overflow-y-auto px-24 py-16 *:shrink-0">
        <p className="break-words text-center text-12 leading-135">
          Masukan Kode OTP yang sudah dikirimkan ke {sentTo} <b className="font-medium">{address}</b>
        </p>
        <CodeForm
          isImmediate
          verifying={verifying}
          onVerify={(code) => bloc.add(ContactChangeEvent.verify({ code, page }))}
          resending={resending}
          onResend={() => bloc.add(ContactChangeEvent.resendCode())}
        />
      </div>
    </>
  );
}
