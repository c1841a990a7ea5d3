/*
 * Renders the field components in many looks and states, grouped into named pieces, so that they
 * can be seen and tried side by side. Each section with interactive samples keeps their values in
 * its own React state. Several samples in a section often share one value, so a change in one of
 * them also shows how the others react to it. Samples with a fixed value or an empty handler stay
 * in the state they demonstrate.
 */
import CalendarIcon from "icon:calendar-blank";
import MailIcon from "icon:envelope-simple";
import { useState } from "react";
import { nowDateTime } from "@/core/clock";
import { formatDate } from "../format/dates";
import { PasswordRuleRow } from "../forms/PasswordRuleRow";
import { TermsCheckbox } from "../forms/terms";
import { Piece } from "../gallery/GalleryPage";
import { Checkbox } from "./Checkbox";
import { CheckList } from "./CheckList";
import { CodeInput } from "./CodeInput";
import { InfoCheckbox } from "./InfoCheckbox";
import { PasswordField } from "./PasswordField";
import { PhotoSlot } from "./PhotoSlot";
import { PinAddressTile } from "./PinAddressTile";
import { pickDate } from "./pickDate";
import { QuantityStepper } from "./QuantityStepper";
import { RadioRow } from "./RadioRow";
import { SearchField } from "./SearchField";
import { StarRating } from "./StarRating";
import { SwitchRow } from "./SwitchRow";
import { TextField } from "./TextField";

/**
 * For samples that take a handler but have no state to change. It is one constant function, so it
 * can be passed to handlers of any name, such as `onPress`, `onAdd` or `onRetry`.
 */
const nothing = () => {};

/**
 * Holds no state itself. A change in one section therefore renders that section again, and not the
 * whole page.
 */
export default function Fields() {
  return (
    <>
      <TextFields />
      <PasswordFields />
      <SearchFields />
      <CodeInputs />
      <Choices />
      <Dates />
      <Photos />
      <SmallControls />
    </>
  );
}

/**
 * The samples that spread `field` show one common text. What is typed into the email sample is
 * thus also given to the `numberOnly` sample, even if it contains letters.
 */
function TextFields() {
  const [text, setText] = useState("");
  // An amount is kept as plain digits, the form that `readTyped` returns for the kind `currency`.
  // The help text prints this state unformatted, so the stored value can be compared with what the
  // field shows.
  const [amount, setAmount] = useState("1500000");
  // Kept apart from `text`, so that this long sentence fills the multi-line sample and doesn't end
  // up in the single-line ones.
  const [story, setStory] = useState("Kartu disimpan di dalam binder sejak dibeli dan belum pernah dimainkan.");
  const field = { value: text, onChange: setText };
  return (
    <>
      <Piece name="TextField boxed">
        <TextField {...field} label="Nama Etalase" hint="Nama Etalase" />
        <TextField
          {...field}
          label="Email"
          kind="email"
          hint="Email"
          autoComplete="email"
          icon={MailIcon}
          errorText="Format email tidak sesuai."
        />
        <TextField {...field} hint="Hanya garis merah" errorText="Salah" showErrorText={false} />
        <TextField
          value={amount}
          onChange={setAmount}
          kind="currency"
          label="Harga"
          prefix="Rp"
          hint="0"
          help={`Nilai: ${amount}`}
        />
        <TextField {...field} kind="numberOnly" hint="Berat Produk" suffix="gram" compact />
        <TextField value="Jakarta Selatan" enabled={false} label="Kota" />
        <TextField value={story} onChange={setStory} kind="multiLine" label="Deskripsi" minLines={3} maxLines={5} />
      </Piece>
      <Piece name="TextField filledLine">
        <TextField {...field} look="filledLine" hint="Catatan untuk penjual" />
      </Piece>
      <Piece name="TextField underlined">
        <TextField {...field} look="underlined" label="Alamat" hint="Nama jalan dan nomor rumah" />
        <TextField value="12920" look="underlined" label="Kode POS" readOnly />
        <TextField
          value=""
          look="underlined"
          label="Kecamatan dan Kota"
          readOnly
          onPress={nothing}
          errorText="Kecamatan dan kota masih kosong"
        />
      </Piece>
    </>
  );
}

/**
 * Both rules are worked out from `password` at each render, so they follow every key without a
 * state of their own.
 */
function PasswordFields() {
  // Starts with one rule met and one not: "rahasia1" has exactly 8 characters but no capital.
  // "Rahasia1" would meet both. The second rule accepts only A to Z, so an accented capital
  // doesn't count.
  const [password, setPassword] = useState("rahasia1");
  return (
    <Piece name="PasswordField, PasswordRuleRow">
      <PasswordField value={password} onChange={setPassword} label="Password" hint="Password" />
      <PasswordRuleRow label="Minimal 8 Karakter" satisfied={password.length >= 8} />
      <PasswordRuleRow label="Minimal 1 Huruf Besar" satisfied={/[A-Z]/.test(password)} />
    </Piece>
  );
}

/**
 * The first four samples share one text, which makes the looks comparable with the same content.
 * The loading sample and the one that can't be edited have fixed values and no `onChange`.
 */
function SearchFields() {
  const [text, setText] = useState("");
  const field = { value: text, onChange: setText };
  return (
    <Piece name="SearchField app, dark, simple, plain, loading, not editable">
      <SearchField {...field} />
      <SearchField {...field} look="dark" />
      <SearchField {...field} look="simple" hint="Cari kota" />
      <SearchField {...field} look="plain" hint="Cari Lokasi" />
      <SearchField value="kartu" loading />
      <SearchField value="" editable={false} onPress={nothing} />
    </Piece>
  );
}

/**
 * All inputs here show the same `code`, so typing into one fills the others too, including those
 * that are marked wrong or right.
 */
function CodeInputs() {
  // Half of a six-digit code: the samples start partly filled, and three more digits complete
  // them.
  const [code, setCode] = useState("123");
  // Counts the `onComplete` calls of the first input, the only one that has this handler. The line
  // below it prints the count, which shows when and how often a code is reported as complete.
  const [completed, setCompleted] = useState(0);
  const input = { label: "Kode", value: code, onChange: setCode };
  return (
    <>
      <Piece name="CodeInput dots">
        <CodeInput {...input} onComplete={() => setCompleted(completed + 1)} />
        <p className="text-center text-10">Selesai {completed} kali</p>
        <CodeInput {...input} result="wrong" />
        <CodeInput {...input} result="right" locked />
        <div className="flex flex-col gap-12 bg-black py-12">
          <CodeInput {...input} onDark />
          <CodeInput {...input} onDark showBar />
        </div>
      </Piece>
      <Piece name="CodeInput box, underline">
        <CodeInput {...input} look="box" />
        <CodeInput {...input} look="box" result="wrong" />
        <CodeInput {...input} look="underline" />
      </Piece>
    </>
  );
}

/**
 * Has no state: adding, removing and retrying do nothing, so each slot stays as it is.
 */
function Photos() {
  // The common props of the slots. Props written after the spread win, so `url={undefined}` takes
  // the photo away again and gives an empty slot. The spread has to stay first for this.
  const photo = { label: "Sisi Depan", url: "produk/cards/12-1.svg", onAdd: nothing };
  return (
    <Piece name="PhotoSlot">
      <div className="grid grid-cols-2 gap-12">
        <PhotoSlot {...photo} url={undefined} picture="image/upload-depan.svg" />
        <PhotoSlot {...photo} onRemove={nothing} />
        <PhotoSlot {...photo} isSending />
        <PhotoSlot {...photo} problem="Ukuran foto maksimal 5 MB." onRemove={nothing} onRetry={nothing} />
        <PhotoSlot {...photo} url={undefined} />
      </div>
    </Piece>
  );
}

/**
 * Used for the check list and the radio rows. The radio rows take the names as React keys and
 * compare them to find the selected row, so a name must not occur twice.
 */
const cities = ["Jakarta", "Bandung", "Surabaya"];

/**
 * `isOn` drives the checkboxes with a label and most switches together. The switch "Tikung" shows
 * the opposite and also inverts what it reports: if `isOn` is true it is off, and turning it on
 * sets `isOn` to false, which turns the others off.
 */
function Choices() {
  const [isOn, setOn] = useState(true);
  const [chosen, setChosen] = useState(["Bandung"]);
  // Holds a city or "x", the mark of the row with a picture. As "x" is not in `cities`, choosing
  // that row deselects the cities, and choosing a city deselects that row.
  const [city, setCity] = useState("Jakarta");
  // Removes a chosen item, or adds a new one at the end: from ["Bandung"], "Jakarta" gives
  // ["Bandung", "Jakarta"], and then "Bandung" gives ["Jakarta"]. The order is that of choosing,
  // not of `cities`. Both ways build a new array, because React skips the update if it gets the
  // same one.
  const toggle = (item: string) =>
    setChosen(chosen.includes(item) ? chosen.filter((other) => other !== item) : [...chosen, item]);
  return (
    <>
      <Piece name="Checkbox, TermsCheckbox, InfoCheckbox, CheckList">
        <div className="flex gap-8">
          <Checkbox checked />
          <Checkbox checked={false} />
          <Checkbox checked={false} uncheckedColor="danger" size={20} />
        </div>
        <TermsCheckbox chapter="akun-pengguna" value={isOn} onChange={setOn} />
        <InfoCheckbox
          label="Packing Kayu"
          infoText="Biaya packing kayu sebesar Rp50.000."
          value={isOn}
          onChange={setOn}
        />
        <InfoCheckbox
          label="Asuransi"
          infoText="Untuk barang yang rawan rusak."
          value={isOn}
          onChange={setOn}
          enabled={false}
        />
        <CheckList items={cities} selected={chosen} onChange={toggle} labelOf={(item) => item} />
      </Piece>
      <Piece name="RadioRow">
        {cities.map((item) => (
          <RadioRow key={item} label={item} selected={item === city} onPress={() => setCity(item)} />
        ))}
        <RadioRow
          label="Dengan gambar"
          mark="end"
          image={<MailIcon className="size-32" />}
          selected={city === "x"}
          onPress={() => setCity("x")}
        />
        <RadioRow
          label="Belum bisa"
          mark="end"
          image={<MailIcon className="size-32" />}
          note="Minimal Rp10.000"
          selected={false}
          onPress={nothing}
        />
        <RadioRow label="Alasan Lainnya" mark="none" selected onPress={nothing}>
          <TextField value="" look="underlined" label="Alasan Lainnya" maxLines={3} />
        </RadioRow>
      </Piece>
      <Piece name="SwitchRow">
        <SwitchRow
          title="Barang Normal"
          subtitle="Dapatkan notifikasi setiap ada barang baru yang di upload"
          value={isOn}
          onChange={setOn}
        />
        <SwitchRow
          title="Tikung"
          subtitle="Dapatkan notifikasi setiap ada tikung"
          value={!isOn}
          onChange={(on) => setOn(!on)}
        />
        <SwitchRow title="Pesanan Baru" value={isOn} loading onChange={setOn} />
        <SwitchRow title="Packing Kayu" info="Untuk barang yang rawan rusak." value={isOn} onChange={setOn} />
        <SwitchRow
          title="Asuransi Pengiriman"
          info="Barang ini wajib diasuransikan."
          value
          enabled={false}
          onChange={setOn}
        />
      </Piece>
    </>
  );
}

function Dates() {
  // The offset fixes the moment to midnight in Jakarta, the zone `formatDate` writes in. Without
  // it, a device in another zone could show a neighbouring day.
  const [date, setDate] = useState(new Date("2000-01-01T00:00:00+07:00"));
  const choose = async () => {
    // Starts from the date chosen last. `nowDateTime` is called at each press, so the upper limit
    // is not frozen when the page is first shown.
    const picked = await pickDate({ initial: date, first: new Date("1930-01-01T00:00:00+07:00"), last: nowDateTime() });
    // Closing the sheet without a choice gives undefined and keeps the old date. A Date object is
    // always truthy, so even the first day of 1970 passes this check.
    if (picked) setDate(picked);
  };
  return (
    <Piece name="pickDate">
      <TextField value={formatDate(date, "long")} label="Tanggal Lahir" readOnly onPress={choose} icon={CalendarIcon} />
    </Piece>
  );
}

/**
 * Samples with state stand next to fixed ones: the first star rating has no `onChange`, and only
 * the first stepper changes its number.
 */
function SmallControls() {
  const [stars, setStars] = useState(4);
  // The handlers below add or subtract 1 without checking a limit. At 3, a call of `onPlus` would
  // set 4, whatever `max` says.
  const [quantity, setQuantity] = useState(1);
  return (
    <>
      <Piece name="StarRating">
        <StarRating value={4} />
        <StarRating value={stars} onChange={setStars} size={32} gap={16} />
      </Piece>
      <Piece name="PinAddressTile">
        <PinAddressTile address="Jl. Braga No. 5, Bandung" buttonText="Ganti Lokasi" onPress={nothing} />
      </Piece>
      <Piece name="QuantityStepper">
        <QuantityStepper
          value={quantity}
          max={3}
          onMinus={() => setQuantity(quantity - 1)}
          onPlus={() => setQuantity(quantity + 1)}
        />
        <QuantityStepper value={1} onMinus={nothing} onPlus={nothing} onRemove={nothing} />
        <QuantityStepper value={2} onMinus={nothing} onPlus={nothing} blocked />
        <QuantityStepper value={3} onMinus={nothing} onPlus={nothing} compact />
      </Piece>
    </>
  );
}
