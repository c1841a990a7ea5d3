/*
 * Renders the row of icons for a named set and puts count badges on two of them. The counts come
 * from the state of `NotificationBloc`, which the component also asks for new numbers through
 * `useRenewal`. `session` is read when an icon is tapped, not when the row is drawn.
 */
import BellIcon from "icon:bell";
import WishlistIcon from "icon:heart";
import CartIcon from "icon:shopping-cart-simple";
import ProfileIcon from "icon:user-circle";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { useBloc } from "@/core/useBloc";
import { CountBadgeIcon } from "@/ui/content/CountBadge";
import { useRenewal } from "@/ui/loading/useRenewal";
import { NotificationBloc, NotificationEvent } from "./notification.bloc";

/**
 * The keys are also route names: a tap hands the key to `pushNamedRoute`, so renaming one changes
 * where its icon leads.
 */
const shortcuts = {
  wishlist: { label: "Wishlist", icon: WishlistIcon },
  notification: { label: "Notifikasi", icon: BellIcon },
  cart: { label: "Keranjang", icon: CartIcon },
  profile: { label: "Profil", icon: ProfileIcon },
};
type Shortcut = keyof typeof shortcuts;

const sets = {
  wishlist: ["wishlist", "profile"],
  wishlistAlone: ["wishlist"],
  cart: ["notification", "cart", "profile"],
  cartAlone: ["cart"],
} as const satisfies Record<string, readonly Shortcut[]>;

/** The icons at the end of a header. For guests, each icon leads to the sign-in page. */
export function HeaderShortcuts({ set, light = false }: { set: keyof typeof sets; light?: boolean }) {
  const [counts, bloc] = useBloc(NotificationBloc, (state) => valueIn(state.notifications));
  useRenewal(() => bloc.add(NotificationEvent.getNotificationCount()));
  // Routes without an entry get an undefined count. The cart is raw JSON in the model, so a text
  // such as "3" becomes 3, and anything that gives `NaN` becomes 0.
  const waiting: { [route in Shortcut]?: number } = {
    notification: counts?.notificationHead,
    cart: Number(counts?.cart) || 0,
  };
  return (
    <nav aria-label="Pintasan" className="flex shrink-0 gap-2">
      {sets[set].map((route) => (
        <CountBadgeIcon
          key={route}
          {...shortcuts[route]}
          count={waiting[route]}
          light={light}
          onPress={() => void pushNamedRoute(session.isLoggedIn ? route : "auth")}
        />
      ))}
    </nav>
  );
}
