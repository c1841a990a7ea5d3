/*
 * Draws one address as a card, in two variants that share the frame, the alias line, the pin label
 * and the text helpers. AddressCard is an article with a row of buttons supplied by its caller;
 * SelectableAddressCard is itself one big button. Missing texts turn into dashes through orDash,
 * so a card keeps its lines when an address is incomplete.
 */
import ChosenIcon from "icon:check-circle-fill";
import PinIcon from "icon:map-pin";
import type { ReactNode } from "react";
import type { AddressModel } from "@/modules/profile/address.model";
import { DividerLine } from "@/ui/content/DividerLine";

const card = "rounded-8 border border-line bg-white p-12 text-12 leading-135";

/** An address in the address book, with its buttons. */
export function AddressCard({ address, actions }: { address: AddressModel; actions: ReactNode }) {
  return (
    <article aria-label={address.addressAlias ?? undefined} className={`flex flex-col gap-4 ${card}`}>
      <Alias address={address} className="line-clamp-2 font-semibold" />
      <DividerLine verticalMargin={4} />
      <span className="font-semibold">{orDash(address.receipientAs)}</span>
      <span>{orDash(address.receipientPhone)}</span>
      <span className="line-clamp-2">{lineOf(address, " ")}</span>
      <PinLabel isPinned={Boolean(address.location)} />
      <div className="mt-8 flex gap-8">{actions}</div>
    </article>
  );
}

/**
 * The caller decides what is chosen. That is independent of the "Utama" badge, which follows
 * isSelected in the address itself, so a card can show either mark, both or neither.
 */
interface SelectableAddressCardProps {
  address: AddressModel;
  chosen: boolean;
  onPress: () => void;
}

/** An address in the list of `AddressChoiceSheet`. */
export function SelectableAddressCard({ address, chosen, onPress }: SelectableAddressCardProps) {
  // The content consists of spans because HTML allows no block elements or further buttons inside
  // a button.
  return (
    <button
      type="button"
      aria-pressed={chosen}
      onClick={onPress}
      className={`flex w-full items-center gap-12 text-left ${card}`}
    >
      <span className="flex min-w-0 flex-1 flex-col gap-4">
        <Alias address={address} className="line-clamp-4 font-medium" />
        <span className="font-medium">{orDash(address.receipientAs)}</span>
        <span className="line-clamp-2">{lineOf(address, ", ")}</span>
        <PinLabel isPinned={Boolean(address.location)} />
      </span>
      {chosen && <ChosenIcon className="size-24 text-brand" />}
    </button>
  );
}

function Alias({ address, className }: { address: AddressModel; className: string }) {
  return (
    <span className="flex items-center gap-8">
      <span className={`min-w-0 break-words ${className}`}>{orDash(address.addressAlias)}</span>
      {address.isSelected === 1 && (
        <span className="shrink-0 rounded-2 bg-brand px-6 py-2 font-medium text-10 text-white">Utama</span>
      )}
    </span>
  );
}

function PinLabel({ isPinned }: { isPinned: boolean }) {
  return (
    <span className={`flex items-center gap-4 text-10 ${isPinned ? "text-success" : "text-ink-300"}`}>
      <PinIcon className="size-16" />
      {isPinned ? "Sudah Pinpoint" : "Belum Pinpoint"}
    </span>
  );
}

/**
 * Joins street, district, city and postal code. With ", " before the postal code, "Jl. Melati 5",
 * no district, "Bandung" and "40111" give "Jl. Melati 5 -, Bandung, 40111".
 */
export function lineOf(
  { addressName, districtName, cityName, postalCode }: AddressModel,
  beforePostalCode: string,
): string {
  // Without a street the whole line shrinks to one dash, even if district or city are known.
  if (!addressName) return "-";
  return `${addressName} ${orDash(districtName)}, ${orDash(cityName)}${beforePostalCode}${orDash(postalCode)}`;
}

/**
 * Uses || and not ??, so an empty text becomes a dash just as null does.
 */
export const orDash = (text: string | null) => text || "-";
