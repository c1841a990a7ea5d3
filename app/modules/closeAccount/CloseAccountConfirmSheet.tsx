/*
 * Asks the member in a bottom sheet whether to close the account, and shows whose account it is
 * and the reason given. `confirmCloseAccount` opens the sheet and waits. Each button closes the
 * sheet's page with true or false, which becomes the answer.
 */
import QuestionIcon from "icon:chat-circle-dots";
import { useBack, usePage } from "@/core/page";
import type { UserModel } from "@/modules/profile/profile.model";
import { ButtonPair } from "@/ui/buttons/Button";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { UserSummaryCard } from "./view/widget/UserSummaryCard";

interface CloseAccountConfirmSheetProps {
  /**
   * Null if the profile has no value yet. The sheet still opens, with a summary card that lacks
   * the details.
   */
  user: UserModel | null;
  reason: string;
}

export async function confirmCloseAccount(account: CloseAccountConfirmSheetProps): Promise<boolean> {
  const answer = await showBottomSheetView<boolean>(() => <CloseAccountConfirmSheet {...account} />, {
    dismissible: false,
    draggable: false,
  });
  // Anything but an explicit true counts as a refusal, because closing the account can't be
  // undone.
  return answer === true;
}

function CloseAccountConfirmSheet({ user, reason }: CloseAccountConfirmSheetProps) {
  const page = usePage();
  // Only the buttons close this sheet.
  useBack(() => true);
  return (
    <SheetFrame
      footer={
        <ButtonPair
          gap={16}
          left={{ label: "Batal", onPress: () => page.close(false) }}
          right={{ label: "Ya, Tutup Akun", color: "danger", onPress: () => page.close(true) }}
        />
      }
    >
      <div className="flex flex-col gap-16">
        <h2 className="text-center font-medium text-16">Apa Kamu Yakin Tutup Akun?</h2>
        <UserSummaryCard user={user} />
        <div className="flex items-center gap-10 rounded-4 border border-line px-10 py-8 text-12 leading-135">
          <QuestionIcon />
          <div className="flex min-w-0 flex-1 flex-col gap-2 break-words">
            <h3 className="font-medium">Alasan Tutup Akun</h3>
            <p>{reason}</p>
          </div>
        </div>
      </div>
    </SheetFrame>
  );
}
