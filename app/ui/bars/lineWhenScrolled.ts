/** Pass this as `ref` to a bar above a scrolling page. The bar gets a thin line below it once the page is scrolled. */
export function lineWhenScrolled(head: HTMLElement | null) {
  const around = head?.parentElement;
  const look = ({ target: page }: Event) => {
    if (!(page instanceof Element) || !head) return;
    const distance = page.getBoundingClientRect().top - head.getBoundingClientRect().bottom;
    if (Math.abs(distance) < 2) head.toggleAttribute("data-lined", page.scrollTop > 0);
  };
  around?.addEventListener("scroll", look, { capture: true, passive: true });
  return () => around?.removeEventListener("scroll", look, true);
}
