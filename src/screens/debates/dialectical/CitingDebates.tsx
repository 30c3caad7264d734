import { parseDebateRef } from '@core/debates/references';
import { plural } from '@core/text/plural';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { CitationOfVerse } from '@/shared/debates/ofVerse/CitationOfVerse';
import {
  getDebateRefsForChapter,
  loadDebateVerseBook,
} from '@/shared/debates/ofVerse/debateVerseIndex';
import styles from './DialecticalView.module.css';

/** For a verse without marks: what the debates say that cite it, or that none does. */
export function CitingDebates({ verseRef }: { verseRef: string }) {
  const citations = useSettled(useMemo(() => citationsOf(verseRef), [verseRef]));
  if (!citations) return null;
  if (citations.length === 0) {
    return (
      <div role="status" className={styles.notice}>
        {verseRef} doesn't yet appear in our debate corpus.
        <br />
        <small>
          Use the verse browser in the sidebar to find verses with corpus coverage, or open a Bible
          reading to discover related references.
        </small>
      </div>
    );
  }
  return (
    <section className={styles.citing}>
      <h3>Cited in {plural(citations.length, 'debate')}</h3>
      {citations.map((citation) => (
        <article key={citation.debateId}>
          <h4>{citation.debateTitle}</h4>
          <CitationOfVerse citation={citation} />
        </article>
      ))}
    </section>
  );
}

async function citationsOf(verseRef: string) {
  const { book, chapter, verse } = parseDebateRef(verseRef) ?? {};
  if (!book || !chapter || !verse) return [];
  return getDebateRefsForChapter(await loadDebateVerseBook(book), { book, chapter })[verse] ?? [];
}
