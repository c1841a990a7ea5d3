/*
 * Renders the account status page from the member's own profile. The profile's status goes through
 * standingOf for the coloured banner and through countersOf for the list beneath it. One colour
 * ties the two together, as the banner's background also colours the figures of the counters. The
 * page only displays data; its buttons open the terms or a mail to support.
 */
import DiscussionIcon from "icon:chat-circle-dots";
import BidIcon from "icon:gavel";
import OrderIcon from "icon:package";
import ShieldIcon from "icon:shield-check";
import { settings } from "@/core/settings";
import { OwnProfile } from "@/modules/profile/OwnProfile";
import { AccountStatus } from "@/modules/profile/profile.model";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { openTerms } from "@/ui/forms/terms";
import { pageBody } from "@/ui/pages/pageBody";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { openSupportMail } from "@/ui/support";
import { countersOf, standingOf } from "../accountStanding";

/** Shows the account status, and counters such as the number of cancelled orders. */
export default function AccountStatusPage() {
  // A profile without an account status is shown with an empty AccountStatus, so Standing never
  // has to deal with null.
  return (
    <>
      <AppTopBar color="white" background="brand" />
      <OwnProfile>{(member) => <Standing account={member.accountStatus ?? AccountStatus()} />}</OwnProfile>
    </>
  );
}

/**
 * Matched by position with the result of countersOf: cancelled orders, discussions, then bids.
 */
const icons = [OrderIcon, DiscussionIcon, BidIcon];

function Standing({ account }: { account: AccountStatus }) {
  // A null message means suspension, and SuspensionMessage takes its place, because that text
  // contains buttons and can't be a plain string. The status name is shown as it was received, or
  // "-" if there is none, even where the title falls back to the safe one.
  const { title, message, color, side } = standingOf(account);
  return (
    <div className={`${pageBody} text-12 leading-135`}>
      <header className="relative bg-brand pb-24 text-white">
        <AssetImage
          path="image/backdrop-wd.svg"
          className="absolute inset-0 size-full object-[0_calc(-152*var(--u))] object-cover!"
        />
        <div className="relative flex flex-col items-center gap-12 px-16">
          <ShieldIcon className="size-64" />
          <p className="text-14">
            Account Status: <b className="font-medium">{account.status ?? "-"}</b>
          </p>
          <section className="w-full rounded-4 p-12" style={{ backgroundColor: color }}>
            <div className="flex flex-col gap-4 border-l-[3px] pl-12" style={{ borderColor: side }}>
              <h1 className="font-medium text-14">{title}</h1>
              <p>{message ?? <SuspensionMessage />}</p>
            </div>
          </section>
        </div>
      </header>
      <ul className="px-16 pb-24">
        {countersOf(account).map((counter, index) => {
          // A counter added without an icon of its own gets the order icon instead of failing to
          // render.
          const CounterIcon = icons[index] ?? OrderIcon;
          // The title is the key, so titles must differ. A count of 2 with a limit of 5 reads
          // "(2/5)"; if both are missing it reads "(0/-)".
          return (
            <li key={counter.title} className="flex gap-12 border-line border-b py-16">
              <span className="flex size-36 shrink-0 items-center justify-center rounded-full bg-surface">
                <CounterIcon className="size-20" />
              </span>
              <div className="flex min-w-0 flex-col gap-4">
                <h2 className="font-medium text-14">
                  {counter.title}{" "}
                  <span style={{ color }}>
                    ({counter.count ?? 0}/{counter.limit ?? "-"})
                  </span>
                </h2>
                <p className="text-ink-300">{counter.text}</p>
              </div>
            </li>
          );
        })}
      </ul>
    </div>
  );
}

/**
 * The handlers are wrapped in arrow functions so that the click event isn't passed on as an
 * argument; openSupportMail takes a subject elsewhere.
 */
const SuspensionMessage = () => (
  <>
    Kamu telah melanggar{" "}
    <button type="button" className="font-medium underline" onClick={() => openTerms("sanksi")}>
      Terms & Conditions
    </button>{" "}
    (seperti membatalkan pesanan secara sepihak, tidak menerima pesanan, dll). Kamu bisa mengajukan banding melalui{" "}
    <button type="button" className="font-medium underline" onClick={() => openSupportMail()}>
      {settings.supportEmail}
    </button>
  </>
);
