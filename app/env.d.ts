/**
 * Types imports such as `icon:key`; a top-level import here would make this an augmentation.
 */
declare module "icon:*" {
  const icon: import("./ui/icon").Icon;
  export default icon;
}
