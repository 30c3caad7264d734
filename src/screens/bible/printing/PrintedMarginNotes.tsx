/*
 * Prints the written notes of a verse in the margin. One filter, writtenNotes, decides both
 * whether the sheet needs a margin and what stands in it, so the two can't disagree.
 */
import type { VerseText } from '@/scripture/bibleService';
import type { MarginNote } from '@/store/notes/marginNotes';
import { sanitizeRichText } from '@/utils/sanitizeHtml';
import { type Reader, useReader } from '../reader';

export function hasMarginNotes(reader: Reader, verses: readonly VerseText[]): boolean {
  return verses.some(({ num }) => writtenNotes(reader, num).length > 0);
}

/** A scan without text has nothing to print. */
function writtenNotes({ marginNotes }: Reader, verse: number): MarginNote[] {
  return marginNotes.byVerse.get(verse)?.filter(({ text }) => text.trim()) ?? [];
}

export function PrintedMarginNotes({ verse: { num } }: { verse: VerseText }) {
  return writtenNotes(useReader(), num).map(({ id, text }) => (
    <div key={id} className="mnote">
      <div className="mnv">v{num}</div>
      {/* biome-ignore lint/security/noDangerouslySetInnerHtml: it has just been sanitised. */}
      <div className="mnt" dangerouslySetInnerHTML={{ __html: printedNote(text) }} />
    </div>
  ));
}

/** On paper a link is its text. */
export function printedNote(text: string): string {
  // `[[library: Some Book]]` becomes "Some Book" and `[[John 3]]` becomes "John 3".
  const unlinked = text.replace(/\[\[(?:library:\s*)?([^[\]]*)\]\]/gi, '$1');
  // Sanitising comes last, so that the finished markup goes through it, added breaks included.
  return sanitizeRichText(unlinked.replaceAll('\n', '<br>'));
}
