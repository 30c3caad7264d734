import type { VerseText } from '@/scripture/bibleService';
import { getMarginNotes } from '@/store/notes/marginNotes';
import { sanitizeRichText } from '@/utils/sanitizeHtml';
import { type Reader, useReader } from '../reader';

export function hasMarginNotes({ reference }: Reader, verses: readonly VerseText[]): boolean {
  const { book, chapter } = reference;
  return verses.some(({ num }) => getMarginNotes(book, chapter, num).length > 0);
}

export function PrintedMarginNotes({ verse: { num } }: { verse: VerseText }) {
  const { book, chapter } = useReader().reference;
  return getMarginNotes(book, chapter, num).map(({ id, text }) => (
    <div key={id} className="mnote">
      <div className="mnv">v{num}</div>
      {/* biome-ignore lint/security/noDangerouslySetInnerHtml: it has just been sanitised. */}
      <div className="mnt" dangerouslySetInnerHTML={{ __html: printedNote(text) }} />
    </div>
  ));
}

/** On paper a link is its text. */
export function printedNote(text: string): string {
  const unlinked = text.replace(/\[\[(?:library:\s*)?([^[\]]*)\]\]/gi, '$1');
  return sanitizeRichText(unlinked.replaceAll('\n', '<br>'));
}
