import { useEffect } from "react";
import { read } from "@/core/blocs";
import { goToNamedRoute } from "@/core/navigator";
import { SignUpBloc } from "../../signUp.bloc";

/** Starts the registration again if the answers of the first step are missing, for example after a reload. */
export function useBegunRegistration() {
  useEffect(() => {
    if (!read(SignUpBloc).state.fullName) goToNamedRoute("sign-up");
  }, []);
}
