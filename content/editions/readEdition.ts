import type { GreekEditionId } from '@contract/editions';
import { type Bible, mapVerses, putVerse, type VerseRef, verseAt } from '../formats/bible';
import type { Folder } from '../step';
import { NO_VERSE, readTranscription } from './transcription';

/** Stands before a verse of other editions that this one has within or after another verse. */
const NEXT_VERSE = '⋄';

/** The words of each verse of the New Testament as the edition prints them. */
export function readEdition(transcriptions: Folder, id: GreekEditionId): Bible<string[]> {
  const text = readTranscription(transcriptions.text(`critical texts/${id}.txt`));
  moveDoxology(text);
  return mapVerses(text, (verse) =>
    verse === NO_VERSE
      ? []
      : verse
          .split(/\s+/)
          .map(printedWord)
          .filter((word) => /\p{L}/u.test(word)),
  );
}

/** Without the marks of paragraphs, verses and sacred names. */
function printedWord(word: string): string {
  return word
    .replace(/[¶⋄˚$_]/g, '')
    .replaceAll('ʼ', '’')
    .replaceAll(':', '·')
    .normalize();
}

/** The Byzantine text has Romans 16:25–27 at the end of chapter 14. */
function moveDoxology(text: Bible<string>): void {
  const book = [...text.keys()].find(({ name }) => name === 'Romans');
  if (!book) return;
  const before: VerseRef = { book, chapter: 14, verse: 23 };
  const [verse = '', ...doxology] = verseAt(text, before)?.split(NEXT_VERSE) ?? [];
  putVerse(text, before, verse.trim());
  for (const [index, moved] of doxology.entries()) {
    putVerse(text, { book, chapter: 16, verse: 25 + index }, moved.trim());
  }
}
