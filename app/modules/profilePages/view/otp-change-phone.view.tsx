/*
 * Ties the shared page for entering a code to phone.
 */
import { ContactCodePage } from "./widget/ChangeContactPage";

export default function PhoneCodePage() {
  return <ContactCodePage contact="phone" />;
}
