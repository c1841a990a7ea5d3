/*
 * Labels a purchase as a "Secured Transaction", either with a small mark or with a wide banner, as
 * the given size decides. Only the banner reacts to a tap: it opens a bottom sheet, which turns a
 * constant list into rows of icon, title, text and link. Nothing here keeps state, and the sheet's
 * button closes it through the page object.
 */
import ChevronIcon from "icon:caret-right";
import AntiScamIcon from "icon:detective-fill";
import AuthenticIcon from "icon:medal-fill";
import RefundIcon from "icon:money-wavy-fill";
import ShieldIcon from "icon:shield-check-fill";
import { usePage } from "@/core/page";
import { Button } from "../buttons/Button";
import { TextLink } from "../buttons/TextLink";
import { openTerms } from "../forms/terms";
import { SheetFrame, showBottomSheetView } from "../popups/sheet";

/**
 * The sheet shows these in this order and uses the title as the React key, so titles must differ.
 * The banner's line "100% Authentic | Full Refund | #AntiScam" is written out by hand, so a
 * changed title has to be changed there too.
 */
const guarantees = [
  {
    icon: AuthenticIcon,
    title: "100% Authentic",
    text: "Seluruh produk yang dijual di Velunda dijamin 100% authentic. Apabila produk yang diterima terbukti tidak authentic, kamu akan mendapatkan pengembalian uang 100%.",
  },
  {
    icon: RefundIcon,
    title: "Full Refund",
    text: "Produk yang kamu terima tidak sesuai foto? Tidak sesuai deskripsi? Tenang, kamu dapat mengembalikan produk & menerima full refund.",
  },
  {
    icon: AntiScamIcon,
    title: "#AntiScam #NoWorries",
    text: "Sudah saatnya kamu bertransaksi online tanpa harus khawatir akan terkena scam. Velunda akan mencairkan dana transaksi ke seller hanya apabila buyer sudah menerima produk dengan baik dan menyelesaikan transaksi.",
  },
];

/** The badge "Secured Transaction". A tap on the "banner" explains what Velunda guarantees. */
export function SecuredTransactionBadge({ size = "card" }: { size?: "card" | "banner" }) {
  return size === "banner" ? <Banner /> : <Mark />;
}

/**
 * A plain span without a handler, so it can also sit inside a card that is itself a button.
 */
function Mark() {
  return (
    <span className="inline-flex w-fit items-center gap-2 whitespace-nowrap rounded-2 border-[#a0dbd7] border-[0.5px] bg-[#f5fdfc] p-4 font-bold font-secured text-10 text-success-dark leading-12">
      <span className="flex size-12 items-center justify-center rounded-full bg-success text-white">
        <ShieldIcon className="size-8" />
      </span>
      Secured Transaction
    </span>
  );
}

/**
 * The callback ignores the close function that it could take, because the sheet's content closes
 * itself.
 */
function Banner() {
  return (
    <button
      type="button"
      onClick={() => showBottomSheetView(() => <SecuredTransactionInfo />)}
      className="flex w-full items-center gap-8 rounded-4 border-[#76cbc4] border-[0.5px] bg-[#f5fdfc] p-10 text-left active:opacity-70"
    >
      <span className="flex size-24 items-center justify-center rounded-full bg-success text-white">
        <ShieldIcon className="size-14" />
      </span>
      <span className="flex-1">
        <span className="block font-semibold text-12 text-success-dark">Secured Transaction</span>
        <span className="text-10 text-grey">100% Authentic | Full Refund | #AntiScam</span>
      </span>
      <ChevronIcon className="size-18 text-success" />
    </button>
  );
}

/** The sheet that explains the three guarantees. */
function SecuredTransactionInfo() {
  // A hook, so it is called here while rendering and not inside the press handler, which only uses
  // its result.
  const page = usePage();
  // The explicit space after the text is needed, since JSX drops the line break before the link.
  // All three links open the same terms, "komplain".
  return (
    <SheetFrame title="Secured Transaction" footer={<Button label="Tutup" onPress={() => page.close()} />}>
      <ul className="flex flex-col gap-20 pb-16">
        {guarantees.map(({ icon: GuaranteeIcon, title, text }) => (
          <li key={title} className="flex gap-12">
            <span className="flex size-40 shrink-0 items-center justify-center rounded-full bg-[#f5fdfc] text-success">
              <GuaranteeIcon className="size-24" />
            </span>
            <div>
              <h3 className="font-semibold text-14 leading-135">{title}</h3>
              <p className="text-12 text-grey-mid leading-135">
                {text}{" "}
                <span className="underline">
                  <TextLink onPress={() => openTerms("komplain")}>Learn More &gt;</TextLink>
                </span>
              </p>
            </div>
          </li>
        ))}
      </ul>
    </SheetFrame>
  );
}
