import ClockIcon from "icon:clock";

/** When an order ends by itself unless somebody acts. */
export const EndTime = ({ children: time }: { children: string }) => (
  <span className="flex items-center justify-end gap-4 font-semibold text-alert">
    <ClockIcon className="size-12" />
    {time}
  </span>
);
