/*
 * Lets the user search the contacts' phone numbers in a bottom sheet and hands back the one that
 * is tapped. The list of numbers is built once, the search text filters it on each render, and a
 * tap closes the sheet with the number as its result.
 */
import SearchIcon from "icon:magnifying-glass";
import { useState } from "react";
import { VList } from "virtua";
import { usePage } from "@/core/page";
import type { Contact } from "@/platform/contacts";
import { TextField } from "@/ui/fields/TextField";
import { EmptyState } from "@/ui/loading/EmptyState";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { type ContactNumber, numbersOf, searchContacts } from "./contactSearch";

/** Opens a bottom sheet in which the user picks a contact's phone number. */
export function pickPhoneNumber(contacts: readonly Contact[]): Promise<string | undefined> {
  // Built before the sheet opens, so that typing only repeats the search and not this step.
  const numbers = numbersOf(contacts);
  return showBottomSheetView<string>(() => <ContactPickerSheet numbers={numbers} />, { maxHeight: "95%" });
}

function ContactPickerSheet({ numbers }: { numbers: readonly ContactNumber[] }) {
  const page = usePage();
  const [search, setSearch] = useState("");
  const found = searchContacts(numbers, search);
  // The empty state appears both when there are no numbers at all and when the search matches
  // none.
  return (
    <SheetFrame showClose>
      <div className="flex h-screen min-h-0 flex-col gap-8">
        <TextField
          hint="Cari Kontak"
          kind="name"
          value={search}
          onChange={setSearch}
          compact
          suffix={<SearchIcon className="size-20" />}
        />
        {found.length ? (
          <VList data={found} className="flex-1 overscroll-contain">
            {(contact, index) => (
              <ContactRow key={index} contact={contact} onPress={() => page.close(contact.number)} />
            )}
          </VList>
        ) : (
          <EmptyState title="Oops, Belum Ada Data Kontak" message="Kontak belum tersedia" />
        )}
      </div>
    </SheetFrame>
  );
}

/**
 * A contact without a name shows "#" in the circle and its number on both lines. Spreading the
 * name splits it by code points, so an emoji at the start isn't cut in half.
 */
function ContactRow({ contact: { name, number }, onPress }: { contact: ContactNumber; onPress: () => void }) {
  return (
    <button
      type="button"
      onClick={onPress}
      className="flex w-full items-center gap-12 border-line border-b py-8 text-left text-12 leading-135 active:bg-surface"
    >
      <span
        aria-hidden
        className="flex size-36 shrink-0 items-center justify-center rounded-full font-medium text-14 text-white"
        style={{ background: `hsl(${hueOf(name)} 45% 45%)` }}
      >
        {[...name][0]?.toUpperCase() ?? "#"}
      </span>
      <span className="flex min-w-0 flex-col">
        <span className="truncate font-medium">{name || number}</span>
        <span className="text-ink-300">{number}</span>
      </span>
    </button>
  );
}

/** The hue behind a contact's initial. The same name always has the same hue. */
function hueOf(name: string): number {
  // The remainder keeps the hue between 0 and 359. For "Al", "A" gives 65, then "l" gives (65 * 31
  // + 108) % 360 = 323. An empty name gives 0.
  return [...name].reduce((hue, letter) => (hue * 31 + letter.charCodeAt(0)) % 360, 0);
}
