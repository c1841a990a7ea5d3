/*
 * Joins the chat of a complaint with the actions that its viewer can take. The room supplies both
 * the messages and the facts about the complaint, and everything outside the chat waits until
 * these facts are there. Both the menu in the top bar and the seller's first answer depend on
 * followUpsOf, so they follow the same rules. Whether the talk is open decides if the menu and the
 * button under a message appear, or the closing notice instead.
 */
import MoreIcon from "icon:dots-three";
import { useBloc } from "@/core/useBloc";
import { ChatRoom } from "@/modules/chat/ChatRoom";
import { ChatRooms, useChatRoom } from "@/modules/chat/chatRooms";
import { statusOf } from "@/modules/transaction/orderStatus";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { barTapArea } from "@/ui/buttons/tapArea";
import { closingFirst, showListBottomSheet } from "@/ui/popups/showListBottomSheet";
import { LiveStatus } from "../ComplaintStatus";
import type { ComplaintChatModel } from "../complaint.model";
import {
  openAcceptComplaint,
  openApproveSolution,
  openCancelComplaintConfirm,
  requestAdminHelp,
} from "../complaintActions";
import { type ComplaintFacts, complaintTalk } from "../complaintTalk";
import { type FollowUp, followUpLabels, followUpsOf } from "../followUps";
import { openChangeSolution } from "../openChangeSolution";
import { orderComplaint } from "../orderComplaint";
import { ComplaintHead } from "./widget/ComplaintHead";
import { SolutionButton } from "./widget/SolutionButton";

/**
 * The rooms are held at module level, so they outlive a single visit to the page.
 */
const complaintTalks = new ChatRooms<ComplaintChatModel, ComplaintFacts>();

interface DetailComplaintProps {
  id_invoice_toko: number;
  is_buyer: boolean;
}

/** The page of a complaint: its status, the possible actions, and the chat of buyer, seller and staff. */
export default function DetailComplaintView({ id_invoice_toko: id, is_buyer: isBuyer }: DetailComplaintProps) {
  const room = useChatRoom(complaintTalks, complaintTalk(id, isBuyer));
  const [about] = useBloc(room, (state) => state.about);
  // The two places for SolutionButton exclude each other. If latestChange is 42, message 42
  // carries the button for both sides, and nothing stands above the composer. If it is null, no
  // message matches, and only a seller who still owes the first answer sees the button above the
  // composer.
  return (
    <>
      <AppTopBar
        title="Detail Komplain"
        actions={about && isTalkOpen(about) && <FollowUpButton about={about} isBuyer={isBuyer} />}
      />
      <ChatRoom
        of={room}
        withDay="always"
        head={(about) => <ComplaintHead about={about} isBuyer={isBuyer} />}
        underText={({ id, isOwn }) =>
          about && id !== null && id === about.latestChange && isTalkOpen(about) ? (
            <div className="pt-16 pb-4">
              <SolutionButton order={about.order} isOwn={isOwn} height={28} />
            </div>
          ) : null
        }
        aboveComposer={(about) =>
          !isBuyer &&
          awaitsFirstAnswer(about) && (
            <div className="px-16 py-12">
              <SolutionButton order={about.order} isOwn={false} />
            </div>
          )
        }
        ending={(about) => !isTalkOpen(about) && <Ending order={about.order} />}
      />
      <LiveStatus complaint={about && orderComplaint(about.order, about.charge, isBuyer)} />
    </>
  );
}

/**
 * Whether the seller still has to answer the first solution. The button for this stands above the composer. For a
 * changed solution, the button is in the message that announces the change.
 */
function awaitsFirstAnswer(about: ComplaintFacts) {
  // Either a later change or an approval means that the first solution no longer waits for an
  // answer.
  if (about.latestChange !== null || about.order.recomplainApprovedAt !== null) return false;
  // The seller's follow-ups are asked for, hence false. Either "approve" or "finish" counts as an
  // answer that is still due.
  return followUpsOf(about, false).some((name) => name === "approve" || name === "finish");
}

/**
 * Only the exact value 0 means open; any other value, including null, closes the talk.
 */
const isTalkOpen = ({ order }: ComplaintFacts) => order.disableChat === 0;

function Ending({ order }: Pick<ComplaintFacts, "order">) {
  // A closed talk alone does not prove a settled complaint, so with any other status the notice is
  // left out.
  const isSettled = ["complete", "declined"].includes(statusOf(order));
  return (
    isSettled && <p className="rounded-4 bg-ink/10 p-8 text-center text-12 leading-135">Komplain telah diselesaikan.</p>
  );
}

function FollowUpButton({ about, isBuyer }: { about: ComplaintFacts; isBuyer: boolean }) {
  const { order } = about;
  // The Record type requires an action for each FollowUp, so a new one fails to compile until it
  // is handled here.
  const actions: Readonly<Record<FollowUp, () => unknown>> = {
    help: () => requestAdminHelp(order, isBuyer),
    finish: () => openAcceptComplaint(order),
    change: () => openChangeSolution(order),
    approve: () => openApproveSolution(order),
    cancel: () => openCancelComplaintConfirm(order),
  };
  // The entries are worked out on each press from the current facts, and they keep the order that
  // followUpsOf gives.
  const open = () =>
    showListBottomSheet({
      title: "Tindak Lanjuti Komplain",
      entries: followUpsOf(about, isBuyer).map((name) => ({
        label: followUpLabels[name],
        onPress: closingFirst(() => void actions[name]()),
      })),
    });
  return (
    <button type="button" aria-label="Tindak Lanjuti Komplain" onClick={open} className={barTapArea}>
      <MoreIcon className="size-24" />
    </button>
  );
}
