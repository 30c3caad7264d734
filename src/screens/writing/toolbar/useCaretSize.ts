import { useCallback, useEffect, useState } from 'react';
import { closestElement } from '@/utils/closestElement';
import { useEditor } from '../editor/EditorContext';
import { isInTitle, type SelectedText } from './formatting';

const FOLLOW_MS = 60;

interface Caret {
  /** Of the text at the caret, in pixels; undefined before there is one. */
  size?: number;
  isInTitle: boolean;
}

/** Follows the caret; a menu that takes the focus leaves the last one standing. */
export function useCaretSize() {
  const { formatting } = useEditor();
  const [caret, setCaret] = useState<Caret>({ isInTitle: false });
  const follow = useCallback(
    () => setCaret((last) => readCaret(last, formatting.selected())),
    [formatting],
  );

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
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
  }, [follow]);

  return { caret, follow, setSize: (size: number) => setCaret({ ...caret, size }) };
}

function readCaret(last: Caret, selected: SelectedText | null): Caret {
  const title = !selected && isInTitle() ? document.activeElement : null;
  const text = title ?? (selected && textAt(selected));
  if (!text) return last;
  const size = Math.round(Number.parseFloat(getComputedStyle(text).fontSize));
  return size === last.size && !!title === last.isInTitle ? last : { size, isInTitle: !!title };
}

function textAt({ area, range }: SelectedText): Element | null {
  const { startContainer, startOffset } = range;
  // The text of a chart is as large as its sheet lets it be.
  if (!area.dataset.blockId) return null;
  return closestElement(startContainer.childNodes[startOffset] ?? startContainer);
}
