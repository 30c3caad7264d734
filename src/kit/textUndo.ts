/**
 * Undo and redo for the fields and formatted texts of the page. Chromium has one history for all of
 * them: it would pour what stood in a field into the next record that the field shows, and change
 * texts in hidden tabs. Here each text has its own. A field may show any record next, so a step is taken
 * back only in the very text that it has left; where an editor names its record, what others have written
 * there since stays.
 */
import { oncePer } from '@core/oncePer';
import { mergeText, type TextFormat } from '@/store/textMerge';
import {
  caretAfterChange,
  caretOffset,
  endOfChange,
  isTextBox,
  lettersIn,
  placeCaret,
} from '@/utils/caret';
import { isTyping } from '@/utils/isTyping';
import { replaceText, type TextBox } from '@/utils/replaceText';
import { type Carets, createHistory, historyPerRecord, inputGroup } from '@/utils/undoHistory';
import { SEARCH_FIELD } from './leadToMatches';
import { undoOffered } from './undoKeys';
import { scrollerOf } from './userScroll';

type Move = 'undo' | 'redo';
type Keys = Pick<KeyboardEvent, 'key' | 'ctrlKey' | 'metaKey' | 'altKey' | 'shiftKey'>;

/** On an editor: the record whose text it shows. Its steps outlive the editor. */
export const TEXT_OF = 'data-text-of';
/** The same for a place in a record where another text may come to stand, such as its second point. */
export const PLACE_OF = 'data-place-of';
/** Around editors whose screen takes back all that is done in it. */
export const OWN_UNDO = 'data-own-undo';

const MOVES: Record<string, Move> = { historyUndo: 'undo', historyRedo: 'redo' };

/** Nearer to the edge, a line is not seen whole. */
const LINE_PX = 30;

type TextHistory = ReturnType<typeof createTextHistory>;

const ofEditor = oncePer((editor: Element) =>
  createTextHistory(() => null, editor.matches(SEARCH_FIELD) ? () => {} : undefined),
);
const ofRecords = historyPerRecord<TextHistory>();

/** For a note whose path has changed. */
export const renameTextHistory = ofRecords.rename;
export const forgetTextHistory = ofRecords.forget;

/** What is typed into a search field is the user's latest step only until he leaves the field. */
let isSearching = false;
let isMoving = false;
let insertions = 0;

export function moveOfKeys({ key, ctrlKey, metaKey, altKey, shiftKey }: Keys): Move | undefined {
  if (!(ctrlKey || metaKey) || altKey) return undefined;
  const letter = key.toLowerCase();
  if (letter === 'z') return shiftKey ? 'redo' : 'undo';
  return letter === 'y' ? 'redo' : undefined;
}

export function installTextUndo(): void {
  addEventListener('beforeinput', beforeInput, { capture: true });
  addEventListener('input', afterInput, { capture: true });
  addEventListener('focusout', () => {
    isSearching = false;
  });
  // Installed first, it comes before the screens' own key handlers, and the other one after them.
  addEventListener('keydown', undoOfferedByKeys, { capture: true });
  addEventListener('keydown', (event) => {
    const move = event.defaultPrevented ? undefined : moveOfKeys(event);
    if (!move) return;
    const editor = editorOf(event.target);
    const isInText = isTyping(event);
    // A text that has nothing left to take back leaves the key to the notice on the screen.
    const isDone =
      (editor && go(editor, move)) || (move === 'undo' && undoOffered(isInText ? 'shown' : 'any'));
    if (isDone || isInText) event.preventDefault();
  });
}

function undoOfferedByKeys(event: KeyboardEvent): void {
  if (moveOfKeys(event) !== 'undo' || isSearching || !undoOffered()) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}

function beforeInput(event: InputEvent): void {
  const move = event.isTrusted && MOVES[event.inputType];
  const editor = editorOf(event.target);
  // Of the file dialogs, which are not the page's, only their frame is seen here.
  if (move && isEditor(event.target)) moveFromMenu(event, move);
  else if (editor) {
    const history = historyOf(editor);
    history.text = textIn(editor);
    history.caret = caretOffset(editor);
    insertions += event.isTrusted ? 0 : 1;
    history.insertion = event.isTrusted ? 0 : insertions;
  }
}

/** Chromium sends it to the editor of its own latest step, which may stand in another tab. */
function moveFromMenu(event: InputEvent, move: Move): void {
  event.preventDefault();
  event.stopImmediatePropagation();
  if (move === 'undo' && !isSearching && undoOffered()) return;
  const { activeElement } = document;
  const { inputType } = event;
  const asked = new InputEvent('beforeinput', { inputType, bubbles: true, cancelable: true });
  // A screen that takes back all that is done in it has done so.
  if (activeElement?.dispatchEvent(asked) === false) return;
  const editor = editorOf(activeElement);
  const isDone = editor && go(editor, move);
  if (!isDone && move === 'undo') undoOffered('shown');
}

function afterInput(event: Event): void {
  const editor = isMoving ? null : editorOf(event.target);
  if (!editor) return;
  const history = historyOf(editor);
  const { text: before, caret, insertion } = history;
  history.text = textIn(editor);
  if (before === undefined || history.text === before) return;
  if (editor.matches(SEARCH_FIELD)) isSearching = true;
  const { inputType } = event as InputEvent;
  const carets: Carets = [caret, caretOffset(editor)];
  const group = inputType ? `${inputGroup(inputType, carets)} ${insertion}` : undefined;
  history.record(before, history.text, group, carets);
}

/** Takes back the latest step in a text that may be out of sight. */
export function undoIn(editor: HTMLElement): void {
  go(editor, 'undo');
}

/** False when there is nothing to take back. */
function go(editor: HTMLElement, move: Move): boolean {
  const history = historyOf(editor);
  const next = history[move](textIn(editor));
  if (!next) return false;
  const [old, caret] = [lettersIn(editor), caretOffset(editor)];
  isMoving = true;
  show(editor, next.state);
  placeCaret(editor, next.caret ?? caretAfterChange(old, lettersIn(editor), caret));
  if (isTextBox(editor)) requestAnimationFrame(() => showCaret(editor));
  else getSelection()?.focusNode?.parentElement?.scrollIntoView({ block: 'nearest' });
  isMoving = false;
  history.text = textIn(editor);
  return true;
}

/** Chromium does so too, but before a long field has the height of its new text. */
function showCaret(box: TextBox): void {
  const view = scrollerOf(box.parentElement);
  if (!view) return;
  const { top, height } = box.getBoundingClientRect();
  const caret = top + (caretOffset(box) / Math.max(1, box.value.length)) * height;
  const shown = view.getBoundingClientRect();
  const middle = (shown.top + shown.bottom) / 2;
  const isShown = caret > shown.top + LINE_PX && caret < shown.bottom - LINE_PX;
  if (!isShown) view.scrollTop += caret - middle;
}

function editorOf(target: EventTarget | null): HTMLElement | null {
  return isEditor(target) && !target.closest(`[${OWN_UNDO}]`) ? target : null;
}

function isEditor(target: EventTarget | null): target is HTMLElement {
  if (!(target instanceof HTMLElement)) return false;
  return isTextBox(target) ? !target.readOnly : target.isContentEditable;
}

function createTextHistory(...how: Parameters<typeof createHistory<string>>) {
  return {
    ...createHistory(...how),
    /** As it was last read. */
    text: undefined as string | undefined,
    caret: 0,
    /** What the program inserts is a step of its own, with this number. */
    insertion: 0,
  };
}

function historyOf(editor: Element): TextHistory {
  const place = editor.getAttribute(PLACE_OF);
  // A record that is new gets its id while it is written.
  if (place) return ofRecords.historyOf(place, () => ofEditor(editor));
  const record = editor.getAttribute(TEXT_OF);
  if (!record) return ofEditor(editor);
  const format: TextFormat = isTextBox(editor) ? 'text' : 'html';
  return ofRecords.historyOf(record, () =>
    createTextHistory((...texts) => mergeText(format, ...texts).text),
  );
}

function textIn(editor: Element): string {
  return isTextBox(editor) ? editor.value : editor.innerHTML;
}

/** As if it were typed: the screen hears of it. */
function show(editor: Element, text: string): void {
  if (editor instanceof HTMLTextAreaElement) {
    const { start, end, inserted } = changeBetween(editor.value, text);
    replaceText(editor, inserted, { start, end });
  } else if (editor instanceof HTMLInputElement) {
    // Those for numbers and addresses don't say what is selected in them.
    editor.select();
    document.execCommand('insertText', false, text);
  } else if (editor instanceof HTMLElement) {
    editor.innerHTML = text;
    editor.dispatchEvent(new Event('input', { bubbles: true }));
  }
}

/** What makes the new text of the old one, as one replacement. */
function changeBetween(old: string, text: string) {
  const isInsideSign = (at: number) => /^[\udc00-\udfff]/.test(text.slice(at, at + 1));
  let last = endOfChange(old, text);
  if (isInsideSign(last)) last += 1;
  const end = old.length - (text.length - last);
  let start = 0;
  while (start < Math.min(last, end) && old[start] === text[start]) start += 1;
  if (isInsideSign(start)) start -= 1;
  return { start, end, inserted: text.slice(start, last) };
}
