import { ConsignEvent } from "../consign.bloc";
import { ChoicePage } from "./widget/ChoicePage";

/** Lets the seller choose how the game account or item is sold. */
const SalesTypePickerPage = () => (
  <ChoicePage
    title="Pilih Tipe Penjualan"
    choicesOf={({ salesTypeIds, details }) => ({ all: salesTypeIds, chosen: details.selectedSalesTypeId })}
    load={({ selectedGameId }) => ConsignEvent.getSalesTypeIds({ gameId: selectedGameId ?? 0 })}
    choose={(salesTypeId) => ConsignEvent.setSelectedSalesType({ salesTypeId })}
  />
);
export default SalesTypePickerPage;
