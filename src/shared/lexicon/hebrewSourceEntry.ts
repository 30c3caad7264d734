import type { BdbEntry } from '@contract/lexicons';
import { loadLexiconFile } from './files';
import type { LexiconQuery } from './sourceText';

export type HebrewSourceEntry = { kind: 'bdb'; bdb: BdbEntry };

/** A Hebrew word's entry in one lexicon. Null when that has none; rejects when it cannot be read. */
export async function loadHebrewSourceEntry(
  sourceId: string,
  { strongs }: Pick<LexiconQuery, 'strongs' | 'lemma'>,
): Promise<HebrewSourceEntry | null> {
  if (sourceId !== 'bdb' || !strongs) return null;
  const entries = await loadLexiconFile<Record<string, BdbEntry>>('/lexicon/bdb.json');
  const bdb = entries[strongs];
  return bdb ? { kind: 'bdb', bdb } : null;
}
