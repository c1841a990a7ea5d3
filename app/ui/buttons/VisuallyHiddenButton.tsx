interface VisuallyHiddenButtonProps {
  label: string;
  onPress: () => void;
  /** Classes for the button's place while it is visible, for example "top-8 left-16". */
  place: string;
}

/** A button for users of a keyboard or a screen reader. It is visible only while it has the focus. */
export const VisuallyHiddenButton = ({ label, onPress, place }: VisuallyHiddenButtonProps) => (
  <button
    type="button"
    onClick={onPress}
    className={`sr-only focus-visible:not-sr-only focus-visible:absolute focus-visible:z-20 focus-visible:rounded-4 focus-visible:bg-white focus-visible:px-12 focus-visible:py-8 focus-visible:text-12 focus-visible:text-ink ${place}`}
  >
    {label}
  </button>
);
