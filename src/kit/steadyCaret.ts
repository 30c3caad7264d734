import { type SyntheticEvent, useLayoutEffect, useRef } from 'react';
import { caretAfterChange } from '@/utils/caret';

/**
 * For a text area whose text also comes from other windows and devices: when their words join it, the
 * cursor stays at the words where it stood.
 */
export function useSteadyCaret(text: string) {
  const ref = useRef<HTMLTextAreaElement>(null);
  const last = useRef({ text, cursor: text.length });

  function remember({ currentTarget }: SyntheticEvent<HTMLTextAreaElement>): void {
    last.current = { text: currentTarget.value, cursor: currentTarget.selectionEnd };
  }

  useLayoutEffect(() => {
    const { text: old, cursor } = last.current;
    if (old === text) return;
    const spot = caretAfterChange(old, text, cursor);
    last.current = { text, cursor: spot };
    if (document.activeElement === ref.current) ref.current?.setSelectionRange(spot, spot);
  }, [text]);

  return { ref, onInput: remember, onSelect: remember };
}
