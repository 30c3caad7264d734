import { useLayoutEffect, useRef } from 'react';
import { announceChange } from '@/utils/replaceText';
import styles from './LoadingField.module.css';

/**
 * Takes the cursor while the code of an editor or a search loads, as the second argument of
 * `onDemand`. What is typed meanwhile is written into the field that then takes the cursor.
 */
export function LoadingField() {
  const box = useRef<HTMLTextAreaElement>(null);
  useLayoutEffect(() => {
    const field = box.current;
    const opener = document.activeElement;
    field?.focus({ preventScroll: true });
    return () => {
      // The user may have gone elsewhere.
      if (!field || document.activeElement !== field) return;
      const { value } = field;
      // A dialog notes where the focus was, and gives it back there.
      if (opener instanceof HTMLElement) opener.focus({ preventScroll: true });
      // By then the new field has the cursor, and no other key has come.
      queueMicrotask(() => {
        if (value && document.activeElement !== opener) insertText(value);
      });
    };
  }, []);
  return <textarea ref={box} className={styles.field} aria-label="Opening…" />;
}

function insertText(text: string): void {
  announceChange(document.activeElement);
  document.execCommand('insertText', false, text);
}
