/** A text with a vertical colour gradient. */
export function GradientLabel({ text, colors }: { text: string; colors: readonly string[] }) {
  return (
    <span
      className="bg-clip-text text-transparent"
      style={{ backgroundImage: `linear-gradient(to bottom, ${colors.join()})` }}
    >
      {text}
    </span>
  );
}
