/*
 * Ties the shared page for entering a code to e-mail.
 */
import { ContactCodePage } from "./widget/ChangeContactPage";

export default function EmailCodePage() {
  return <ContactCodePage contact="email" />;
}
