export { askForPin } from "./view/widget/askForPin";
