import SearchIcon from "icon:magnifying-glass";
import ClearIcon from "icon:x-circle-fill";
import type { ComponentProps, KeyboardEvent } from "react";
import { Spinner } from "../buttons/Button";
import { isForWordChoice } from "./keyboard";
import { useDraft } from "./useDraft";

interface SearchFieldProps extends Pick<ComponentProps<"input">, "autoFocus" | "ref"> {
  value: string;
  onChange?: (text: string) => void;
  /** Called when the keyboard's search key is pressed. */
  onSubmit?: (text: string) => void;
  /** Called after the clear button has emptied the field. */
  onClear?: () => void;
  /** Called when the empty field is tapped. If the field is not editable, called with every tap. */
  onPress?: () => void;
  hint?: string;
  /** "simple" has a light grey background, "plain" has no box. */
  look?: keyof typeof boxes;
  editable?: boolean;
  /** The search is running. Until it ends, the text can't be changed. */
  loading?: boolean;
}

/** A search field in one line. If it is not editable, `onPress` makes it a button, for example to open the search. */
export function SearchField({
  value,
  onChange,
  onSubmit,
  onClear,
  onPress,
  hint = "Cari di Velunda",
  look = "app",
  editable = true,
  loading = false,
  ...native
}: SearchFieldProps) {
  const [draft, setDraft] = useDraft(value);
  const type = (text: string) => {
    setDraft(text);
    onChange?.(text);
  };
  const clear = () => {
    type("");
    onClear?.();
  };
  const pressKey = (event: KeyboardEvent<HTMLInputElement>) => {
    if (event.key !== "Enter" || isForWordChoice(event)) return;
    event.currentTarget.blur();
    onSubmit?.(draft);
  };

  const box = `flex h-36 w-full min-w-0 items-center gap-8 ${boxes[look]}`;
  if (!editable && onPress) {
    return (
      <button type="button" onClick={onPress} className={box}>
        <SearchIcon className="size-18" />
        <span className={`truncate ${value ? "" : "text-grey"}`}>{value || hint}</span>
      </button>
    );
  }
  return (
    <label className={box}>
      {look !== "plain" && <SearchIcon className="size-18" />}
      <input
        {...native}
        type="search"
        aria-label={hint}
        placeholder={hint}
        value={draft}
        readOnly={!editable || loading}
        autoCapitalize="none"
        autoComplete="off"
        // otherwise, iPhones replace the names of games with words, and ' with ’, as in "Assassin's"
        autoCorrect="off"
        spellCheck={false}
        enterKeyHint="search"
        onChange={(event) => type(event.currentTarget.value)}
        onClick={() => !draft.trim() && onPress?.()}
        onKeyDown={pressKey}
        className="h-full min-w-0 flex-1 appearance-none leading-12 placeholder:text-grey [&::-webkit-search-cancel-button]:hidden"
      />
      {loading && <Spinner />}
      {!loading && draft && look !== "plain" && (
        <button
          type="button"
          aria-label="Hapus pencarian"
          // keeps the focus in the field, so that the keyboard stays open for the next search
          onMouseDown={(event) => event.preventDefault()}
          onClick={clear}
          className="-m-8 p-8"
        >
          <ClearIcon className="size-22" />
        </button>
      )}
    </label>
  );
}

const boxes = {
  app: "rounded-4 border border-line bg-white px-8 text-12 text-ink",
  dark: "rounded-4 bg-[#25282d] px-8 text-12 text-white",
  simple: "rounded-4 bg-surface px-8 text-12 text-ink",
  plain: "font-semibold text-14 [&>input]:placeholder:text-ink",
};
