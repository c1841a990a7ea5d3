/*
 * Lets a member edit name, birth place, birth date and gender, and leads to separate pages for
 * phone number and e-mail. Text is never typed straight into the form: a tap opens a sheet, and
 * its answer goes into the local details. These stay on the page until the member saves, when they
 * go to the form bloc together with the known values. A new picture takes a shorter way and goes
 * to that bloc as soon as it is picked.
 */
import EditIcon from "icon:pencil-simple";
import { useEffect } from "react";
import { corrected, useCorrection } from "@/core/correction";
import { isLoading } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import { type UserModel, verificationOf } from "@/modules/profile/profile.model";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { tapArea } from "@/ui/buttons/tapArea";
import { TextField } from "@/ui/fields/TextField";
import { formatDate } from "@/ui/format/dates";
import { FormFields } from "@/ui/forms/FormFields";
import { useAskToSave } from "@/ui/forms/useAskToSave";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { useFormResult } from "@/ui/forms/useFormResult";
import { useRenewal } from "@/ui/loading/useRenewal";
import { pageBody } from "@/ui/pages/pageBody";
import { type AccountDetails, accountDetailsOf, genderNames, isSameAccount, problemsOf } from "../accountDetails";
import { ProfileFormBloc, ProfileFormEvent } from "../profileForm.bloc";
import { editBirthDate, editGender, editText } from "./widget/editAccount";
import { OwnAccount } from "./widget/OwnAccount";
import { ProfilePicture } from "./widget/ProfilePicture";

/** The form in which members change their personal data. */
export default function AccountSettingPage() {
  return (
    <>
      <AppTopBar title="Akun Saya" />
      <OwnAccount>{(member) => <AccountForm user={member} />}</OwnAccount>
    </>
  );
}

/**
 * OwnAccount renders this under a key with the member's id, so the edits and the page bloc start
 * afresh when another member signs in, but stay when the same member is merely loaded again.
 */
function AccountForm({ user }: { user: UserModel }) {
  // Saving and uploading are tracked apart: an upload shows on the picture, while the fields and
  // the save button follow saving alone.
  const [{ saving, uploading }, bloc] = useBloc(usePageBloc(() => new ProfileFormBloc()));
  useFormResult(saving);
  const [, profile] = useBloc(ProfileBloc, () => null);
  // Asks for a fresh profile when the form opens. The selector gives null because just the bloc is
  // needed here: the new data come in through the user prop, since OwnAccount listens to the same
  // bloc. The void keeps the effect from returning a value, which React would take for a cleanup
  // function.
  useEffect(() => void profile.add(ProfileEvent.started()), [profile]);
  useRenewal(() => profile.add(ProfileEvent.started()));

  // shows changes from other phones, except in the fields that the member has changed here
  const [details, setDetails, known] = useCorrection(user, accountDetailsOf, corrected);
  // Compares the contents, not whether a sheet was used. The result enables the save button and is
  // also what the question about unsaved changes depends on.
  const hasChanged = !isSameAccount(details, known);
  // The problems are worked out from the current details in each render. The fields for name and
  // gender show theirs, and isReady decides in save whether the form may be sent.
  const { form, errors, isReady } = useFormCheck(problemsOf(details));
  const { name, birthPlace, birthDate, gender } = details;

  // The check runs first, and when it fails no event is added. The button and the question about
  // unsaved changes share this function, so neither gets round the check.
  const save = () => isReady() && bloc.add(ProfileFormEvent.updateProfile({ known, formValues: details }));
  useAskToSave({ question: "Simpan perubahan di akunmu?", hasChanged, save, saving });

  /** A tap on the field opens a sheet for a new value. Once the identity is verified, the field can't be changed. */
  const askedFor = <F extends keyof AccountDetails>(field: F, ask: () => Promise<AccountDetails[F] | undefined>) => {
    // Without onPress and the pencil, the field can't open a sheet. Phone number and e-mail don't
    // go through askedFor, so they can still be changed after verification.
    if (verificationOf(user) === "VERIFIED")
      return { readOnly: true, help: "Sudah diverifikasi, jadi tidak bisa diganti." };
    const edit = async () => {
      const value = await ask();
      // Undefined means that the sheet was cancelled, so the details stay as they are. The update
      // starts from the last details rather than those of the render in which the sheet was
      // opened, so a profile that arrives in the meantime isn't overwritten.
      if (value !== undefined) setDetails((last) => ({ ...last, [field]: value }));
    };
    // The field is read-only here too, because readOnly just stops typing. What makes it editable
    // is onPress.
    return { readOnly: true, onPress: edit, suffix: pencil };
  };
  return (
    <>
      <FormFields saving={saving} ref={form} className={`${pageBody} gap-16 px-16 pt-16 pb-24`}>
        <ProfilePicture
          path={user.profilePicturePath}
          uploading={uploading}
          onPick={(picture) => bloc.add(ProfileFormEvent.updateProfilePicture({ picture }))}
        />
        <TextField
          label="Nama Lengkap"
          value={name}
          errorText={errors.name}
          {...askedFor("name", () => editText("Nama", name, "Nama akan ditampilkan di profil anda."))}
        />
        <TextField
          label="Nomor Handphone"
          value={user.phone ?? ""}
          prefix={!user.phoneVerifiedAt && <VerifyPhone />}
          readOnly
          onPress={() => void pushNamedRoute("change-phone-number")}
          suffix={pencil}
        />
        <TextField
          label="E-mail"
          value={user.email ?? ""}
          readOnly
          onPress={() => void pushNamedRoute("change-email")}
          suffix={pencil}
        />
        <TextField
          label="Tempat Lahir"
          hint="Masukkan tempat lahir"
          value={birthPlace}
          {...askedFor("birthPlace", () =>
            editText("Tempat Lahir", birthPlace, "Tempat Lahir tidak akan ditampilkan di profil publik anda."),
          )}
        />
        <TextField
          label="Tanggal Lahir"
          hint="Masukkan tanggal lahir"
          value={birthDate ? formatDate(birthDate, "long") : ""}
          {...askedFor("birthDate", () => editBirthDate(birthDate))}
        />
        <TextField
          label="Jenis Kelamin"
          value={gender ? genderNames[gender] : ""}
          errorText={errors.gender}
          {...askedFor("gender", () => editGender(gender))}
        />
      </FormFields>
      <BottomActionBar>
        <Button label="Simpan" enabled={hasChanged} loading={isLoading(saving)} onPress={save} />
      </BottomActionBar>
    </>
  );
}

const pencil = <EditIcon className="size-14" />;

const VerifyPhone = () => (
  <button
    type="button"
    onClick={() => void pushNamedRoute("register-store")}
    className={`rounded-4 bg-white px-8 py-4 font-semibold text-10 text-brand ${tapArea}`}
  >
    Verifikasi
  </button>
);
