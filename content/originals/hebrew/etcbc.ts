import { getBookById } from '@core/bible/books';
import Database from 'better-sqlite3';
import { type Bible, putVerse, verseAt } from '../../formats/bible';
import type { Folder } from '../../step';
import type { SourceWord } from './oshbText';

/** A prefix, or a word with its suffix, and the gloss of its lexeme. */
export interface Morpheme {
  text: string;
  gloss: string;
}

/** Letters that the database has between two of our words, such as a paragraph's sign. */
const MOST_SKIPPED = 12;

const MORPHEMES = `
  SELECT book, chapter, verse, word.word AS text, gloss.gloss AS gloss FROM data
  JOIN word ON word.rowid = data.word JOIN gloss ON gloss.rowid = data.gloss
  ORDER BY data.rowid`;

export function readEtcbc(source: Folder): Bible<Morpheme[]> {
  const database = new Database(source.bytes('etcb4.sqlite'), { readonly: true });
  const bible: Bible<Morpheme[]> = new Map();
  type Row = Morpheme & { book: number; chapter: number; verse: number };
  for (const { book: id, chapter, verse, text, gloss } of database
    .prepare<[], Row>(MORPHEMES)
    .all()) {
    const book = getBookById(id);
    if (!book) continue;
    const morphemes = verseAt(bible, { book, chapter, verse }) ?? [];
    morphemes.push({ text, gloss: readable(gloss) });
    putVerse(bible, { book, chapter, verse }, morphemes);
  }
  database.close();
  return bible;
}

/** In angle brackets the database describes what it does not translate. */
function readable(gloss: string): string {
  return gloss.includes('<') ? '' : gloss.replaceAll(', to ', ', ');
}

/**
 * For each word the gloss of its stem. The two texts divide words differently but write the same
 * consonants, so a stem is found by counting them; where they differ, a word gets none.
 */
export function lexemeGlosses(words: SourceWord[], morphemes: Morpheme[]): (string | undefined)[] {
  const letters = morphemes.map(({ text }) => consonants(text));
  const glossAt = morphemes.flatMap(({ gloss }, index) =>
    [...(letters[index] ?? '')].map(() => gloss),
  );
  const line = letters.join('');
  let next = 0;
  return words.map(({ word, prefixes }) => {
    const own = consonants(word.t);
    const start = line.indexOf(own, next);
    // The database has the written text: a qere is not in it.
    if (start < 0 || start > next + MOST_SKIPPED || word.kt || word.nk) return undefined;
    next = start + own.length;
    const stem = word.t
      .split('/')
      .slice(0, prefixes.length + 1)
      .join('');
    return glossAt[start + consonants(stem).length - 1];
  });
}

function consonants(text: string): string {
  return text.normalize('NFD').replace(/[^א-ת]/g, '');
}
