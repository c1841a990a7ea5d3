import EmailIcon from "icon:envelope-simple";
import { useState } from "react";
import { read } from "@/core/blocs";
import { isLoading } from "@/core/loaded";
import { goToNamedRoute, pushNamedRoute, readStack } from "@/core/navigator";
import { useBack, usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { occasionOf } from "@/modules/access/askToSignIn";
import { BackButton } from "@/ui/bars/AppTopBar";
import { WhiteStatusBarText } from "@/ui/bars/WhiteStatusBarText";
import { Button } from "@/ui/buttons/Button";
import { TextLink } from "@/ui/buttons/TextLink";
import { hideKeyboard } from "@/ui/fields/keyboard";
import { PasswordField } from "@/ui/fields/PasswordField";
import { TextField } from "@/ui/fields/TextField";
import { isValidEmail } from "@/ui/format/texts";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { SignInBloc, SignInEvent } from "../signIn.bloc";
import { SocialButtons } from "./widget/SocialButtons";

export default function SignInScreen() {
  const page = usePage();
  const occasion = occasionOf(page);
  useBack(() => {
    const stack = readStack();
    const beneath = stack[stack.findIndex(({ id }) => id === page.id) - 1];
    if (beneath && beneath.name !== "splash" && occasion?.endedSessionOf === undefined) return false;
    goToNamedRoute("navigation");
    return true;
  });

  return (
    <>
      <AssetImage path="image/backdrop-wd.svg" className="absolute inset-0 size-full bg-brand object-cover" />
      <WhiteStatusBarText />
      <div className="relative mb-(--keyboard) flex min-h-0 flex-1 flex-col overflow-y-auto pt-(--safe-top)">
        <div className="flex h-56 shrink-0 items-center justify-between text-white">
          <BackButton onPress={() => page.back()} />
          <button type="button" onClick={() => page.back()} className="p-16 text-14">
            Skip
          </button>
        </div>
        <div className="flex flex-col gap-8 px-24 pt-40 pb-32 text-white">
          <h1 className="font-bold text-24">Sign In</h1>
          <p className="text-14 leading-135">{occasion?.reason ?? "Selamat datang kembali di Velunda"}</p>
        </div>
        <div className="flex shrink-0 grow flex-col gap-24 rounded-t-8 bg-white px-24 pt-32 pb-[calc(24*var(--u)+var(--safe-bottom))]">
          <SignInForm />
          <SocialButtons
            onGoogle={() => read(SignInBloc).add(SignInEvent.signInByGoogle())}
            onApple={() => read(SignInBloc).add(SignInEvent.signInByApple())}
          />
          <p className="mt-auto text-center text-12">
            Belum punya akun?{" "}
            <span className="text-brand">
              <TextLink standalone onPress={() => pushNamedRoute("sign-up")}>
                Sign Up
              </TextLink>
            </span>
          </p>
        </div>
      </div>
    </>
  );
}

function SignInForm() {
  const [{ session }, bloc] = useBloc(SignInBloc);
  const [email, setEmail] = useState("");
  const [password, setPassword] = useState("");
  const { form, errors, isReady } = useFormCheck({
    email: isValidEmail(email) ? undefined : "Format email tidak sesuai.",
    password: passwordError(password),
  });
  const signIn = () => {
    if (!isReady()) return;
    hideKeyboard();
    bloc.add(SignInEvent.signIn({ email, password }));
  };

  return (
    <form className="flex flex-col gap-16">
      <FormFields ref={form} saving={session} className="contents">
        <TextField
          label="Email"
          hint="Email"
          kind="email"
          autoComplete="username"
          icon={EmailIcon}
          value={email}
          onChange={setEmail}
          errorText={errors.email}
        />
        <PasswordField
          label="Password"
          hint="Password"
          enterKeyHint="go"
          value={password}
          onChange={setPassword}
          onSubmit={signIn}
          errorText={errors.password}
        />
      </FormFields>
      <p className="self-end text-12 text-brand">
        <TextLink standalone onPress={() => pushNamedRoute("forgot-password")}>
          Lupa Password?
        </TextLink>
      </p>
      <Button label="Sign In" loading={isLoading(session)} onPress={signIn} />
    </form>
  );
}

/** Old passwords may break the rules for new passwords, so only the length is checked. */
function passwordError(password: string): string | undefined {
  if (!password) return "Password tidak boleh kosong.";
  return password.length < 8 ? "Password harus memiliki minimal 8 karakter" : undefined;
}
