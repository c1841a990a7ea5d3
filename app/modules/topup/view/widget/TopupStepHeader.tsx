/*
 * Draws the bar above a checkout step, with a coloured step label and a title. The title is a
 * heading or, if `onTitleTap` is given, a button with an info icon.
 */
import InfoIcon from "icon:info";

interface TopupStepHeaderProps {
  step: string;
  title: string;
  /** Makes the title a button that calls this function. */
  onTitleTap?: () => void;
}

export function TopupStepHeader({ step, title, onTitleTap }: TopupStepHeaderProps) {
  // `min-w-0` lets the text shrink below its natural width, so a long title is cut off.
  const words = <span className="min-w-0 truncate">{title}</span>;
  return (
    <div className="flex h-28 overflow-hidden rounded-4 bg-brand/10 text-12">
      <span className="flex shrink-0 items-center bg-brand pr-20 pl-12 font-semibold text-white [clip-path:polygon(0_0,100%_0,calc(100%-10*var(--u))_100%,0_100%)]">
        {step}
      </span>
      {onTitleTap ? (
        <button type="button" onClick={onTitleTap} className="flex min-w-0 flex-1 items-center gap-4 px-8 font-medium">
          {words}
          <InfoIcon className="size-14 shrink-0 text-grey-mid" />
        </button>
      ) : (
        <h2 className="flex min-w-0 flex-1 items-center px-8 font-medium">{words}</h2>
      )}
    </div>
  );
}
