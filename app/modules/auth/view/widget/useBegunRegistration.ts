import { useEffect } from "react";
import { read } from "@/core/blocs";
import { goToNamedRoute } from "@/core/navigator";
import { SignUpBloc } from "../../signUp.bloc";

/** For the later steps: a reloaded one has lost the answers before it, so that the registration begins again. */
export function useBegunRegistration() {
  useEffect(() => {
    if (!read(SignUpBloc).state.fullName) goToNamedRoute("sign-up");
  }, []);
}
