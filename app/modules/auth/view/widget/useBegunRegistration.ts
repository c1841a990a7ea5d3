import { useEffect } from "react";
import { read } from "@/core/blocs";
import { goToNamedRoute } from "@/core/navigator";
import { SignUpBloc } from "../../signUp.bloc";

/** For the later steps: after a reload the earlier answers are lost, and the registration starts again. */
export function useBegunRegistration() {
  useEffect(() => {
    if (!read(SignUpBloc).state.fullName) goToNamedRoute("sign-up");
  }, []);
}
