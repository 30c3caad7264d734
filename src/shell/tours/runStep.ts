import { marks } from '@contract/marks';
import { reportRendererError } from '@/utils/errorReports';
import type { Box, Viewport } from './bubblePlace';
import { clickElement, clickThrough, findVisible, isVisibleElement } from './elements';
import type { TourStep } from './tourStep';

const POLL_MS = 150;
/** What a step before may have left open closes with a delay. */
const CLOSE_AGAIN_MS = [400, 1000];
/** By then the screen shows whether the step was done before it began. */
const SETTLED_MS = 600;
/** A reader that is open already goes to its new place by then, on a slow machine by the second time. */
const SCREEN_MOVES_MS = [1500, 3500];
const SLOW_MS = 5000;
const ADVANCE_MS = 900;
/** The user has not done it, and looks at what has happened. */
const ADVANCE_AFTER_HELP_MS = 1800;
/** The target and what may hide it until the pointer is over it. */
const MOST_REVEALED = 4;
/** The bubble stands beside these, and leaves what is in them in sight. */
const MENU = '[role="menu"], .MuiMenu-paper, .MuiPopover-paper, [data-sheet-insert-panel]';
const TOP_ROOM = 70;
const BOTTOM_ROOM = 90;

/** What the bubble and the ring are drawn from. */
export interface StepView {
  target: Box | null;
  menu: Box | null;
  isBelowBubble: boolean;
  text: string;
  isDone: boolean;
  /** The bubble must not cover a list that the user is choosing from. */
  isListOpen: boolean;
  viewport: Viewport;
}

interface Options {
  step: TourStep;
  isLast: boolean;
  onView(view: StepView): void;
  /** The target has not shown up for long. */
  onSlow(): void;
  /** The user has done it, and the next step may come. */
  onDone(): void;
}

/** Follows the step's target about the page, and notices when the user has done what it asks. */
export function runStep({ step, isLast, onView, onSlow, onDone }: Options) {
  const timers: ReturnType<typeof setTimeout>[] = [];
  const after = (ms: number, act: () => void) => void timers.push(setTimeout(act, ms));
  const revealed = new Map<HTMLElement, { opacity: string; pointerEvents: string }>();
  const scrolledTo = new Set<Element>();
  let lastElement: Element | undefined;
  let lastTop = 0;
  let wasDoneBefore: boolean | undefined;
  let isHelped = false;
  let isAdvancing = false;
  let last = '';

  const isDone = () => step.isDone?.() ?? false;

  const open = [...document.querySelectorAll<HTMLElement>(`[${marks.tourClose}]`)];
  const closeOpen = () => {
    for (const control of open)
      if (control.isConnected && isVisibleElement(control)) clickElement(control);
  };
  closeOpen();
  for (const ms of CLOSE_AGAIN_MS) after(ms, closeOpen);

  const leave = enter(step);
  after(SETTLED_MS, () => {
    wasDoneBefore = isDone();
  });
  for (const ms of SCREEN_MOVES_MS) after(ms, () => scrolledTo.clear());
  after(SLOW_MS, onSlow);

  function poll(): void {
    const found = step.targets
      .map((target) => ({ target, element: target.find() }))
      .find(({ element }) => element);
    const element = found?.element;
    if (element) {
      reveal(element);
      scrollTo(element);
    }
    const menu = element?.closest(MENU);
    const shown = found?.target ?? step.targets.at(-1);
    const view: StepView = {
      target: element ? boxOf(element) : null,
      menu: menu ? boxOf(menu) : null,
      isBelowBubble: shown?.isBelowBubble ?? false,
      text: shown?.text ?? '',
      isDone: isDone(),
      isListOpen: findVisible('[role="listbox"]') !== null,
      viewport: viewport(),
    };
    const text = JSON.stringify(view);
    if (text !== last) onView(view);
    last = text;
    if (view.isDone && !isLast && !isAdvancing && (wasDoneBefore === false || isHelped)) {
      isAdvancing = true;
      after(isHelped ? ADVANCE_AFTER_HELP_MS : ADVANCE_MS, onDone);
    }
  }

  function reveal(element: HTMLElement): void {
    let around: HTMLElement | null = element;
    for (let i = 0; i < MOST_REVEALED && around; i += 1) {
      if (getComputedStyle(around).opacity === '0') {
        const { opacity, pointerEvents } = around.style;
        revealed.set(around, { opacity, pointerEvents });
        Object.assign(around.style, { opacity: '1', pointerEvents: 'auto' });
      }
      around = around.parentElement;
    }
  }

  /** Only at first, so that the user can scroll away, and not while the screen moves by itself. */
  function scrollTo(element: HTMLElement): void {
    const { top, left, bottom, right, height } = element.getBoundingClientRect();
    const pane = paneOf(element).getBoundingClientRect();
    const isStill = element === lastElement && top === lastTop;
    lastElement = element;
    lastTop = top;
    if (!isStill || scrolledTo.has(element)) return;
    scrolledTo.add(element);
    const isTall = height > innerHeight - TOP_ROOM - BOTTOM_ROOM;
    const isBelowTop = top >= TOP_ROOM;
    const endsInView = isTall ? top < innerHeight / 2 : bottom <= innerHeight - BOTTOM_ROOM;
    const block = isBelowTop && endsInView ? 'nearest' : isTall ? 'start' : 'center';
    if (block !== 'nearest' || left < pane.left || right > pane.right)
      element.scrollIntoView({ block });
  }

  poll();
  const polling = setInterval(poll, POLL_MS);

  return {
    async help(): Promise<void> {
      isHelped = true;
      try {
        await (step.doIt ? step.doIt() : clickThrough(step));
      } catch (error) {
        reportRendererError('tour', error);
      }
      poll();
    },
    stop(): void {
      clearInterval(polling);
      timers.forEach(clearTimeout);
      if (typeof leave === 'function') leave();
      for (const [element, before] of revealed) Object.assign(element.style, before);
    },
  };
}

function enter(step: TourStep): unknown {
  try {
    return step.enter?.();
  } catch (error) {
    reportRendererError('tour', error);
  }
}

/** As far as its pane shows it: the rest would be marked on the pane beside it. */
function boxOf(element: Element): Box {
  const box = element.getBoundingClientRect();
  const pane = paneOf(element).getBoundingClientRect();
  const top = Math.max(box.top, pane.top);
  const left = Math.max(box.left, pane.left);
  const width = Math.max(0, Math.min(box.right, pane.right) - left);
  const height = Math.max(0, Math.min(box.bottom, pane.bottom) - top);
  return { top, left, width, height };
}

function paneOf(element: Element): Element {
  return element.closest(`[${marks.tabContainer}]`)?.parentElement ?? document.documentElement;
}

function viewport(): Viewport {
  const bar = findVisible('.qm-bottom-bar')?.getBoundingClientRect().top ?? innerHeight;
  return { width: innerWidth, height: innerHeight, bottom: Math.min(bar, innerHeight) };
}
