import type { DebateContentItem } from '@contract/debates';
import { findSchemeRefs } from '../bible/references/lexicons/schemes';
import type { ScriptureRef } from '../bible/references/scriptureRef';
import type { VerseExists } from '../bible/verseCounts';
import type { Span } from '../text/spans';

export type CitingParagraph = { text?: string } & Pick<
  DebateContentItem,
  'annotations' | 'refScheme' | 'placesMeant'
>;

/** What a paragraph cites. A citation in a margin note stands at the words beside the note. */
export function debateCitations(
  { text = '', annotations = [], refScheme = 'old-print', placesMeant }: CitingParagraph,
  verseExists: VerseExists,
): (Span & { ref: ScriptureRef })[] {
  const find = (words: string) => findSchemeRefs(words, refScheme, { verseExists, placesMeant });
  const inText = find(text).map((ref) => ({ ref, index: ref.index, length: ref.length }));
  // Read together, since "vers. 34" goes on from the note before, and as a list: its number ends each.
  const notes = annotations.map(({ note }) => note);
  const inNotes = find(notes.join(';')).map((ref) => {
    const { keyword, at = 0 } = annotations[noteAt(notes, ref.index)] ?? { keyword: '' };
    return { ref, index: at, length: keyword.length };
  });
  return [...inText, ...inNotes];
}

/** Which of the joined notes holds a character. */
function noteAt(notes: string[], character: number): number {
  let end = -1;
  return notes.findIndex((note) => {
    end += note.length + 1;
    return character < end;
  });
}
