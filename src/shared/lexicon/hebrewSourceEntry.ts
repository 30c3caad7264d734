/*
 * Looks a Hebrew word up in the lexicon that the source id names. A source with a book goes
 * through that book's index to its articles, by number or lemma. Without a book the BDB file is
 * read, which is keyed by Strong's number alone.
 */
import type { BdbEntry } from '@contract/lexicons';
import { loadLexiconFile } from './files';
import { type LexiconArticle, lexiconBookArticles, loadLexiconBookIndex } from './lexiconBooks';
import { findLexiconSource } from './sources';
import type { LexiconQuery } from './sourceText';

export type HebrewSourceEntry =
  { kind: 'bdb'; bdb: BdbEntry } | { kind: 'book'; entries: LexiconArticle[] };

/** A Hebrew word's entry in one lexicon. Null when that has none; rejects when it cannot be read. */
export async function loadHebrewSourceEntry(
  sourceId: string,
  { strongs, lemma }: Pick<LexiconQuery, 'strongs' | 'lemma'>,
): Promise<HebrewSourceEntry | null> {
  const source = findLexiconSource(sourceId, 'hebrew');
  if (source?.book) {
    // lexiconBookArticles gives an empty list for a missing index and for an unknown word alike,
    // so the index is asked for first to tell failure from absence.
    if (!(await loadLexiconBookIndex(source.book, lemma))) {
      throw new Error(`no index of ${source.label}`);
    }
    const entries = await lexiconBookArticles(source.book, { num: strongs, lemma, hebrew: true });
    return entries.length > 0 ? { kind: 'book', entries } : null;
  }
  if (!strongs) return null;
  const bdb = (await loadLexiconFile<Record<string, BdbEntry>>('/lexicon/bdb.json'))[strongs];
  return bdb ? { kind: 'bdb', bdb } : null;
}
