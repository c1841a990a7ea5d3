/*
 * Draws a divider with the word "ATAU" and a row of two icon buttons below it. It does no signing
 * in itself: a press only calls the callback that the parent has passed for that button.
 */
import AppleIcon from "icon:apple-logo-fill";
import GoogleIcon from "icon:google-logo-bold";
import type { Icon } from "@/ui/icon";

interface SocialButtonsProps {
  onGoogle: () => void;
  onApple: () => void;
}

/** The buttons for Google and Apple, below the forms for signing in and signing up. */
export function SocialButtons({ onGoogle, onApple }: SocialButtonsProps) {
  return (
    <div className="flex flex-col items-center gap-24">
      <div className="flex items-center gap-16 self-stretch text-12 text-ink-300">
        <span className="h-px flex-1 bg-line" />
        ATAU
        <span className="h-px flex-1 bg-line" />
      </div>
      <div className="flex gap-12">
        <SocialButton icon={GoogleIcon} label="Google" onPress={onGoogle} />
        <SocialButton icon={AppleIcon} label="Apple" onPress={onApple} />
      </div>
    </div>
  );
}

/**
 * The logo is the only content, so `aria-label` gives the button its name for screen readers.
 * `type="button"` keeps a press from submitting a form around it.
 */
function SocialButton({ icon: Logo, label, onPress }: { icon: Icon; label: string; onPress: () => void }) {
  return (
    <button
      type="button"
      aria-label={label}
      onClick={onPress}
      className="flex size-40 items-center justify-center rounded-4 border border-line active:bg-surface"
    >
      <Logo className="size-20" />
    </button>
  );
}
