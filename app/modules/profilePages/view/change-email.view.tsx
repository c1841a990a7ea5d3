/*
 * Ties the shared page for changing a contact to e-mail.
 */
import { ChangeContactPage } from "./widget/ChangeContactPage";

export default function ChangeEmailPage() {
  return <ChangeContactPage contact="email" />;
}
