/*
 * Presents the rules of an order's chat in a bottom sheet that can't be dismissed or dragged away,
 * so the member has to use its buttons. Cancelling closes it without a value. Agreeing is possible
 * once the checkbox is ticked, and adds an event to ChatRulesBloc. The bloc's accepting state then
 * drives the button's loading state, the form fields and the result of the sheet.
 */
import MoneyIcon from "icon:currency-dollar";
import PunishIcon from "icon:divide";
import EyeIcon from "icon:eye";
import UserIcon from "icon:user";
import WarningIcon from "icon:warning";
import { useState } from "react";
import { isLoading } from "@/core/loaded";
import type { Opened } from "@/core/navigator";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { ButtonPair } from "@/ui/buttons/Button";
import { Rules } from "@/ui/content/Rules";
import { FormFields } from "@/ui/forms/FormFields";
import { TermsCheckbox } from "@/ui/forms/terms";
import { useFormResult } from "@/ui/forms/useFormResult";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { ChatRulesBloc, ChatRulesEvent } from "../../chatRules.bloc";

const rules = [
  { text: "Chat ini diawasi oleh pihak Velunda.", icon: EyeIcon },
  { text: "Dilarang berkomunikasi / bertransaksi diluar Velunda.", icon: MoneyIcon },
  { text: "Dilarang meminta informasi lawan bicara kamu (alamat, no hp, email, dll).", icon: UserIcon },
  {
    text: "Pihak yang melanggar akan kehilangan hak sebagai customer Velunda & tidak akan mendapatkan pembelaan apapun ketika terjadi kendala saat bertransaksi.",
    icon: PunishIcon,
  },
  {
    text: "Apabila terbukti melanggar, pesanan ini akan dianggap selesai sekalipun ada kendala (saldo akan langsung cair & tidak bisa mengajukan komplain).",
    icon: WarningIcon,
  },
];

/**
 * Asks the member to accept the rules before they can write about an order. Resolves to true once the server has
 * confirmed this.
 */
export const showChatRulesSheet = (orderId: number): Opened<true> =>
  showBottomSheetView<true>((close) => <ChatRulesSheet orderId={orderId} onCancel={() => close()} />, {
    dismissible: false,
    draggable: false,
  });

/**
 * The cancel callback closes the sheet with no value, which the order chat takes as a refusal and
 * answers by closing its page.
 */
function ChatRulesSheet({ orderId, onCancel }: { orderId: number; onCancel: () => void }) {
  const [accepting, bloc] = useBloc(
    usePageBloc(() => new ChatRulesBloc(orderId)),
    (state) => state.accepting,
  );
  // Ticking the box changes only this state and enables the button. The bloc hears nothing until
  // the button is pressed.
  const [hasAgreed, setAgreed] = useState(false);
  // The component itself closes the sheet only on cancelling. The outcome of accepting is left to
  // this hook, which follows the state of the request.
  useFormResult(accepting);
  const buttons = (
    <ButtonPair
      left={{ label: "Batal", onPress: onCancel }}
      right={{
        label: "Setuju",
        enabled: hasAgreed,
        loading: isLoading(accepting),
        // Pressing only starts the request and doesn't close the sheet, because the promise may
        // resolve to true only after the server has confirmed.
        onPress: () => bloc.add(ChatRulesEvent.acceptOpenChat()),
      }}
    />
  );
  return (
    <SheetFrame footer={buttons}>
      <Rules title="Peraturan Chat" rules={rules} />
      <FormFields saving={accepting}>
        <TermsCheckbox value={hasAgreed} onChange={setAgreed} />
      </FormFields>
    </SheetFrame>
  );
}
