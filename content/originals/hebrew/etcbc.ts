import { getBookById } from '@core/bible/books';
import { type Bible, putVerse, verseAt } from '../../formats/bible';
import { DatabaseSync } from '../../sqlite';
import type { Folder } from '../../step';
import { pairWords } from '../greek/pairing';
import type { SourceWord } from './oshbText';

/** A prefix, or a word with its suffix. Phrases and clauses have no number: their words agree. */
export interface EtcbcWord {
  text: string;
  lexeme: string;
  gloss: string;
  pos: string;
  tense: string;
  phraseFunction: string;
  phraseType: string;
  clauseTextType: string;
  clauseType: string;
  clauseRelation: string;
}

const COLUMNS: Record<keyof EtcbcWord, string> = {
  text: 'word',
  lexeme: 'vocalized_lexeme',
  gloss: 'gloss',
  pos: 'pos',
  tense: 'tense',
  phraseFunction: 'phrase_function',
  phraseType: 'phrase_type',
  clauseTextType: 'clause_text_type',
  clauseType: 'clause_type',
  clauseRelation: 'clause_relation',
};

export function readEtcbc(source: Folder): Bible<EtcbcWord[]> {
  const database = new DatabaseSync(source.file('etcb4.sqlite'), {
    readOnly: true,
    returnArrays: true,
  });
  const columns = Object.entries(COLUMNS).map(([field, table]) => {
    const rows = database.prepare(`SELECT ${table} FROM ${table} ORDER BY rowid`).all();
    const values = rows.map(([value]) => value);
    return { field, values };
  });
  const rows = database.prepare(
    `SELECT book, chapter, verse, ${Object.values(COLUMNS)} FROM data ORDER BY rowid`,
  );
  const bible: Bible<EtcbcWord[]> = new Map();
  for (const [id = 0, chapter = 0, verse = 0, ...keys] of rows.iterate()) {
    const book = getBookById(id);
    if (!book) continue;
    const fields = columns.map(({ field, values }, index) => [
      field,
      values[(keys[index] ?? 0) - 1],
    ]);
    const words = verseAt(bible, { book, chapter, verse }) ?? [];
    words.push(Object.fromEntries(fields));
    putVerse(bible, { book, chapter, verse }, words);
  }
  database.close();
  return bible;
}

/**
 * For each morpheme of each word what the database has there. Both texts write the same consonants,
 * so letters are paired; the few verses that differ are compared.
 */
export function matchEtcbc(
  words: SourceWord[],
  database: EtcbcWord[],
): (EtcbcWord | undefined)[][] {
  const theirs = database.flatMap((word, index) =>
    isHiddenArticle(word, database[index - 1])
      ? []
      : // A paragraph's letter may follow the end of the verse.
        [...consonants(word.text.split('׃')[0] ?? '')].map((letter) => ({ letter, word })),
  );
  // The database has the written text: a qere is not in it.
  const isWritten = ({ word }: SourceWord) => !word.kt && !word.nk;
  const ours = words.filter(isWritten).flatMap(({ word }) => [...consonants(word.t)]);
  const letters = theirs.map(({ letter }) => letter);
  const pairs = ours.join('') === letters.join('') ? undefined : pairWords(ours, letters);

  let next = 0;
  let written: (EtcbcWord | undefined)[] = [];
  return words.map((source) => {
    const parts = source.word.t.split('/');
    if (!isWritten(source)) {
      const stem = written.length - 1;
      return parts.map((_, index) => written[index < source.prefixes.length ? index : stem]);
    }
    const found = parts.map((part) => {
      const start = next;
      next += consonants(part).length;
      return theirs[pairs ? (pairs[start] ?? -1) : start]?.word;
    });
    written = found.slice(0, source.prefixes.length + 1);
    return found;
  });
}

/** The database writes the article that a preposition has swallowed. */
function isHiddenArticle(word: EtcbcWord, previous: EtcbcWord | undefined): boolean {
  return word.pos === 'art' && /^[בכל]$/.test(consonants(previous?.text ?? ''));
}

function consonants(text: string): string {
  return text.normalize('NFD').replace(/[^א-ת]/g, '');
}
