/** Only the picture of a switch. To let the user change a setting, use `SwitchRow`. */
export function ToggleSwitch({ on }: { on: boolean }) {
  return (
    <span
      className={`flex h-20 w-32 items-center rounded-full transition-colors duration-200 forced-colors:border ${on ? "stands-out bg-brand" : "bg-line"}`}
    >
      <span
        className={`size-12 rounded-full bg-white forced-colors:bg-[CanvasText] transition-transform duration-200 ${on ? "translate-x-16" : "translate-x-[calc(3*var(--u))]"}`}
      />
    </span>
  );
}
