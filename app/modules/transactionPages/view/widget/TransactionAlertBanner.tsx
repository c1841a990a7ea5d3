import { useBloc } from "@/core/useBloc";
import { AppBloc } from "@/services/app.bloc";
import { SideStatusCard } from "@/ui/content/SideStatusCard";

/** A notice for buyers. The marketplace can switch it on, and sets its text. */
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

/** The server can put any JSON into `alertTransaction`, so its fields are checked here. */
function descriptionOf(alert: unknown): string | null {
  if (typeof alert !== "object" || !alert || !("show" in alert) || !("description" in alert)) return null;
  return alert.show === true && typeof alert.description === "string" ? alert.description : null;
}
