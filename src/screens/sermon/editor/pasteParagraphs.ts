import type { ClipboardEvent } from 'react';
import { replaceText } from '@/utils/replaceText';

/** Shorter lines may belong together, as those of a list or a hymn. */
const LONGEST_VERSE_LINE = 100;

/** Word processors part paragraphs by space, and hand them over as plain text without any. */
export function pasteParagraphs(event: ClipboardEvent): void {
  const { target: box, clipboardData } = event;
  if (!(box instanceof HTMLTextAreaElement)) return;
  if (!/<p\b/i.test(clipboardData.getData('text/html'))) return;
  const text = clipboardData.getData('text/plain').replace(/\r\n?/g, '\n');
  const spaced = partParagraphs(text);
  if (spaced === text) return;
  event.preventDefault();
  replaceText(box, spaced);
}

export function partParagraphs(text: string): string {
  const lines = text.split('\n');
  const endsParagraph = (line: string, next = '') =>
    line.trim() && next.trim() && Math.max(line.length, next.length) > LONGEST_VERSE_LINE;
  return lines
    .map((line, i) => (endsParagraph(line, lines[i + 1]) ? `${line}\n` : line))
    .join('\n');
}
