import type { DebateContentItem } from '@contract/debates';
import { oncePer } from '../oncePer';

/** Keeps what `read` makes of a paragraph's text for as long as the debate is loaded. */
export function perParagraph<Value>(
  read: (text: string) => Value,
): (item: DebateContentItem | undefined) => Value {
  const readOnce = oncePer((item: DebateContentItem) =>
    read(typeof item.text === 'string' ? item.text : ''),
  );
  return (item) => (item ? readOnce(item) : read(''));
}
