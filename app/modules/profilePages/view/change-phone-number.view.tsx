/*
 * Ties the shared page for changing a contact to phone.
 */
import { ChangeContactPage } from "./widget/ChangeContactPage";

export default function ChangePhonePage() {
  return <ChangeContactPage contact="phone" />;
}
