/** The classes of the scrolling part of a page. The elements in it keep their height, even if the page is short. */
export const pageBody = "flex min-h-0 flex-1 flex-col overflow-y-auto overscroll-contain *:shrink-0";
