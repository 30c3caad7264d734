import type { LexiconBookName } from '@contract/lexicons';
import type { LsjFile } from '@contract/wordStudy';
import type { WordOption } from '@core/morphology/words/wordOptions';
import {
  type FoundLexiconEntry,
  lexiconBookEntries,
  loadLexiconBookIndex,
} from '@/shared/lexicon/lexiconBooks';
import { loadStudyFile } from '../loadStudyFile';

export const LSJ_FILE = '/data/wordstudy/lsj-nt.json';

/** The articles of a lexicon of the library on a word, the longest first. */
export async function loadLexiconEntries(
  book: LexiconBookName,
  { num, lemma }: WordOption,
  hebrew: boolean,
): Promise<FoundLexiconEntry[]> {
  // Its index knows words by their letters alone, which "Saul" shares with "waddling".
  const chosen = book === 'lsj' && (await loadStudyFile<LsjFile>(LSJ_FILE));
  if (chosen) {
    const printed = chosen.entries[lemma]?.printed;
    return printed ? [{ ...printed, source: book }] : [];
  }
  // Without its vowels a Hebrew word is also others: only its number tells it.
  const word = { num, lemma: hebrew ? null : lemma, hebrew };
  return lexiconBookEntries(await loadLexiconBookIndex(book, word.lemma), book, word);
}
