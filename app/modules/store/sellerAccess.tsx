import LockIcon from "icon:lock-key";
import { pushNamedRoute } from "@/core/navigator";
import { passesAccessGate } from "@/modules/access/passesAccessGate";
import { Button } from "@/ui/buttons/Button";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";

/** Opens the registration of a store, unless the user first has to sign in or complete the profile. */
export const registerAsSeller = () => passesAccessGate(() => pushNamedRoute("register-store"));

/**
 * Says that only sellers can use this feature, and offers to register, unless the user first has to sign in or complete
 * the profile.
 */
export const showLockedFeature = () =>
  passesAccessGate(() => showBottomSheetView((close) => <LockedFeatureSheet onClose={close} />));

function LockedFeatureSheet({ onClose }: { onClose: () => void }) {
  const register = () => {
    onClose();
    registerAsSeller();
  };
  return (
    <SheetFrame footer={<Button label="Daftar Sebagai Seller" onPress={register} />}>
      <div className="flex flex-col items-center gap-8 py-16 text-center">
        <h2 className="flex items-center gap-8 font-semibold text-14">
          <LockIcon className="size-20" />
          Fitur Terkunci
        </h2>
        <p className="text-12 text-ink-300 leading-135">Fitur-fitur ini hanya dapat di akses oleh Seller Velunda.</p>
      </div>
    </SheetFrame>
  );
}
