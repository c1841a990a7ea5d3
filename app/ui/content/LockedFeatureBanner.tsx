import LockIcon from "icon:lock-key";
import { Button } from "../buttons/Button";

/** Tells users who are not sellers that a feature is locked, and leads to the registration. For dark backgrounds. */
export function LockedFeatureBanner({ onRegister }: { onRegister: () => void }) {
  return (
    <div className="flex h-100 items-center gap-16 rounded-8 bg-white/15 px-12 text-white">
      <span className="flex size-64 shrink-0 items-center justify-center rounded-full bg-white/15">
        <LockIcon className="size-24" />
      </span>
      <div className="flex shrink-0 flex-col gap-4">
        <p className="font-semibold text-12">Fitur Terkunci</p>
        <p className="text-10 text-white/70">Daftar untuk membuka akses.</p>
      </div>
      <div className="ml-auto w-160 min-w-0">
        <Button label="Daftar" variant="light" textColor="brand" onPress={onRegister} />
      </div>
    </div>
  );
}
