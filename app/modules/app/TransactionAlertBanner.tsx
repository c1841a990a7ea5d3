import { useBloc } from "@/core/useBloc";
import { SideStatusCard } from "@/ui/SideStatusCard";
import { AppBloc } from "./app.bloc";

/** A notice about payments that the marketplace can switch on for everybody. */
export function TransactionAlertBanner() {
  const [description] = useBloc(AppBloc, (state) => descriptionOf(state.alertTransaction));
  if (!description) return null;
  return (
    <div className="pb-[12px] text-ink-300">
      <SideStatusCard type="custom" backgroundColor="#edf6ff" sideColor="#0065c2">
        {description}
      </SideStatusCard>
    </div>
  );
}

/** The switch holds whatever the server put there. */
function descriptionOf(alert: unknown): string | null {
  if (typeof alert !== "object" || !alert || !("show" in alert) || !("description" in alert)) return null;
  return alert.show === true && typeof alert.description === "string" ? alert.description : null;
}
