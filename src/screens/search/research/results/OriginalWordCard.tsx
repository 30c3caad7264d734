/*
 * Draws one Greek or Hebrew word from the results, with its gloss, its occurrences and the words
 * related to it. Clicking the heading researches the word's Strong's number, while the buttons
 * below open the study screens for it. The language decides how the lemma is marked up and what is
 * passed on to those screens.
 */
import { parseVerseRef } from '@core/bible/verseReferences';
import { normalizeWordKey } from '@core/text/wordLanguage';
import { openScreen } from '@/kit/openScreen';
import { openSentenceBreakdown } from '@/scripture/navigation';
import { openWordStudy } from '@/shared/words/openWordStudy';
import type { WordHit } from '../find/words';
import { useResearchActions } from './context';
import styles from './results.module.css';

/**
 * Limits the cross references listed: of five verses, three are named and an ellipsis follows.
 */
const FIRST_VERSES = 3;

export function OriginalWordCard({ word }: { word: WordHit }) {
  const { research } = useResearchActions();
  const { strongs, lemma, gloss, lang, occurrences, related, via, verses } = word;
  // Any language other than Hebrew is marked up as Greek. Hebrew is set right to left, and its
  // lemma is withheld from Word Study, which then gets null and the Strong's number.
  const isHebrew = lang === 'hebrew';
  // Undefined when the word has no verses, which hides the Breakdown button.
  const [firstVerse] = verses;

  // A reference that does not parse makes the click do nothing.
  function openBreakdown(): void {
    const place = parseVerseRef(firstVerse ?? '');
    if (place) openSentenceBreakdown(lang, place);
  }

  return (
    <article className={styles.word} data-testid={`word-${strongs}`}>
      <button type="button" title={`Research ${strongs}`} onClick={() => research(strongs)}>
        <span lang={isHebrew ? 'he' : 'grc'} dir={isHebrew ? 'rtl' : undefined}>
          {lemma || strongs}
        </span>
        <b>{gloss}</b>
        <small>
          {strongs}
          {occurrences > 0 && ` · ${occurrences}×`}
        </small>
      </button>
      {related.map((other) => (
        <small key={other.strongs} data-testid={`related-${other.strongs}`}>
          + {other.lemma} {other.strongs} · {other.occurrences}×
        </small>
      ))}
      {via && (
        <small title={`Cross references from ${via.from.join(', ')}`}>
          by cross reference: {via.verses.slice(0, FIRST_VERSES).join(', ')}
          {via.verses.length > FIRST_VERSES && ' …'}
        </small>
      )}
      <div>
        <button
          type="button"
          onClick={() => {
            // The lexicon receives this key after `normalizeWordKey`, whereas the other buttons
            // pass `strongs` on unchanged.
            const key = { strongs, lemma, lang };
            openScreen('LEXICON', normalizeWordKey(key), 'otherPane');
          }}
        >
          Lexicon
        </button>
        <button
          type="button"
          data-testid={`wordstudy-${strongs}`}
          onClick={() => openWordStudy({ strong: strongs, lemma: isHebrew ? null : lemma, lang })}
        >
          Word Study
        </button>
        <button
          type="button"
          onClick={() =>
            openScreen('WORD STUDY', { view: 'search', search: { strong: strongs } }, 'newTab')
          }
        >
          Search
        </button>
        {firstVerse && (
          <button
            type="button"
            title={`Sentence Breakdown at ${firstVerse}`}
            onClick={openBreakdown}
          >
            Breakdown
          </button>
        )}
      </div>
    </article>
  );
}
