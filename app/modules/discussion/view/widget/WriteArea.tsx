/*
 * Chooses what the bottom of a discussion offers: a notice for a product that is closed to
 * discussion, a line for guests to sign in, or the field for writing. The text lives in the
 * `MessageBloc` that is passed in and is reached through `useMessage`, while the question being
 * answered belongs to the parent and comes in as `replyTarget`. After a message has been sent, the
 * callbacks tell the parent to end the reply or to show the new question. Pictures take another
 * path, through the media picker and the caption page.
 */
import SendIcon from "icon:paper-plane-right-fill";
import AttachIcon from "icon:paperclip";
import RefusedIcon from "icon:warning";
import CloseIcon from "icon:x";
import type { ComponentProps } from "react";
import { signInForThis } from "@/core/api";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import type { ProductModel } from "@/modules/product/product.model";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { openMediaPickerSheet } from "@/services/media";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { TextLink } from "@/ui/buttons/TextLink";
import { tapArea } from "@/ui/buttons/tapArea";
import { FieldButton, TextField } from "@/ui/fields/TextField";
import { TermsLink } from "@/ui/forms/terms";
import type { DiscussionBloc } from "../../discussion.bloc";
import type { DiscussionModel } from "../../discussion.model";
import { answeredName, isOpenToDiscussion } from "../../discussionRights";
import type { MessageBloc } from "../../message.bloc";
import { openImageCaption } from "./DiscussionImageCaptionPage";
import { Refusal } from "./Refusal";
import { useMessage } from "./useMessage";

interface WriteAreaProps {
  discussion: DiscussionBloc;
  writing: MessageBloc;
  /**
   * Handed on to the text field, so the parent can reach it. The type is taken from the field's
   * own props and follows them.
   */
  fieldRef: ComponentProps<typeof TextField>["ref"];
  product: ProductModel;
  /** The question that the member is answering. */
  replyTarget: DiscussionModel | null;
  /**
   * Called when the member presses the cross, and also after a message was sent, unless the reply
   * should stay open.
   */
  onStopReplying: () => void;
  /** Called after a new question without a picture was published: it is at the top of the discussion. */
  onAsked: () => void;
}

/** The bottom of a discussion: the field for questions and answers, or the reason why the user can't write. */
export function WriteArea({ replyTarget, onStopReplying, ...area }: WriteAreaProps) {
  const [user] = useBloc(ProfileBloc, (state) => valueIn(state.user));
  // Only null counts as a guest. If `user` is undefined, neither the sign-in line nor the field
  // appears, so a member isn't asked to sign in before the profile is known.
  const isGuest = user === null;
  return (
    <BottomActionBar liftAboveKeyboard>
      <div aria-live="polite">
        {replyTarget && (
          <p className="flex items-center gap-8 pb-8 text-12 leading-135">
            <span className="min-w-0 flex-1 truncate">
              Membalas diskusi <b className="font-medium">{answeredName(replyTarget, user ?? null)}</b>
            </span>
            <button type="button" aria-label="Batal membalas" onClick={onStopReplying} className={tapArea}>
              <CloseIcon className="size-16" />
            </button>
          </p>
        )}
      </div>
      {!isOpenToDiscussion(area.product) && <SoldNotice />}
      {isOpenToDiscussion(area.product) && isGuest && <SignInLine />}
      {isOpenToDiscussion(area.product) && user && (
        <WriteBox {...area} discussId={replyTarget?.id ?? null} onStopReplying={onStopReplying} />
      )}
    </BottomActionBar>
  );
}

/**
 * Takes precedence over the sign-in line: a guest sees this notice too, since signing in wouldn't
 * open the discussion.
 */
const SoldNotice = () => (
  <p className="text-center text-12 leading-135">
    Barang ini telah terjual. Untuk informasi lebih lanjut, silahkan baca{" "}
    <TermsLink chapter="diskusi">Terms & Condition</TermsLink>.
  </p>
);

const SignInLine = () => (
  <p className="text-center text-12 leading-135">
    <span className="text-brand">
      <TextLink standalone onPress={signInForThis}>
        Masuk
      </TextLink>
    </span>{" "}
    dulu untuk ikut berdiskusi ya.
  </p>
);

interface WriteBoxProps extends Omit<WriteAreaProps, "product" | "replyTarget"> {
  /**
   * The id of the question being answered, or null for a new question.
   */
  discussId: number | null;
}

function WriteBox({ discussion, discussId, writing, fieldRef, onStopReplying, onAsked }: WriteBoxProps) {
  const { message, refusal, isSending, field, send } = useMessage({
    writing,
    discussion,
    discussId,
    // `answered` is the question the message was sent for, `discussId` the one chosen now. If the
    // member answers question 5 and picks question 8 before the server replies, 5 differs from 8
    // and the reply to 8 stays open. For a new question both can be null, and then
    // `onStopReplying` runs before `onAsked`.
    onSent(answered, hasMore) {
      // the reply stays open if the member has meanwhile chosen another question or typed more text
      if (answered === discussId && !hasMore) onStopReplying();
      // Doesn't depend on `hasMore`: the new question has been published even if the member is
      // already typing the next text.
      if (answered === null) onAsked();
    },
  });
  // The picture goes to the caption page together with the current `discussId`, so it answers the
  // same question as a text would. The text in the field isn't handed over.
  const attach = () =>
    openMediaPickerSheet((image) => void openImageCaption({ discussion, discussId, image }), {
      width: 1080,
      height: 1920,
    });
  // The field is told about the refusal but doesn't print it, because `Refusal` below shows the
  // same message with its link. Pressing send with only blanks does nothing.
  return (
    <>
      <TextField
        {...field}
        ref={fieldRef}
        hint="Tulis diskusi disini"
        errorText={refusal?.message}
        showErrorText={false}
        prefix={<FieldButton icon={AttachIcon} label="Lampirkan foto" onPress={attach} />}
        suffix={
          <FieldButton
            icon={refusal ? RefusedIcon : SendIcon}
            label="Kirim"
            color={refusal ? "danger" : "ink"}
            loading={isSending}
            onPress={() => message.trim() && send()}
          />
        }
      />
      {refusal && <Refusal refusal={refusal} />}
    </>
  );
}
