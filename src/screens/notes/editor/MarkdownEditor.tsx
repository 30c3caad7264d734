import { on } from '@contract/events';
import {
  type ClipboardEvent,
  type DragEvent,
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
} from 'react';
import { TEXT_OF } from '@/kit/textUndo';
import { pastedPictureIn, pictureIn } from '@/shared/editor/pictures';
import { caretAfterChange } from '@/utils/caret';
import { useSelected } from '@/utils/observable';
import { replaceText, selectedRange } from '@/utils/replaceText';
import { findHeading } from '../model/headings';
import { useNotebook } from '../model/notebook';
import { citationText, linkReferences, pastedText } from './insertedText';
import { keepPicture } from './keepPicture';
import { SuggestionList, useLinkSuggestions } from './LinkSuggestions';
import styles from './NoteView.module.css';
import { pageClass, pageStyle } from './pageStyle';

const TEXT_FILE = /\.(?:txt|md|markdown)$/i;

/** The text area keeps its own text: handing a long note back to it at each key would be slow. */
export function MarkdownEditor({ area }: { area: RefObject<HTMLTextAreaElement | null> }) {
  const { editor, view } = useNotebook();
  const format = useSelected(editor.state, (it) => it.format);
  const focusRequests = useSelected(view, (it) => it.focusRequests);
  const suggestions = useLinkSuggestions(area);

  // At once, not at the next render: a key typed in between would land in the wrong note's text.
  useLayoutEffect(() => {
    let shown = { revision: -1, path: null as string | null };
    function showText(): void {
      const { revision, path, text } = editor.state.get();
      area.current?.setAttribute(TEXT_OF, path ?? '');
      if (area.current && revision !== shown.revision)
        fill(area.current, text, path === shown.path);
      shown = { revision, path };
    }
    showText();
    return editor.state.subscribe(showText);
  }, [editor, area]);

  const onInput = useEffectEvent(() => {
    const text = area.current?.value ?? '';
    editor.edit({ text });
    suggestions.onType(text);
  });

  // React reads the whole text and the selection again for each of these that reaches it.
  useEffect(() => {
    const controller = new AbortController();
    const { signal } = controller;
    const keepFromReact = (event: Event) => event.stopPropagation();
    for (const type of ['input', 'selectionchange'])
      area.current?.addEventListener(type, keepFromReact, { signal });
    area.current?.addEventListener('input', () => onInput(), { signal });
    return () => controller.abort();
  }, [area]);

  useEffect(() => {
    if (focusRequests === 0) return;
    // A dialog that is closing gives the focus back to its button first.
    const timer = setTimeout(() => {
      const { heading, typedEarly } = view.get();
      if (area.current && heading) goToHeading(area.current, heading.text);
      area.current?.focus({ preventScroll: true });
      if (area.current && typedEarly) replaceText(area.current, typedEarly);
      view.set({ isOpening: false, typedEarly: '' });
    });
    return () => clearTimeout(timer);
  }, [focusRequests, area, view]);

  useEffect(
    () =>
      on('qm-insert-citation', (citation) => {
        if (citation.target !== 'notes' || citation.handled || !area.current) return;
        citation.handled = true;
        // It comes from another screen: what is still selected here stays.
        const { end } = selectedRange(area.current);
        replaceText(area.current, linkReferences(citationText(citation)), { start: end, end });
      }),
    [area],
  );

  /** Another note may be open by the time that the picture is kept. */
  async function insertPicture(file: File, place?: ReturnType<typeof dropPoint>): Promise<void> {
    const { path } = editor.state.get();
    const text = await keepPicture(file, path);
    if (text && area.current && editor.state.get().path === path)
      replaceText(area.current, text, place);
  }

  function onPaste(event: ClipboardEvent<HTMLTextAreaElement>): void {
    const picture = pastedPictureIn(event.clipboardData);
    if (picture) {
      event.preventDefault();
      event.stopPropagation();
      void insertPicture(picture);
      return;
    }
    const text = event.clipboardData.getData('text/plain');
    if (!text) return;
    event.preventDefault();
    replaceText(event.currentTarget, linkReferences(pastedText(text)));
  }

  async function onDrop(event: DragEvent<HTMLTextAreaElement>): Promise<void> {
    const { currentTarget, dataTransfer } = event;
    const [file] = dataTransfer.files;
    const picture = pictureIn(dataTransfer);
    if (picture) {
      event.preventDefault();
      return insertPicture(picture, dropPoint(event));
    }
    const text =
      file && TEXT_FILE.test(file.name) ? file.text() : dataTransfer.getData('text/plain');
    const selected = currentTarget.value.slice(
      currentTarget.selectionStart,
      currentTarget.selectionEnd,
    );
    // The note's own selection is being moved.
    if (!text || text === selected) return;
    event.preventDefault();
    const point = dropPoint(event);
    replaceText(currentTarget, linkReferences(await text), point);
  }

  return (
    <>
      <textarea
        ref={area}
        className={`${styles.text} ${pageClass(format)}`}
        style={pageStyle(format)}
        aria-label="Edit (markdown)"
        placeholder="Start writing in markdown..."
        spellCheck
        onSelect={suggestions.onCaretMove}
        onKeyDown={suggestions.onKeyDown}
        onBlur={() => {
          editor.flushDraft();
          suggestions.close();
        }}
        onPaste={onPaste}
        onDrop={onDrop}
      />
      <SuggestionList {...suggestions} />
    </>
  );
}

/** What is selected elsewhere in the note stays. */
function dropPoint({ currentTarget, clientX, clientY }: DragEvent<HTMLTextAreaElement>) {
  const caret = document.caretPositionFromPoint?.(clientX, clientY);
  const start = caret?.offsetNode === currentTarget ? caret.offset : currentTarget.selectionEnd;
  return { start, end: start };
}

function goToHeading(area: HTMLTextAreaElement, heading: string): void {
  const start = findHeading(area.value, heading);
  if (start < 0) return;
  area.setSelectionRange(start, start);
  // From the end, so that the browser shows the caret's line at the top.
  area.scrollTop = area.scrollHeight;
  area.blur();
  area.focus();
}

/** A new note is written on below its heading; any other opens at its top. */
function fill(area: HTMLTextAreaElement, text: string, keepsCaret: boolean): void {
  const { value, selectionStart, selectionEnd, scrollTop } = area;
  const isNew = /^# .*\n\n$/.test(text);
  const places = keepsCaret
    ? [selectionStart, selectionEnd].map((place) => caretAfterChange(value, text, place))
    : [isNew ? text.length : 0];
  area.value = text;
  area.setSelectionRange(places[0] ?? 0, places.at(-1) ?? 0);
  area.scrollTop = keepsCaret ? scrollTop : 0;
}
