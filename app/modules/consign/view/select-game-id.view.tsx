import { ConsignEvent } from "../consign.bloc";
import { ChoicePage } from "./widget/ChoicePage";

/** Lets the seller choose the game to which the account or item belongs. */
const GamePickerPage = () => (
  <ChoicePage
    title="Pilih Game"
    choicesOf={({ gameIds, details }) => ({ all: gameIds, chosen: details.selectedGameId })}
    load={() => ConsignEvent.getGameIds()}
    choose={(gameId) => ConsignEvent.getSalesTypeIds({ gameId })}
  />
);
export default GamePickerPage;
