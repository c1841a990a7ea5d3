import ClockIcon from "icon:clock";

/** The time at which an order or a complaint is cancelled or completed automatically. */
export const EndTime = ({ children: time }: { children: string }) => (
  <span className="flex items-center justify-end gap-4 font-semibold text-alert">
    <ClockIcon className="size-12" />
    {time}
  </span>
);
