import type {
  HebrewLexiconDetail,
  HebrewLexiconEntry,
  HebrewMasterLexicon,
} from '@contract/lexicons';
import { strongsKey } from '@core/text/wordLanguage';
import type { Content } from '@/store/contentStatus';
import { loadLexiconFile } from './files';

/** To ask `whyMissing` about. */
export const HEBREW_LEXICON: Content = {
  path: '/lexicon/hebrew-lexicon-master.json',
  name: 'The Hebrew lexicon',
};

const NUMBERS_IN_SHARD = 250;

/** The whole lexicon, of some megabytes, shared by all that need every word. */
export function loadHebrewLexicon(): Promise<HebrewMasterLexicon> {
  return loadLexiconFile(HEBREW_LEXICON.path);
}

/** One entry, without the whole lexicon. Null when there is none; rejects when it cannot be had. */
export function loadHebrewEntry(strongs: string): Promise<HebrewLexiconEntry | null> {
  return loadFromShard('hebrew-master', strongs);
}

/** What the dictionaries and the concordance say of one word. */
export function loadHebrewLexiconDetail(strongs: string): Promise<HebrewLexiconDetail | null> {
  return loadFromShard('hebrew-detail', strongs);
}

async function loadFromShard<T>(folder: string, strongs: string): Promise<T | null> {
  const id = strongsKey(strongs);
  if (!id.startsWith('H')) return null;
  const shard = Math.floor(Number(id.slice(1)) / NUMBERS_IN_SHARD);
  const entries = await loadLexiconFile<Record<string, T>>(`/lexicon/${folder}/h${shard}.json`);
  return entries[id] ?? null;
}
