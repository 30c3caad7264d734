import { useEffect, useLayoutEffect, useRef } from 'react';
import { caretAfterChange, caretOffset, lettersIn, placeCaret } from '@/utils/caret';
import type { Carets } from '@/utils/undoHistory';
import { caretIn } from './caret';

/**
 * For an element whose formatted text the user edits. It is given stored HTML only when that came
 * from elsewhere: the caret would be lost if the element got back what was just typed into it.
 */
export function useEditedHtml(html: string, sanitize: () => string) {
  const area = useRef<HTMLDivElement>(null);
  const known = useRef('');
  const caretBefore = useRef(0);

  useLayoutEffect(() => {
    if (!area.current || html === known.current) return;
    known.current = html;
    const safe = sanitize();
    if (area.current.innerHTML !== safe) keepCaret(area.current, safe);
  });

  // React's own event of this name doesn't come for each change.
  useEffect(() => {
    const rememberCaret = ({ currentTarget }: Event) => {
      caretBefore.current = caretOffset(currentTarget as Element);
    };
    area.current?.addEventListener('beforeinput', rememberCaret);
  }, []);

  /** Of the input that has just come. */
  function carets(): Carets {
    return [caretBefore.current, area.current ? caretOffset(area.current) : 0];
  }

  /** What the element holds now, which is then no news to it. */
  function read(): string {
    known.current = area.current?.innerHTML ?? '';
    return known.current;
  }

  return { area, read, carets };
}

/** Another device may have written in the paragraph that the user is in. */
function keepCaret(area: HTMLElement, html: string): void {
  const [isHere, offset, old] = [caretIn(area) !== null, caretOffset(area), lettersIn(area)];
  area.innerHTML = html;
  if (isHere) placeCaret(area, caretAfterChange(old, lettersIn(area), offset));
}
