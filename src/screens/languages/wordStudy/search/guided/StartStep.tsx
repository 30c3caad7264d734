/*
 * Offers the ways to begin a search: five kinds, or the last opened word, and while no search is
 * open also ready-made and saved ones. A press ends in onStart with a complete GuidedSearch; the
 * choice itself is kept by the caller. The numbers on the ready-made searches come later, one
 * corpus after the other, so that the page does not wait for them.
 */
import type { MorphCorpusId } from '@contract/morphology';
import type { GuidedSearch } from '@contract/morphologySearch';
import { countQuery, newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import { readyMadeSearches } from '@core/morphology/corpus/readyMadeSearches';
import { pointedHebrew } from '@core/text/pointedHebrew';
import { useEffect, useState } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { withUndo } from '@/kit/withUndo';
import { loadMorphCorpus } from '@/shared/corpus/loadMorphCorpus';
import { removeSavedSearch, type SavedMorphSearch } from '@/shared/corpus/savedSearches';
import type { LastWord } from '@/shared/words/lastWord';
import { failedTo } from '@/utils/errorReports';
import { idleTime } from '@/utils/slices';
import { ChoiceChip } from '../../ChoiceChip';
import { ChoiceRow } from '../../GuideStep';
import styles from './GuidedSearchView.module.css';

interface Props {
  search: GuidedSearch | null;
  saved: SavedMorphSearch[];
  lastWord: LastWord | null;
  onStart(search: GuidedSearch): void;
}

const STARTS: { id: GuidedSearch['start']; title: string; example: string }[] = [
  {
    id: 'word',
    title: 'A word in all its forms',
    example: 'every form of ἀγαπάω, or of בָּרָא',
  },
  {
    id: 'form',
    title: 'A verb form or a kind of word',
    example: 'aorist imperatives; genitive plural nouns',
  },
  {
    id: 'use',
    title: 'How a word is used',
    example: 'participles used adverbially; a word as the subject of its clause',
  },
  {
    id: 'pattern',
    title: 'A grammatical pattern',
    example: 'the one who … (article + participle); a construct chain',
  },
  {
    id: 'reading',
    title: 'Start from a word I’m reading',
    example: 'the Greek or Hebrew word you last opened',
  },
];

export function StartStep({ search, saved, lastWord, onStart }: Props) {
  // The form as it was read is preferred, and the lemma stands in when there is none.
  const readingTerm = lastWord
    ? `last opened: ${pointedHebrew(lastWord.form || lastWord.lemma || '')} (${lastWord.strongs})`
    : 'open a Greek or Hebrew word in a reader first';

  // Changing the kind keeps the language of the present search but none of its words. Starting
  // from a read word takes that word's language instead.
  function start(kind: GuidedSearch['start']) {
    // Without a last word, "reading" still starts a search, only with no word to begin from.
    if (kind !== 'reading' || !lastWord) return onStart(newGuidedSearch(kind, search?.lang));
    const lang = lastWord.lang === 'hebrew' ? 'hebrew-ot' : 'greek-nt';
    const seedStrong = lastWord.strongs;
    // The added fields come after the spread, so they override whatever the new search has under
    // these names.
    onStart({ ...newGuidedSearch('reading', lang), seedStrong, sameForm: false });
  }

  return (
    <>
      <ChoiceRow>
        {STARTS.map(({ id, title, example }) => (
          <ChoiceChip
            key={id}
            wide
            testid={`start-${id}`}
            plain={title}
            term={id === 'reading' ? readingTerm : `e.g. ${example}`}
            on={search?.start === id}
            onClick={() => start(id)}
          />
        ))}
      </ChoiceRow>
      {!search && <ReadyMade onStart={onStart} />}
      {!search && saved.length > 0 && (
        <div data-testid="saved-searches" className={styles.part}>
          <h4>Your saved searches</h4>
          <ul className={styles.saved}>
            {saved.map(({ id, title, g }) => (
              <li key={id}>
                <button type="button" onClick={() => onStart(g)}>
                  {title}
                </button>
                <button
                  type="button"
                  aria-label={`Remove ${title}`}
                  onClick={() => withUndo('Search deleted', () => removeSavedSearch(id))}
                >
                  ×
                </button>
              </li>
            ))}
          </ul>
        </div>
      )}
    </>
  );
}

/**
 * Until its corpus has been counted, a search has no entry in counts and its chip gets undefined.
 * It can be pressed all the same.
 */
function ReadyMade({ onStart }: Pick<Props, 'onStart'>) {
  const counts = useReadyMadeCounts();
  return (
    <div data-testid="ready-searches" className={styles.part}>
      <h4>Or start from a ready-made search</h4>
      <ChoiceRow>
        {readyMadeSearches.map(({ id, title, note, g }) => (
          <ChoiceChip
            key={id}
            wide
            testid={`ready-${id}`}
            plain={title}
            term={note}
            on={false}
            count={counts[id]}
            onClick={() => onStart(g)}
          />
        ))}
      </ChoiceRow>
    </div>
  );
}

/**
 * Also the order of counting: the Greek numbers are worked out before the Hebrew corpus is asked
 * for.
 */
const CORPORA: MorphCorpusId[] = ['greek-nt', 'hebrew-ot'];

/** The page is drawn before a corpus loads for them, and each loads by itself. */
function useReadyMadeCounts(): Record<string, number> {
  const isVisible = useTabVisible();
  const [counts, setCounts] = useState<Record<string, number>>({});
  // Starts when the tab becomes visible, and from the beginning again when it is shown anew.
  // Numbers already found stay in the state meanwhile.
  useEffect(() => {
    if (!isVisible) return;
    let isActive = true;
    async function count() {
      for (const id of CORPORA) {
        // Waits for a quiet moment before each corpus, not just the first, as loading and counting
        // would otherwise get in the way of the page.
        await idleTime();
        // The tab may have been hidden or closed during the wait; leaving here saves loading a
        // corpus.
        if (!isActive) return;
        const corpus = await loadMorphCorpus(id).catch(failedTo('load the words', null));
        // If loading gave no corpus, the filter lets nothing through, so countQuery is not called
        // and those chips stay without a number. The loop still goes on to the next corpus.
        const found = readyMadeSearches
          .filter(({ lang }) => corpus && lang === id)
          .map((ready) => [ready.id, countQuery(corpus, ready.g)]);
        // Merged into what is known, because each round only has the numbers of its own language.
        // The check is repeated since loading took time as well.
        if (isActive) setCounts((known) => ({ ...known, ...Object.fromEntries(found) }));
      }
    }
    count();
    // Does not break off a load in progress; it only keeps its result from being stored and the
    // next round from starting.
    return () => {
      isActive = false;
    };
  }, [isVisible]);
  return counts;
}
