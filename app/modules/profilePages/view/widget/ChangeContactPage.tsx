import EmailIcon from "icon:envelope-simple";
import PhoneIcon from "icon:phone";
import { useEffect, useRef, useState } from "react";
import { isLoading } from "@/core/loaded";
import { goToNamedRoute, pushNamedRoute } from "@/core/navigator";
import { pageData, usePage } from "@/core/page";
import { useBloc, useBlocListener, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { Button } from "@/ui/buttons/Button";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { TextField } from "@/ui/fields/TextField";
import { phoneToLocalForm, withoutCountryCode } from "@/ui/format/phoneNumber";
import { CodeForm } from "@/ui/forms/CodeForm";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormResult } from "@/ui/forms/useFormResult";
import { pageBody } from "@/ui/pages/pageBody";
import { showSnackBar } from "@/ui/popups/snackBar";
import { type Contact, ContactChangeBloc, ContactChangeEvent } from "../../contactChange.bloc";
import { OwnAccount } from "./OwnAccount";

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

/** Hands the bloc of a change to the page that asks for the code. */
const changes = pageData<ContactChangeBloc>();

/**
 * Sends a code to the member's current phone number or e-mail address, if there is one, and then a code to the new
 * number or address.
 */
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
  const [{ isNew, sending, verifying }, bloc] = useBloc(usePageBloc(() => new ContactChangeBloc(contact, present)));
  // a code can still be on its way to the server when the user has gone back to this page
  const busy = isLoading(verifying) ? verifying : sending;
  // undefined until the user types: until then, the field follows the profile
  const [typed, setTyped] = useState<string>();
  const address = typed ?? present;
  const field = useRef<HTMLInputElement & HTMLTextAreaElement>(null);
  useEffect(() => {
    // selects the old value, so that typing replaces it
    if (isNew) field.current?.select();
  }, [isNew]);
  const page = usePage();
  // also closes this page: the server may accept the new value after the user has left the page that asks for the code
  useBlocListener(bloc, (last, next) => {
    if (last.isNew && !next.isNew) page.close();
  });
  useFormResult(sending, () => {
    showSnackBar(`Kode OTP berhasil dikirim ke ${contact} anda.`, { kind: "success" });
    changes.to(pushNamedRoute(codePage).entry, bloc);
  });
  return (
    <div className={`${pageBody} gap-16 p-16`}>
      <FormFields saving={busy}>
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
        loading={isLoading(busy)}
        onPress={() => bloc.add(ContactChangeEvent.sendCode({ address: address.trim() }))}
      />
    </div>
  );
}

/** Asks for the code. After a reload, the bloc of the change is lost, and the member has to start again. */
export function ContactCodePage({ contact }: { contact: Contact }) {
  const bloc = changes.at(usePage());
  useEffect(() => {
    if (!bloc) goToNamedRoute(words[contact].page);
  }, [bloc, contact]);
  return bloc && <CodeEntry bloc={bloc} />;
}

function CodeEntry({ bloc: source }: { bloc: ContactChangeBloc }) {
  const page = usePage();
  const [{ address, verifying, resending }, bloc] = useBloc(source);
  const { codeTitle, sentTo } = words[bloc.contact];
  return (
    <>
      <AppTopBar title={codeTitle} />
      <div className={`${pageBody} gap-16 px-24 py-16`}>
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
