import IdentityIcon from "icon:identification-badge-fill";
import { Button } from "../buttons/Button";
import { tapArea } from "../buttons/tapArea";
import { IllustratedMessage } from "../content/IllustratedMessage";
import { SheetFrame, showBottomSheetView } from "../popups/sheet";

interface RegisteredProps {
  onDark?: boolean;
}

/** The badge of a member whose identity card was checked by the marketplace. A tap explains the badge. */
export const RegisteredMark = (look: RegisteredProps) => (
  <button type="button" onClick={explain} className={`shrink-0 ${tapArea}`}>
    <RegisteredIcon {...look} />
  </button>
);

/** Only the picture of the badge: a tap explains nothing. */
export const RegisteredIcon = ({ onDark = false }: RegisteredProps) => (
  <IdentityIcon label="Akun Registered" className={`size-14 ${onDark ? "text-white" : "text-success"}`} />
);

function explain() {
  showBottomSheetView((close) => (
    <SheetFrame footer={<Button label="OK" onPress={close} />}>
      <IllustratedMessage
        title="Akun Registered"
        message="Akun ini sudah melakukan proses registrasi data diri kepada pihak Velunda."
        image="image/img_verified_illustration.svg"
      />
    </SheetFrame>
  ));
}
