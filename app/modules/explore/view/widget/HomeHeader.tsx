/*
 * Draws the top of the home page, from the greeting down to the member's chips. The search field
 * can't be typed in; pressing it opens the search. Banners and chips load and fail by themselves,
 * so the greeting doesn't wait for them.
 */
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { HeaderShortcuts } from "@/modules/notification/HeaderShortcuts";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { openSearch } from "@/modules/search/openSearch";
import { SearchField } from "@/ui/fields/SearchField";
import { HomeBanners } from "./HomeBanners";
import { MemberChips } from "./MemberChips";

/** The greeting, the search field, the banners and the member's shortcuts. */
export function HomeHeader() {
  // Until there is a user, `valueIn` gives nothing and the greeting is a plain "Hai!".
  const [user] = useBloc(ProfileBloc, (state) => valueIn(state.user));
  return (
    <header className="flex flex-col gap-12 bg-linear-to-b from-[#e3edfb] to-white px-16 pt-[calc(12*var(--u)+var(--safe-top))]">
      <div className="flex items-center justify-between gap-12">
        <div className="min-w-0">
          <h1 className="truncate font-medium text-14 text-black">{user ? `Hai ${user.name ?? ""}!` : "Hai!"}</h1>
          <p className="truncate text-12 text-grey-mid">Selamat datang di Velunda.</p>
        </div>
        <HeaderShortcuts set="cart" />
      </div>
      <SearchField value="" editable={false} onPress={openSearch} />
      <HomeBanners />
      <MemberChips />
    </header>
  );
}
