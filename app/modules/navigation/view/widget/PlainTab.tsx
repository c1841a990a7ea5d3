import { useBloc } from "@/core/useBloc";
import { BottomNavigationBloc } from "../../navigation.bloc";
import { tabTitles } from "./MainTabBar";

/** Stands for a tab whose page is still to come. */
export function PlainTab() {
  const [pageIndex] = useBloc(BottomNavigationBloc, (state) => state.pageIndex);
  return <p className="m-auto text-12 text-grey">{tabTitles[pageIndex]} segera hadir</p>;
}
