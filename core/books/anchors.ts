import type { LibraryAnchor } from '@contract/library';
import { plainParagraphText } from './paragraphText';

export function makeLibraryAnchor(
  paragraph: { text?: string; pn?: number; hp?: number },
  bv?: string | null,
): LibraryAnchor {
  const text = plainParagraphText(paragraph);
  const number = paragraphNumberOf(paragraph);
  return { ...(bv && { bv }), snip: text.slice(0, 80), ph: paragraphHash(text), ...number };
}

/** FNV-1a of 32 bits, over whole UTF-16 units. */
export function paragraphHash(text = ''): string {
  let hash = 2166136261;
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 16777619);
  return (hash >>> 0).toString(16).padStart(8, '0');
}

/** A paragraph has one number: its own, or else a heading's. */
export function paragraphNumberOf({
  pn,
  hp,
}: {
  pn?: number | null;
  hp?: number | null;
}): Pick<LibraryAnchor, 'pn' | 'hp'> | null {
  if (typeof pn === 'number') return { pn };
  return typeof hp === 'number' ? { hp } : null;
}
