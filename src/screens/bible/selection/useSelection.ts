/*
 * Keeps the selection for which the toolbar is open, and rewrites what a copy puts on the
 * clipboard. A selection is recorded when the mouse is released, after a handled arrow key, or on
 * the phone once it has stopped changing; it is dropped as soon as nothing is selected. The
 * returned handlers belong on the chapter's element, while selectionchange and copy are heard on
 * the whole document.
 */
import {
  type KeyboardEvent,
  type MouseEvent,
  type RefObject,
  useEffect,
  useEffectEvent,
  useState,
} from 'react';
import { isPhoneApp } from '@/store/platform';
import { closestElement } from '@/utils/closestElement';
import { isTyping } from '@/utils/isTyping';
import { useReader } from '../reader';
import { copyTextWithReference } from './copyText';
import { isInking, selectedText } from './guards';
import {
  extendSelection,
  type ReaderSelection,
  readSelection,
  selectInOneColumn,
  selectNextWord,
} from './readSelection';

/** A finger has no moment of release: its selection counts once the handles have come to rest. */
const PHONE_DEBOUNCE_MS = 450;

/** The selection that the toolbar is open for. Copied verses always take their reference along. */
export function useSelection(chapter: RefObject<HTMLElement | null>) {
  const reader = useReader();
  const [selected, setSelected] = useState<ReaderSelection & { from: object }>();

  // While ink is in use this records nothing, which also closes an open toolbar. The reader's text
  // is stored along, to tell later whether the selection still belongs to what is shown.
  function record(): void {
    const selection = chapter.current && !isInking() ? readSelection(chapter.current) : undefined;
    setSelected(selection && { ...selection, from: reader.text });
  }

  // Effect events see the reader of the latest render, so the listeners below can be attached once
  // and still not work with an old chapter.
  const onSelectionEnd = useEffectEvent(record);
  const onCopy = useEffectEvent((event: ClipboardEvent) => {
    const selection = chapter.current && readSelection(chapter.current);
    if (!selection) return;
    // The data set here reaches the clipboard only because the browser's own copy is prevented.
    event.clipboardData?.setData('text/plain', copyTextWithReference(selection, reader));
    event.preventDefault();
    event.stopImmediatePropagation();
  });

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    function onChange() {
      clearTimeout(timer);
      if (!selectedText()) setSelected(undefined);
      else if (isPhoneApp()) timer = setTimeout(onSelectionEnd, PHONE_DEBOUNCE_MS);
    }
    document.addEventListener('selectionchange', onChange);
    document.addEventListener('copy', onCopy, true);
    return () => {
      clearTimeout(timer);
      document.removeEventListener('selectionchange', onChange);
      document.removeEventListener('copy', onCopy, true);
    };
  }, []);

  // Once the reader's text is another object, the old selection no longer counts, without an
  // effect to clear it.
  return {
    selected: selected?.from === reader.text ? selected : undefined,
    /** A drag that starts in the text may well end outside it. */
    onMouseDown({ target }: MouseEvent) {
      // Must come before the drag begins, since it decides which cells can be selected at all.
      if (chapter.current) selectInOneColumn(chapter.current, target);
      // A button leaves the last selection standing, but has not made it.
      if (!closestElement(target)?.closest('button'))
        addEventListener('mouseup', record, { once: true });
    },
    onKeyDown(event: KeyboardEvent) {
      const isArrow = event.key === 'ArrowRight' || event.key === 'ArrowLeft';
      if (!isArrow || event.altKey || event.ctrlKey || event.metaKey || isTyping(event)) return;
      const direction = event.key === 'ArrowRight' ? 'forward' : 'backward';
      const verse = event.target as Element;
      // With Shift the key is always taken. Without it, a key that finds no selection in the verse
      // keeps its usual effect.
      if (event.shiftKey) extendSelection(verse, direction);
      else if (!selectNextWord(verse, direction)) return;
      event.preventDefault();
      record();
    },
    closeToolbar: () => setSelected(undefined),
  };
}
