import { marks } from '@contract/marks';
import { caretOffset, placeCaret } from '@/utils/caret';
import type { SavedScroll } from './savedScroll';
import { createScrollMemory, type ScrollMemory } from './scrollMemory';
import styles from './tabs.module.css';

/** A screen is first drawn when it is first shown: until then it costs nothing. */
type ContainerState = 'undrawn' | 'hidden' | 'shown';

const TEXTS = 'input, textarea, [contenteditable]';
const KEEPS_FOCUS = `${TEXTS}, dialog, [role=dialog], [role=tab]`;

let containersMade = 0;

/** What was asked for last takes the focus: an earlier tab that takes longer to show must not. */
let awaitingFocus: TabContainer | undefined;

/** The element that a tab's screen is drawn into once, and that moves from pane to pane. */
export class TabContainer {
  readonly element = document.createElement('div');
  readonly scroll: ScrollMemory;
  #state: ContainerState = 'undrawn';
  #listeners = new Set<() => void>();
  #lastFocused: HTMLElement | undefined;
  /** In the formatted text that has the focus, or had it last: the browser keeps it in plain ones alone. */
  #caret: number | undefined;
  #moved = false;
  #hadFocus = false;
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
      this.#caret = undefined;
    });
    element.addEventListener('focusout', this.#keepCaret);
    element.addEventListener('pointerdown', ({ target }) => {
      this.lastPressed = target as Element;
      awaitingFocus = undefined;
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
    this.#keepCaret();
    this.#moved = true;
    this.#hadFocus ||= element.contains(document.activeElement);
    // Unlike appending, this keeps frames loaded and animations running.
    if (parent.moveBefore && parent.isConnected && element.isConnected) {
      parent.moveBefore(element, null);
    } else parent.append(element);
    if (element.contains(document.activeElement)) this.focus();
  }

  show(shown: boolean): void {
    if (shown) this.#recover();
    else {
      this.scroll.pause();
      dropSelectionIn(this.element);
    }
    if (shown || this.#state !== 'undrawn') this.#setState(shown ? 'shown' : 'hidden');
  }

  #setState(state: ContainerState): void {
    if (state === this.#state) return;
    this.#state = state;
    for (const listener of this.#listeners) listener();
  }

  /** One that is asked for something else has no use for where it was, except for a text that is written. */
  forgetPlace(): void {
    this.scroll.forgetSaved();
    if (!this.#lastFocused?.matches(TEXTS)) this.#lastFocused = undefined;
  }

  /** Gives the focus to where it last was in the screen. */
  focus(): void {
    const { element } = this;
    const caret = this.#caret;
    this.#lastFocused?.focus({ preventScroll: true });
    if (caret !== undefined && this.#lastFocused) placeCaret(this.#lastFocused, caret);
    if (!element.contains(document.activeElement)) element.focus({ preventScroll: true });
  }

  /** After the mouse was at its tab, which took the focus from the screen. */
  focusSoon = (): void => {
    requestAnimationFrame(() => this.focus());
  };

  /** Takes the focus once the tab is shown, unless the user is busy elsewhere. */
  requestFocus(): void {
    awaitingFocus = this;
    // By the next frame the menu that opened the tab has closed, and given the focus back.
    requestAnimationFrame(() => {
      if (awaitingFocus !== this || this.#state !== 'shown') return;
      // After the home dashboard the dock takes a moment to give its panes their size.
      if (!this.element.checkVisibility()) return this.requestFocus();
      awaitingFocus = undefined;
      const focused = document.activeElement;
      const isBusy = focused?.closest(KEEPS_FOCUS) && focused.checkVisibility();
      if (!isBusy && !this.element.contains(focused)) this.focus();
    });
  }

  #keepCaret = (): void => {
    const text = this.#lastFocused;
    const holdsCaret = text?.isContentEditable && text.contains(getSelection()?.anchorNode ?? null);
    if (holdsCaret) this.#caret = caretOffset(text);
  };

  #recover(): void {
    if (this.#moved) this.scroll.restoreAfterMove();
    if (this.#hadFocus && document.activeElement === document.body) this.focus();
    if (awaitingFocus === this) this.requestFocus();
    this.#moved = false;
    this.#hadFocus = false;
    this.scroll.resume();
  }
}

/** For a text selected in a hidden tab, Chromium lays that tab out again for every frame. */
function dropSelectionIn(element: Element): void {
  const selection = getSelection();
  const node = selection?.anchorNode;
  if (!node || selection.isCollapsed || !element.contains(node)) return;
  // An editor is small, and goes on where it was.
  if (!node.parentElement?.isContentEditable) selection.removeAllRanges();
}
