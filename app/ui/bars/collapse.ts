import type { Page } from "@/core/page";

/**
 * Moves the head of `CollapsingTabs` and the pinned bars as the visible tab scrolls. `#away` is how many pixels of the
 * head are scrolled away.
 */
export class Collapse {
  #away = 0;
  #headHeight = 0;
  #cover?: HTMLElement;
  readonly #bars = new Set<HTMLElement>();
  readonly #tabs = new Map<HTMLElement, Page>();

  watch(frame: HTMLElement, cover: HTMLElement) {
    this.#cover = cover;
    const measure = () => {
      this.#headHeight = cover.firstElementChild?.getBoundingClientRect().height ?? 0;
      frame.style.setProperty("--tabs-head", `${cover.getBoundingClientRect().height}px`);
      frame.style.setProperty("--tabs-reach", `${frame.clientHeight + this.#headHeight}px`);
      this.#move(Math.min(this.#away, this.#headHeight));
    };
    const observer = new ResizeObserver(measure);
    for (const element of [frame, cover]) observer.observe(element);
    measure();
    return () => observer.disconnect();
  }

  follow(scroller: HTMLElement, tab: Page) {
    let last = scroller.scrollTop;
    const scroll = () => {
      const top = Math.max(0, scroller.scrollTop);
      const down = Math.max(0, top - last);
      last = top;
      if (!tab.isCovered) this.#move(Math.min(this.#headHeight, top, this.#away + down));
    };
    this.#tabs.set(scroller, tab);
    this.align();
    scroller.addEventListener("scroll", scroll, { passive: true });
    return () => {
      this.#tabs.delete(scroller);
      scroller.removeEventListener("scroll", scroll);
    };
  }

  pin(bar: HTMLElement) {
    this.#bars.add(bar);
    this.#move(this.#away);
    return () => void this.#bars.delete(bar);
  }

  /** Scrolls each tab at least as far as the head is scrolled away. Otherwise the tab would show a gap at its top. */
  align() {
    for (const scroller of this.#tabs.keys()) {
      if (scroller.scrollTop < Math.floor(this.#away)) scroller.scrollTop = this.#away;
    }
  }

  get shown(): HTMLElement | undefined {
    return [...this.#tabs].find(([, tab]) => !tab.isCovered)?.[0];
  }

  /** Passes a touch on the head to the visible tab, as if the tab had been touched. */
  forwardTouch({ type, touches, changedTouches }: TouchEvent) {
    const fingers = { touches: Array.from(touches), changedTouches: Array.from(changedTouches) };
    this.shown?.dispatchEvent(new TouchEvent(type, { ...fingers, cancelable: true }));
  }

  #move(away: number) {
    this.#away = away;
    if (this.#cover) this.#cover.style.transform = `translateY(${-away}px)`;
    // set on each bar, since a CSS variable would restyle the whole page in every frame
    for (const bar of this.#bars) bar.style.top = `calc(var(--tabs-head) - ${away}px)`;
  }
}
