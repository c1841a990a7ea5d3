import RightIcon from "icon:check-circle-fill";
import WrongIcon from "icon:x-circle-fill";

/** The mark at the end of a field that has been checked. */
export function FieldBadge({ isRight }: { isRight: boolean }) {
  return isRight ? (
    <RightIcon className="size-20 text-success" label="Benar" />
  ) : (
    <WrongIcon className="size-20 text-danger" label="Salah" />
  );
}
