/*
 * Holds where a word card stands in a wide window, either floating or docked, and turns that into
 * inline style. Rectangles are measured from below the menu bar: `inPage` subtracts its height and
 * `toStyle` adds it back, so the two must change together. The saved position is shared by all
 * cards: it is read when a card first renders and when it is undocked, and written after a drag,
 * on docking and on undocking.
 */
import { marks } from '@contract/marks';
import {
  type CSSProperties,
  type PointerEvent,
  type RefObject,
  useEffect,
  useEffectEvent,
  useState,
} from 'react';
import { currentViewport } from '@/scripture/popup/placement';
import { type StoredValue, storedValue } from '@/store/storedValue';
import {
  dockRect,
  MARGIN,
  moveTo,
  placeUndocked,
  placeWordCard,
  type Rect,
  type SavedPosition,
  type WordCardPlacement,
} from './placement';

/** Where the last card stood: the next one, of any language, opens there. */
const savedPosition: StoredValue<SavedPosition | null> = storedValue('qm_word_card_pos', {
  fallback: null,
});

const CONTROLS = 'button, a, input, select, textarea, [role="button"]';

/** Places a card in a wide window, and lets the user drag and dock it. */
export function useFloatingPlacement(
  card: RefObject<HTMLElement | null>,
  word: HTMLElement,
  width: number,
) {
  // An element that has left the document measures as all zeros, so a lost word is passed as null.
  const request = (saved: SavedPosition | null) => ({
    ...pageLayout(),
    word: word.isConnected ? inPage(word) : null,
    width,
    saved,
  });
  const [placement, setPlacement] = useState<WordCardPlacement>(() =>
    placeWordCard(request(savedPosition.get())),
  );

  const keepInWindow = useEffectEvent(() => {
    if (placement.mode === 'dock' || !card.current) return;
    setPlacement(moveTo(placement, pageLayout().win, inPage(card.current), MARGIN));
  });
  useEffect(() => {
    const resize = () => keepInWindow();
    window.addEventListener('resize', resize);
    return () => window.removeEventListener('resize', resize);
  }, []);

  // Measures the card on screen, not the state, since a card held by its lower edge has no fixed
  // top there.
  function save(docked: boolean) {
    if (!card.current) return;
    const { left, top } = inPage(card.current);
    savedPosition.set({ left: Math.round(left), top: Math.round(top), docked });
  }

  function toggleDock() {
    if (placement.mode === 'float') {
      // Must come before the change of state, while the card still stands at its floating place.
      save(true);
      setPlacement({ mode: 'dock', width, how: 'docked' });
      return;
    }
    const { left, top } = savedPosition.get() ?? {};
    const next = placeUndocked(request({ left, top }));
    savedPosition.set({ left: Math.round(next.left), top: Math.round(next.top), docked: false });
    setPlacement(next);
  }

  function startDrag(event: PointerEvent<HTMLElement>) {
    const { target, currentTarget: handle } = event;
    if (placement.mode === 'dock' || event.button !== 0 || !card.current) return;
    // Capturing the pointer here would take the click away from a button in the handle.
    if (target instanceof Element && target.closest(CONTROLS)) return;
    event.preventDefault();
    handle.setPointerCapture(event.pointerId);
    const { win } = pageLayout();
    const start = inPage(card.current);
    // Distance from pointer to card corner. A card at left 300 gripped at 340 gives -40, so a
    // pointer at 400 puts it at 360. The menu bar's height cancels out in the same way.
    const [left, top] = [start.left - event.clientX, start.top - event.clientY];

    handle.onpointermove = ({ clientX, clientY }) => {
      const to = { left: left + clientX, top: top + clientY };
      setPlacement(moveTo({ ...placement, how: 'dragged' }, win, to, 0));
    };
    // Fires on release and on a cancelled pointer alike, so either way the drag ends and its place
    // is saved.
    handle.onlostpointercapture = () => {
      handle.onpointermove = null;
      save(false);
    };
  }

  return { placement, style: toStyle(placement), toggleDock, startDrag };
}

function toStyle(placement: WordCardPlacement): CSSProperties {
  const { win, top: pageTop, regions } = pageLayout();
  if (placement.mode === 'dock') {
    const { left, top, right, bottom } = dockRect(win, placement.width, regions);
    return { left, top: pageTop + top, width: right - left, height: bottom - top };
  }
  // With a window of 800 and a menu bar of 50, `win.h` is 750. An `aboveBottom` of 400 gives a
  // bottom of 350, which is 450 from the window's top, or 400 below the bar.
  const { left, top, width, maxHeight, aboveBottom } = placement;
  // Held by its lower edge, the card stays at its word while its content grows.
  const edge = aboveBottom ? { bottom: win.h - aboveBottom } : { top: pageTop + top };
  return { left, width, maxHeight, ...edge };
}

/** The window below its menu bar, and the panes of Word Study in sight, which a card keeps free. */
function pageLayout() {
  const { width, height, top } = currentViewport();
  const panes = document.querySelectorAll(`[${marks.tabContainer}^="WORD STUDY"]`);
  // A tab behind the word's own has its place too.
  const shown = [...panes].filter((pane) => pane.checkVisibility());
  return { win: { w: width, h: height - top }, top, regions: shown.map(inPage) };
}

function inPage(element: Element): Rect {
  const { left, top, right, bottom } = element.getBoundingClientRect();
  const pageTop = currentViewport().top;
  return { left, top: top - pageTop, right, bottom: bottom - pageTop };
}
