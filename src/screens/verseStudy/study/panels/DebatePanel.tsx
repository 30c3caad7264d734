/*
 * Sets out a debate over the verse: its question, then each view with the claims made for it. The
 * data is only read here. The one thing that acts is the evidence of a claim, whose reference is
 * turned into a place and opened in the Bible through the study's actions.
 */
import type { DebateClaim, VerseDebate } from '@contract/verseStudy';
import { findBook } from '@core/bible/books';
import { readPassages } from '@core/search/passages';
import { Quotation } from '@/kit/Quotation';
import { useStudy } from '../studyContext';
import { Panel } from './Panel';
import styles from './Panels.module.css';

export function DebatePanel({ debate }: { debate: VerseDebate }) {
  const { topic, summary, views } = debate;
  return (
    <Panel title="Debate">
      <p className={styles.question}>{topic}</p>
      {summary && <p>{summary}</p>}
      <div className={styles.views}>
        {views.map(({ id, label, tag, shortSummary, claims }) => (
          <section key={id}>
            <h3>
              {label} {tag && <small>{tag}</small>}
            </h3>
            {shortSummary && <p>{shortSummary}</p>}
            {claims.map((claim) => (
              <Claim key={claim.id} claim={claim} />
            ))}
          </section>
        ))}
      </div>
    </Panel>
  );
}

function Claim({ claim }: { claim: DebateClaim }) {
  const { headline, confidence, greek, evidence, voices } = claim;
  const { actions } = useStudy();

  function openEvidence(ref: string): void {
    // Only the first passage counts when a reference names several. No passage at all leaves
    // `place` undefined, and the book alone is tried instead.
    const [place] = readPassages(ref) ?? [];
    // Cuts the numbers off the end to get at the book: `John 3:16-18` becomes `John`. The pattern
    // is tied to the end, so the 1 of `1 Peter` stays.
    const book = findBook(ref.replace(/\s*[\d:–-]+$/, ''))?.name;
    if (place) {
      // A reference to a whole chapter opens at its verse 1. This `book` comes from the passage
      // and hides the outer one, which serves only the branch below.
      const { book, chapter, verse = 1 } = place;
      actions.openInBible({ book, chapter, verse });
    } else if (book) actions.openInBible({ book });
  }

  return (
    <div className={styles.claim}>
      <h4>
        {headline}
        {confidence && ` (${confidence})`}
      </h4>
      {greek && (
        <p>
          <span lang="grc">{greek.word}</span>
          {greek.transliteration && ` (${greek.transliteration})`}
          {greek.gloss && ` — ${greek.gloss}`}
        </p>
      )}
      {evidence?.map(({ ref, note }) => (
        <p key={ref}>
          <button type="button" onClick={() => openEvidence(ref)}>
            {ref}
          </button>
          {note && ` — ${note}`}
        </p>
      ))}
      {voices?.map(({ author, year, snippet }) => (
        <p key={snippet} className={styles.voices}>
          <Quotation words={snippet} by={year ? `${author} (${year})` : author} />
        </p>
      ))}
    </div>
  );
}
