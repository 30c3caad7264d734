import { useLayoutEffect, useRef } from 'react';
import { placeCaret } from '@/utils/caret';
import { caretIn, lettersBefore } from './caret';

/**
 * For an element whose formatted text the user edits. It is given stored HTML only when that came
 * from elsewhere: the caret would be lost if the element got back what was just typed into it.
 */
export function useEditedHtml(html: string, sanitize: () => string) {
  const area = useRef<HTMLDivElement>(null);
  const known = useRef('');

  useLayoutEffect(() => {
    if (!area.current || html === known.current) return;
    known.current = html;
    const safe = sanitize();
    if (area.current.innerHTML !== safe) keepCaret(area.current, safe);
  });

  /** What the element holds now, which is then no news to it. */
  function read(): string {
    known.current = area.current?.innerHTML ?? '';
    return known.current;
  }

  return { area, read };
}

/** Another device may have written in the paragraph that the user is in. */
function keepCaret(area: HTMLElement, html: string): void {
  const caret = caretIn(area);
  const old = area.textContent;
  const offset = caret && lettersBefore(area, caret);
  area.innerHTML = html;
  if (offset === null) return;
  const text = area.textContent;
  const isBeforeChange = text.startsWith(old.slice(0, offset));
  placeCaret(area, isBeforeChange ? offset : Math.max(0, text.length - (old.length - offset)));
}
