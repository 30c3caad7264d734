import { useContentStatus } from '@/kit/ContentGate';
import {
  type FoundLexiconEntry,
  LEXICON_INDEXES,
  lexiconBookEntries,
  loadLexiconBookIndex,
} from '@/shared/lexicon/lexiconBooks';
import { useStudy } from './studyContext';
import { useLoaded } from './useStudyFile';

/** The articles of Liddell, Scott and Jones on the studied word, the longest first. */
export function useLsjEntries(): FoundLexiconEntry[] | null | undefined {
  const { row } = useStudy();
  const hasIndexes = !useContentStatus()(LEXICON_INDEXES);
  return useLoaded(hasIndexes ? row.lemma : null, async () => {
    const index = await loadLexiconBookIndex('lsj', row.lemma);
    return lexiconBookEntries(index, 'lsj', { num: row.num, lemma: row.lemma });
  });
}
