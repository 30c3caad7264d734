import { marks } from '@contract/marks';
import { runWhenIdle } from '@/utils/slices';
import type { SavedScroll } from './savedScroll';
import { createScrollMemory, type ScrollMemory } from './scrollMemory';
import styles from './tabs.module.css';

/** A screen is first drawn when a pane has taken its container, so that it finds its true size. */
export type ContainerState = 'unplaced' | 'hidden' | 'shown';

/** The screen in front comes first: one behind it would take its time. */
const BEHIND_DELAY_MS = 1000;

const KEEPS_FOCUS = 'input, textarea, [contenteditable], dialog, [role=dialog], [role=tab]';

let containersMade = 0;

/** The element that a tab's screen is drawn into once, and that moves from pane to pane. */
export class TabContainer {
  readonly element = document.createElement('div');
  readonly scroll: ScrollMemory;
  #state: ContainerState = 'unplaced';
  #listeners = new Set<() => void>();
  #lastFocused: HTMLElement | undefined;
  #moved = false;
  #hadFocus = false;
  #wantsFocus = false;
  /** Tells which of the screen's scrolling elements the keys are meant for. */
  lastPressed: Element | undefined;

  constructor(tabId: string, savedScroll: SavedScroll[]) {
    const { element } = this;
    element.setAttribute(marks.tabContainer, tabId);
    element.className = styles.container ?? '';
    element.tabIndex = -1;
    // For the sheets over it. Chromium would not tell them of a name given after the first layout.
    element.style.setProperty('anchor-name', `--qm-tab-${++containersMade}`);
    element.addEventListener('focusin', ({ target }) => {
      this.#lastFocused = target as HTMLElement;
    });
    element.addEventListener('pointerdown', ({ target }) => {
      this.lastPressed = target as Element;
    });
    this.scroll = createScrollMemory(element, savedScroll);
  }

  state = (): ContainerState => this.#state;

  subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  };

  moveInto(parent: HTMLElement): void {
    const { element } = this;
    if (element.parentElement === parent) return;
    this.scroll.pause();
    this.#moved = true;
    this.#hadFocus ||= element.contains(document.activeElement);
    // Unlike appending, this keeps frames loaded and animations running.
    if (parent.moveBefore && parent.isConnected && element.isConnected) {
      parent.moveBefore(element, null);
    } else parent.append(element);
  }

  show(shown: boolean): void {
    if (shown) this.#recover();
    else this.scroll.pause();
    if (shown || this.#state !== 'unplaced') this.#setState(shown ? 'shown' : 'hidden');
    else setTimeout(() => runWhenIdle(this.#drawBehind), BEHIND_DELAY_MS);
  }

  #drawBehind = (): void => {
    if (this.#state === 'unplaced') this.#setState('hidden');
  };

  #setState(state: ContainerState): void {
    if (state === this.#state) return;
    this.#state = state;
    for (const listener of this.#listeners) listener();
  }

  /** Gives the focus to where it last was in the screen. */
  focus(): void {
    const { element } = this;
    this.#lastFocused?.focus({ preventScroll: true });
    if (!element.contains(document.activeElement)) element.focus({ preventScroll: true });
  }

  /** After the mouse was at its tab, which took the focus from the screen. */
  focusSoon = (): void => {
    requestAnimationFrame(() => this.focus());
  };

  /** Takes the focus once the tab is shown, unless the user is busy elsewhere. */
  requestFocus(): void {
    this.#wantsFocus = true;
    // By the next frame the menu that opened the tab has closed, and given the focus back.
    requestAnimationFrame(() => {
      if (!this.#wantsFocus || this.#state !== 'shown') return;
      this.#wantsFocus = false;
      const focused = document.activeElement;
      const isBusy = focused?.closest(KEEPS_FOCUS) && focused.checkVisibility();
      if (!isBusy && !this.element.contains(focused)) this.focus();
    });
  }

  #recover(): void {
    if (this.#moved) this.scroll.restoreAfterMove();
    if (this.#hadFocus && document.activeElement === document.body) this.focus();
    if (this.#wantsFocus) this.requestFocus();
    this.#moved = false;
    this.#hadFocus = false;
    this.scroll.resume();
  }
}
