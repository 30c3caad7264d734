/*
 * Draws the parsing of one word and the list of searches that can be made from it, with a number
 * of hits beside them. The stored code is parsed into features, the features and the word go into
 * `wordSearches`, and the queries that come back are counted against the corpus of the word's
 * language. A click hands the same query to the Word Study screen and then tells the caller
 * through `onDone`. On the phone the searches are a line of text, without buttons.
 */
import type { GuidedSearch } from '@contract/morphologySearch';
import { describeSearch } from '@core/morphology/corpus/describeSearch';
import { countQuery } from '@core/morphology/corpus/guidedSearch';
import { parseStoredCode } from '@core/morphology/corpus/parsingCodes';
import { parsingWords } from '@core/morphology/corpus/plainTerms';
import { featsToCode } from '@core/morphology/corpus/searchCodes';
import type { Language } from '@core/text/wordLanguage';
import { useMemo } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { useMorphCorpus } from '@/shared/corpus/useMorphCorpus';
import { isPhoneApp } from '@/store/platform';
import { useWordStudyOpener } from './openWordStudy';
import styles from './WordSearchCard.module.css';
import { wordSearches } from './wordSearches';

interface Props {
  lang: Language;
  strongs: string | null | undefined;
  lemma: string;
  /** The parsing code, as the interlinear word has it. */
  morph: string;
  /** Called once a search or Word Study was opened. */
  onDone?: () => void;
}

/** The foot of a word card: searches for the word and its form, with their numbers of hits. */
export function WordSearchCard(word: Props) {
  // In Hebrew only prepositions with a pronoun have no number.
  return word.strongs || word.lang === 'greek' ? <Searches {...word} /> : null;
}

/**
 * Split from `WordSearchCard` so that its hooks, the corpus among them, run for words that have
 * something to search.
 */
function Searches({ lang, strongs, lemma, morph, onDone }: Props) {
  const hebrew = lang === 'hebrew';
  const corpus = useMorphCorpus(hebrew ? 'hebrew-ot' : 'greek-nt');
  const openStudy = useWordStudyOpener();
  const canSearch = canOpenScreen('WORD STUDY');

  // Memoized because `feats` is a dependency of the searches below: a new object at each render
  // would count everything again.
  const feats = useMemo(() => parseStoredCode(lang, morph), [lang, morph]);
  const searches = useMemo(
    () =>
      wordSearches(lang, strongs, lemma, feats).map((search) => {
        // Without a result from `countQuery` the count stays undefined, and the list shows "…"
        // while the phone text shows the bare label. Zero hits become the string "0", which is
        // truthy and so is still printed.
        return { ...search, count: countQuery(corpus, search.g)?.toLocaleString() };
      }),
    [lang, strongs, lemma, feats, corpus],
  );

  function openSearch(guided: GuidedSearch) {
    openScreen('WORD STUDY', { view: 'search', search: { guided } }, 'newTab');
    onDone?.();
  }

  function study() {
    // A Hebrew word is handed over by its number alone, a Greek one with its lemma too, since it
    // may have come here without a number.
    openStudy({ strong: strongs, lemma: hebrew ? null : lemma, lang });
    onDone?.();
  }

  return (
    <section data-testid="word-search-card" className={styles.card}>
      {feats && (
        <p className={styles.parsing}>
          <b>{parsingWords(feats, hebrew, morph)}</b>
          <code data-testid="word-code">{featsToCode(feats, hebrew) || morph}</code>
        </p>
      )}
      {isPhoneApp() ? (
        <p>
          {searches.map(({ label, count }) => (count ? `${label}: ${count}` : label)).join(' · ')} —
          the searches open in Word Study’s Search on the desktop.
        </p>
      ) : (
        <ul>
          {searches.map(({ id, label, count, g }) => {
            const row = (
              <>
                <span>{label}</span>
                <span className={styles.count}>{count ?? '…'}</span>
              </>
            );
            // The description needs the corpus, so until there is one the row has no tooltip.
            const title = corpus ? describeSearch(g, corpus) : undefined;
            return (
              <li key={id} title={title}>
                {canSearch ? (
                  <button
                    type="button"
                    data-testid={`card-search-${id}`}
                    onClick={() => openSearch(g)}
                  >
                    {row}
                  </button>
                ) : (
                  <p data-testid={`card-search-${id}`}>{row}</p>
                )}
              </li>
            );
          })}
        </ul>
      )}
      {canSearch && (
        <button
          type="button"
          data-testid="card-word-study"
          className={styles.study}
          onClick={study}
        >
          Open Word Study
        </button>
      )}
    </section>
  );
}
