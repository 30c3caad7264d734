import type { BibleSearchResult } from '@contract/bibleSearch';
import { plainVerseText } from '@core/bible/verseMarkup';
import { plural } from '@core/text/plural';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { useReader } from '../reader';
import { excerptAround } from './excerpt';
import { type FoundVerses, findVerses } from './findVerses';
import { PanelHead } from './PanelHead';
import styles from './SearchResults.module.css';
import type { SearchPanel } from './useBibleSearch';

const UNASSISTED =
  "AI-assisted search needs local setup and isn't connected — showing keyword results. See SETUP.md to enable it.";

/** The verses that a word, a subject or a question has found. */
export function FoundVersesPanel({ panel }: { panel: SearchPanel }) {
  const { version } = useReader();
  const found = useSettled(useMemo(() => findVerses(panel.query, version), [panel, version]));
  const hits = found?.hits ?? [];
  const topics = new Set(hits.flatMap((hit) => (hit.aiSelected ? (hit.matchedTopic ?? []) : [])));
  return (
    <section className={styles.panel} data-testid="bible-search-results">
      <PanelHead isBusy={!found}>{found ? headline(found, panel.query) : 'Searching...'}</PanelHead>
      {found?.isUnassisted && <p className={styles.notice}>{UNASSISTED}</p>}
      {hits.some(({ semanticMatch }) => semanticMatch) && (
        <p className={styles.caption}>Related verses</p>
      )}
      {topics.size > 0 && (
        <p className={styles.caption}>
          Topics:
          {[...topics].map((topic) => (
            <span key={topic}>{topic}</span>
          ))}
        </p>
      )}
      {hits.map((hit) => (
        <FoundVerse key={hit.reference} hit={hit} query={panel.query} />
      ))}
    </section>
  );
}

function headline({ hits, hasFailed, missing }: FoundVerses, query: string): string {
  if (missing) return missing;
  if (hasFailed) return 'The Bible could not be searched. Please try again.';
  return `Found ${plural(hits.length, 'result')} for "${query}"`;
}

function FoundVerse({ hit, query }: { hit: BibleSearchResult; query: string }) {
  const { actions } = useReader();
  const { reference, matchedTopic, text, rewrittenQuery, book, chapter, verse } = hit;
  return (
    <button
      type="button"
      className={styles.card}
      onClick={() => actions.showPassage({ book, chapter }, verse)}
    >
      <h3>
        {reference}
        {matchedTopic && <small>topic: {matchedTopic}</small>}
      </h3>
      <p>{excerptAround(plainVerseText(text), [query, rewrittenQuery])}</p>
    </button>
  );
}
