import { emit } from '@contract/events';
import { oncePer } from '@core/oncePer';
import { oneLine } from '@core/text/oneLine';
import { useEffect, useEffectEvent, useState } from 'react';
import { undoIn } from '@/kit/textUndo';
import { keepForKeys } from '@/kit/undoKeys';
import { tryTo } from '@/utils/errorReports';
import { replaceText, selectedRange, type TextBox } from '@/utils/replaceText';

/** A reference, or what only looks like one. */
export interface Scope {
  readonly current: HTMLElement | null;
}

/** Marks the panel: its own fields never receive what it inserts. */
export const INSERT_PANEL = 'data-sheet-insert-panel';

/** Marks what inserts from within the screen itself, in the same way. */
export const INSERTS = 'data-inserts';

const NOT_TARGETS = `[${INSERT_PANEL}], [${INSERTS}]`;
const UNNAMED = 'the text box';
const HEADING_DISTANCE = 7;
const MOVES_CURSOR = /^(Arrow|Home$|End$)/;

/** The screen around an element of its toolbar. */
export const moduleScopeRef = oncePer(
  (inToolbar: Scope): Scope => ({
    get current() {
      return inToolbar.current?.closest('.qm-module-toolbar')?.parentElement ?? null;
    },
  }),
);

interface Target {
  box: TextBox;
  name: string;
  /** What stood on the page. */
  opened: unknown;
  /** The Tab key came through it, and nothing was done in it. */
  isPassed: boolean;
}

/**
 * Remembers the text box of the scope in which the user last wrote or clicked, to insert text at its cursor.
 * In what is `opened` next, nobody has been in that box.
 */
export function useInsertTarget(scope: Scope, opened: unknown) {
  const [last, setTarget] = useState<Target | null>(null);
  const target = last?.opened === opened ? last : null;

  const boxNow = () =>
    target?.box.isConnected ? target.box : drawnAnew(scope.current, target?.name);

  const choose = useEffectEvent(({ target: box }: Event, isPassed = false) => {
    if (!isTextBox(box) || box.closest(NOT_TARGETS)) return;
    if (scope.current && !scope.current.contains(box)) return;
    if (isPassed && target?.isPassed === false && boxNow()) return;
    if (target?.box === box && target.isPassed === isPassed) return;
    setTarget({ box, name: shownName(box, scope.current), opened, isPassed });
  });
  useEffect(() => {
    let lastKey = '';
    const listening = new AbortController();
    // Not before React has read the field: drawn anew, it would lose what was just typed.
    const options = { signal: listening.signal };
    const onKey = (event: KeyboardEvent) => {
      lastKey = event.key;
      if (MOVES_CURSOR.test(lastKey)) choose(event);
    };
    document.addEventListener('keydown', onKey, options);
    document.addEventListener('focusin', (event) => choose(event, lastKey === 'Tab'), options);
    document.addEventListener('click', (event) => choose(event), options);
    document.addEventListener('input', (event) => choose(event), options);
    return () => listening.abort();
  }, []);

  function insert(text: string): boolean {
    const chosen = boxNow();
    const box = chosen && text.includes('\n') ? textAt(chosen, scope.current) : chosen;
    if (!box) setTarget(null);
    else {
      if (box !== target?.box) {
        box.setSelectionRange(box.value.length, box.value.length);
        setTarget({ box, name: shownName(box, scope.current), opened, isPassed: false });
      }
      insertAtCursor(box, text);
    }
    return box !== undefined;
  }

  /** Where several lines would go. */
  function textName(): string | null {
    const box = boxNow();
    return box ? shownName(textAt(box, scope.current), scope.current) : null;
  }

  // The page with the box may have been left.
  return { name: target && boxNow() ? target.name : null, textName, insert };
}

/** What has several lines would fill a heading: it goes into the text below that. */
function textAt(box: TextBox, screen: HTMLElement | null): TextBox {
  const boxes = [...(screen ?? document).querySelectorAll<TextBox>('input, textarea')];
  const below = boxes.slice(boxes.indexOf(box)).filter((it) => !it.closest(NOT_TARGETS));
  return below.find((it) => it instanceof HTMLTextAreaElement && !it.ariaHidden) ?? box;
}

/** What stands in the place of a box that is gone: the only one of its name. */
function drawnAnew(screen: HTMLElement | null, name?: string): TextBox | undefined {
  const boxes = Array.from((screen ?? document).querySelectorAll('input, textarea'))
    .filter(isTextBox)
    .filter((it) => !it.closest(NOT_TARGETS) && shownName(it, screen) === name);
  return boxes.length === 1 && name !== UNNAMED ? boxes[0] : undefined;
}

function isTextBox(element: EventTarget | null): element is TextBox {
  if (element instanceof HTMLTextAreaElement) return true;
  return element instanceof HTMLInputElement && ['text', 'search'].includes(element.type);
}

function shownName(box: TextBox, screen: HTMLElement | null): string {
  return tryTo('name the text box', () => nameOf(box, screen)) || UNNAMED;
}

/** What the user calls the box: its label, or else the heading above it. */
function nameOf(box: TextBox, screen: HTMLElement | null): string {
  const label = box.labels?.[0]?.textContent?.replace(/\s*\*\s*$/, '').trim();
  const name =
    label || box.getAttribute('aria-label') || headingNear(box, screen) || box.placeholder;
  return name.replace(/^[^\p{L}\p{N}]+/u, '').trim();
}

function headingNear(box: TextBox, screen: HTMLElement | null) {
  let around = box.parentElement;
  for (let i = 0; i < HEADING_DISTANCE && screen?.contains(around); i++) {
    const heading = around?.querySelector('h1, h2, h3, h4, h5, h6')?.textContent?.trim();
    if (heading) return heading;
    around = around?.parentElement ?? null;
  }
}

/**
 * As a paragraph of its own, or in a field of one line as words of their own. What is selected stays,
 * for the Tab key selects all of a field that it comes through.
 */
function insertAtCursor(box: TextBox, text: string): void {
  const isArea = box instanceof HTMLTextAreaElement;
  const { end } = selectedRange(box);
  const [before, after] = [box.value.slice(0, end), box.value.slice(end)];
  const gap = isArea ? '\n\n' : ' ';
  let lead = '';
  if (/\S$/.test(before)) lead = gap;
  else if (isArea && before && !before.endsWith('\n\n')) lead = '\n';
  const tail = /^\S/.test(after) ? gap : '';

  const focused = document.activeElement;
  const inserted = lead + (isArea ? text.replace(/\r\n?/g, '\n') : oneLine(text));
  replaceText(box, inserted + tail, { start: end, end });
  const cursor = end + inserted.length;
  box.setSelectionRange(cursor, cursor);
  // The focus stays on the button that has inserted it, perhaps over the text.
  keepForKeys(() => {
    if (document.activeElement !== box) emit('qm-link-toast', { message: 'Undone: Text inserted' });
    undoIn(box);
  });
  if (focused instanceof HTMLElement) focused.focus({ preventScroll: true });
}
