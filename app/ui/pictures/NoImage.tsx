/** For the `error` of a `NetworkImageView`: a text in place of the picture. It takes size and colour from the view. */
export const NoImage = () => <span className="flex size-full items-center justify-center bg-surface">No Image</span>;
