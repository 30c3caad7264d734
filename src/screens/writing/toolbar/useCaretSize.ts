import { useEffect, useState } from 'react';
import { closestElement } from '@/utils/closestElement';
import { editorAround } from './formatting';

const FOLLOW_MS = 60;

interface Caret {
  /** Of the text at the caret, in pixels; undefined before there is one. */
  size?: number;
  isInTitle: boolean;
}

/** Follows the caret; a menu that takes the focus leaves the last one standing. */
export function useCaretSize() {
  const [caret, setCaret] = useState<Caret>({ isInTitle: false });

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const follow = () => setCaret(readCaret);
    const followSoon = () => {
      clearTimeout(timer);
      timer = setTimeout(follow, FOLLOW_MS);
    };
    document.addEventListener('selectionchange', followSoon);
    document.addEventListener('focusin', followSoon);
    return () => {
      clearTimeout(timer);
      document.removeEventListener('selectionchange', followSoon);
      document.removeEventListener('focusin', followSoon);
    };
  }, []);

  return [caret, setCaret] as const;
}

export function readCaret(last: Caret): Caret {
  const focused = document.activeElement;
  const isInTitle = focused instanceof HTMLElement && focused.dataset.testid === 'doc-title';
  const text = isInTitle ? focused : textAtCaret();
  if (!text) return last;
  const size = Math.round(Number.parseFloat(getComputedStyle(text).fontSize));
  return size === last.size && isInTitle === last.isInTitle ? last : { size, isInTitle };
}

function textAtCaret(): Element | null {
  const selection = getSelection();
  if (!selection?.rangeCount) return null;
  const { startContainer, startOffset } = selection.getRangeAt(0);
  // The text of a chart is as large as its sheet lets it be.
  if (!editorAround(startContainer)?.dataset.blockId) return null;
  return closestElement(startContainer.childNodes[startOffset] ?? startContainer);
}
