/** A bullet list in the text size and colour of its parent. */
export function BulletList({ items }: { items: readonly string[] }) {
  return (
    <ul className="flex flex-col gap-14">
      {items.map((item) => (
        <li key={item} className="flex items-start gap-12 leading-12">
          <span className="mt-[5px] size-4 shrink-0 rounded-full bg-current" />
          {item}
        </li>
      ))}
    </ul>
  );
}
