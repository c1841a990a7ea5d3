import { ConsignEvent } from "../consign.bloc";
import { ChoicePage } from "./widget/ChoicePage";

/** The game whose account or item is sold. */
const GamePickerPage = () => (
  <ChoicePage
    title="Pilih Game"
    choicesOf={({ gameIds, details }) => ({ all: gameIds, chosen: details.selectedGameId })}
    load={() => ConsignEvent.getGameIds()}
    choose={(gameId) => ConsignEvent.getSalesTypeIds({ gameId })}
  />
);
export default GamePickerPage;
