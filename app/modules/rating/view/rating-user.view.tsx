import { useState } from "react";
import { usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { TabBar, TabPages } from "@/ui/bars/tabs";
import { RatingList } from "../RatingList";
import { getOwnRatings, getPublicRatings, type RatingQuery } from "../rating.service";
import { RatingEvent, RatingListBloc } from "../ratingList.bloc";
import { RatingUserHeader } from "./widget/RatingUserHeader";

interface RatingUserProps {
  /** Null for the member's own ratings. */
  user_id: number | null;
  /** True if the user comes from a purchase: the page then starts with the person's ratings as a seller. */
  is_purchase: boolean;
}

/** The ratings that a person has received, as a buyer and as a seller. */
export default function RatingUserView({ user_id: userId, is_purchase: isPurchase }: RatingUserProps) {
  const asBuyer = usePageBloc(() => new RatingListBloc(questionAbout(userId, "buyer")));
  const asSeller = usePageBloc(() => new RatingListBloc(questionAbout(userId, "seller")));
  const [index, setIndex] = useState(Number(isPurchase));
  const tabs = { labels: ["Pembeli", "Penjual"], index, onChange: setIndex };
  const filter = (query: RatingQuery) => {
    for (const list of [asBuyer, asSeller]) list.add(RatingEvent.setFilter(query));
  };
  return (
    <>
      <AppTopBar title={userId === null ? "Rating Akun" : "Rating"} />
      <RatingUserHeader bloc={index ? asSeller : asBuyer} isOwn={userId === null} />
      <TabBar {...tabs} />
      <TabPages {...tabs}>
        {[asBuyer, asSeller].map((bloc, tab) => (
          <RatingList key={tab} bloc={bloc} onFilter={filter} />
        ))}
      </TabPages>
    </>
  );
}

const questionAbout =
  (userId: number | null, role: "buyer" | "seller") => (query: RatingQuery & { page: number }, signal: AbortSignal) =>
    userId === null
      ? getOwnRatings(role, query, signal)
      : getPublicRatings({ userId, isPurchase: role === "seller" }, query, signal);
