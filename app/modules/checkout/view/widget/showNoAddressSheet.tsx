/*
 * Opens `NoAddressSheet` as a bottom sheet and ignores its result.
 */
import { NoAddressSheet } from "@/modules/address/NoAddressSheet";
import { showBottomSheetView } from "@/ui/sheet";

export const showNoAddressSheet = () => void showBottomSheetView(() => <NoAddressSheet />);
