/** A text painted from top to bottom in several colours. */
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
