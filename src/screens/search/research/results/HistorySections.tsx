/*
 * Draws what a query turned up in debates, people and dated works or events, as three sections
 * built on ResearchSection. Books in the debates section pass through `withSpeakers` before the
 * shared BookHitsCard shows them, while verses, people and timeline entries get their own markup
 * here. Verse and person names are offered as terms for further research, and the other links open
 * a screen or a book.
 */
import { parseVerseRef } from '@core/bible/verseReferences';
import { decodeXmlEntities } from '@core/books/parse/xmlText';
import { plural } from '@core/text/plural';
import { memo, useMemo } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { useSettled } from '@/kit/useSettled';
import { inOrder } from '@/utils/inOrder';
import type { LibraryBookHits } from '../find/books';
import { type DebatedVerse, withSpeakers } from '../find/debates';
import type { TimelineHit } from '../find/history';
import { openBook } from '../openTarget';
import { BookHitsCard } from './BookHitsCard';
import { nothingFound, useResearchActions } from './context';
import { TermLink } from './parts';
import { ResearchSection, type SectionProps } from './ResearchSection';
import styles from './results.module.css';

/**
 * Verses and books share one count but are cut separately: verses pass no limit of their own to
 * `first`, while books ask for 4. Verses are keyed by reference, so a reference may occur only
 * once in the list.
 */
export const DebatesSection = memo(({ state }: SectionProps<'debates'>) => {
  const { query } = useResearchActions();
  return (
    <ResearchSection
      id="debates"
      state={state}
      emptyText={nothingFound(query, 'debates')}
      countOf={({ verses, books }) => verses.length + books.length}
      firstShown={6}
      linksReferences
    >
      {({ verses, books }, first) => (
        <>
          {first(verses).map((found) => (
            <DebatedVerseLine key={found.verse} found={found} />
          ))}
          {first(books, 4).map((book) => (
            <DebateCard key={book.bookId} book={book} />
          ))}
        </>
      )}
    </ResearchSection>
  );
});

function DebateCard({ book }: { book: LibraryBookHits }) {
  // The book is drawn as it came until the `withSpeakers` result is there, and stays so if that
  // result is null or undefined. `useMemo` keeps one call per `book`; without it each render would
  // start another and hand `useSettled` a new value.
  const signed = useSettled(useMemo(() => withSpeakers(book), [book]));
  return <BookHitsCard book={signed ?? book} />;
}

function DebatedVerseLine({ found: { verse, topic, isCited } }: { found: DebatedVerse }) {
  const place = parseVerseRef(verse);
  // The button is drawn only when `place` exists, but TypeScript does not carry that check into
  // this closure, hence the guard. The verse number is renamed because the screen takes it as
  // `verseNumber`, and `verse` is already the reference string here.
  const openView = () => {
    if (!place) return;
    const { book, chapter, verse: verseNumber } = place;
    openScreen('DIALECTICAL VIEW', { verse: { book, chapter, verseNumber } }, 'newTab');
  };
  return (
    <p className={styles.debate} data-no-autolink="">
      <TermLink term={verse} /> {topic}{' '}
      {place && isCited && canOpenScreen('DIALECTICAL VIEW') && (
        <button
          type="button"
          data-testid="dialectical-link"
          className={styles.link}
          onClick={openView}
        >
          Dialectical View ›
        </button>
      )}
    </p>
  );
}

/**
 * A person can be listed with books but no counted passages. Three passages in two books read "3
 * passages in 2 books"; with no passages only "2 books" is left.
 */
export const PeopleSection = memo(({ state }: SectionProps<'people'>) => {
  const { query } = useResearchActions();
  return (
    <ResearchSection
      id="people"
      state={state}
      emptyText={nothingFound(query, 'writers with a person card among the passages')}
      countOf={({ length }) => length}
      firstShown={6}
    >
      {(people, first) => (
        <div className={styles.people}>
          {first(people).map(({ id, name, passages, books }) => (
            <article key={id} data-testid="person">
              <button
                type="button"
                className={styles.link}
                onClick={() => openScreen('PEOPLE', { openPersonId: id }, 'newTab')}
              >
                {name}
              </button>
              <small>
                {passages > 0 && `${plural(passages, 'passage')} in `}
                {plural(books.length, 'book')}
              </small>
              <TermLink term={name}>research {name}</TermLink>
            </article>
          ))}
        </div>
      )}
    </ResearchSection>
  );
});

export const TimelineSection = memo(({ state }: SectionProps<'timeline'>) => {
  const { query } = useResearchActions();
  return (
    <ResearchSection
      id="timeline"
      state={state}
      emptyText={nothingFound(query, 'dated works or events')}
      countOf={({ length }) => length}
      firstShown={10}
    >
      {(entries, first) => (
        <ul className={styles.timeline}>{inOrder(first(entries).map(drawTimelineEntry))}</ul>
      )}
    </ResearchSection>
  );
});

/**
 * Declared below the section that uses it, which works because it is read on render, after the
 * module has loaded. It sets no key on the element; `inOrder` receives the elements as they are.
 */
const drawTimelineEntry = (entry: TimelineHit) => <TimelineEntry entry={entry} />;

function TimelineEntry({ entry }: { entry: TimelineHit }) {
  const { query } = useResearchActions();
  const title = decodeXmlEntities(entry.title);
  // Events are plain text. Returning here narrows the type, so the code below may read `author`
  // and pass the entry to `openBook`.
  if (entry.kind === 'event') {
    return (
      <li>
        <b>{entry.label}</b> <span>{title}</span>
      </li>
    );
  }
  // Placeholder authors are dropped in upper or lower case. The pattern must match the whole name:
  // "Various" is hidden, but a longer name that merely starts with that word is kept.
  const isNamed = entry.author && !/^(?:unknown|various|anonymous)$/i.test(entry.author);
  return (
    <li>
      <b>{entry.label}</b>
      <button type="button" className={styles.link} onClick={() => openBook(entry, query)}>
        <i>{title}</i>
        {isNamed && `, ${entry.author}`}
      </button>
    </li>
  );
}
