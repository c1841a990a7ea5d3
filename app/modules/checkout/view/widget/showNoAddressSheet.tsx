import { NoAddressSheet } from "@/modules/address/view/widget/NoAddressSheet";
import { showBottomSheetView } from "@/ui/sheet";

export const showNoAddressSheet = () => void showBottomSheetView(() => <NoAddressSheet />);
