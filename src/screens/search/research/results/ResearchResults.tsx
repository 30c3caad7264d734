import { parseVerseRef } from '@core/bible/verseReferences';
import { decodeXmlEntities } from '@core/books/parse/xmlText';
import { plural } from '@core/text/plural';
import { useState } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { openAtVerse } from '@/scripture/navigation';
import { usePeopleIndex } from '@/shared/library/people/peopleIndex';
import { isPhoneApp } from '@/store/platform';
import { inOrder } from '@/utils/inOrder';
import type { WriterHits } from '../find/books';
import type { SectionStates } from '../find/findSections';
import type { TimelineHit } from '../find/history';
import type { VerseHit } from '../find/scripture';
import type { TopicHit } from '../find/topics';
import { openBook, openResearchTarget } from '../openTarget';
import { BookHitsCard } from './BookHitsCard';
import { useResearchActions } from './context';
import { OriginalWordCard } from './OriginalWordCard';
import { OpeningText, ResearchChip, TermLink } from './parts';
import { ResearchSection } from './ResearchSection';
import styles from './results.module.css';

const MOST_BOOKS = 20;

const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);

/** All sections of a query, in their fixed order. */
export function ResearchResults({ sections }: { sections: SectionStates }) {
  const { query, research } = useResearchActions();
  const hasPeople = !!usePeopleIndex();
  const [writer, setWriter] = useState('');
  const nothing = (noun: string) => `Nothing found: no ${noun} for “${query}”.`;
  const shownWriters = (writers: WriterHits[]) =>
    writers.filter(({ author }) => !writer || author === writer);

  return (
    <>
      <ResearchSection
        id="start"
        state={sections.start}
        emptyText={`Nothing found: no passages in the library for “${query}” to count from.`}
        countOf={({ passages, books }) => passages.length + books.length}
      >
        {({ passages, books }) => (
          <p>
            {passages.length > 0 && (
              <>
                Most cited by the writers found:{' '}
                {passages.map(({ ref, n }, at) => (
                  <span key={ref}>
                    {at > 0 && ', '}
                    <TermLink term={ref} /> ({n})
                  </span>
                ))}
                .{' '}
              </>
            )}
            {books.length > 0 && (
              <>
                Books with most on it:{' '}
                {books.map((book, at) => (
                  <span key={book.bookId}>
                    {at > 0 && ', '}
                    <button
                      type="button"
                      className={styles.link}
                      onClick={() => openBook(book, query)}
                    >
                      {decodeXmlEntities(book.title)}
                    </button>{' '}
                    ({plural(book.n, 'passage')})
                  </span>
                ))}
                .
              </>
            )}
          </p>
        )}
      </ResearchSection>

      <ResearchSection
        id="scripture"
        state={sections.scripture}
        emptyText={nothing('verses')}
        countOf={({ total }) => total}
        entriesOf={({ items }) => items.length}
        firstShown={8}
      >
        {({ items }, isExpanded) =>
          items
            .slice(0, isExpanded ? undefined : 8)
            .map((verse) => <Verse key={verse.ref} verse={verse} />)
        }
      </ResearchSection>

      {!isPhoneApp() && (
        <ResearchSection
          id="words"
          state={sections.words}
          emptyText={nothing('Greek or Hebrew words')}
          countOf={({ length }) => length}
          entriesOf={({ length }) => length}
          firstShown={6}
        >
          {(words, isExpanded) => (
            <div className={styles.words}>
              {words.slice(0, isExpanded ? undefined : 6).map((word) => (
                <OriginalWordCard key={word.strongs} word={word} />
              ))}
            </div>
          )}
        </ResearchSection>
      )}

      <ResearchSection
        id="topics"
        state={sections.topics}
        emptyText={nothing('Nave’s topics or semantic domains')}
        countOf={({ naves, domains }) => naves.length + domains.length}
        entriesOf={({ naves, domains }) => naves.length + domains.length}
        firstShown={16}
      >
        {({ naves, domains }, isExpanded) => (
          <>
            {naves.length > 0 && (
              <div className={styles.chips}>
                <h3>Nave’s Topical Bible</h3>
                {naves.slice(0, isExpanded ? undefined : 10).map((topic) => (
                  <TopicChips key={topic.name} topic={topic} />
                ))}
              </div>
            )}
            {domains.length > 0 && (
              <div className={styles.chips}>
                <h3>Semantic domains (Louw-Nida, SDBH) of the words found</h3>
                {domains
                  .slice(0, isExpanded ? undefined : 6)
                  .map(({ code, label, lang, words }) => (
                    <ResearchChip
                      key={lang + code}
                      label={`${label} · ${lang === 'greek' ? 'LN' : 'SDBH'}`}
                      title={`${words} of the words found`}
                      onClick={() => research(label)}
                    />
                  ))}
              </div>
            )}
          </>
        )}
      </ResearchSection>

      <ResearchSection
        id="voices"
        state={sections.voices}
        emptyText={nothing('passages by the library’s writers')}
        countOf={(writers) => sum(writers.map(({ passages }) => passages)) || writers.length}
        entriesOf={(writers) => shownWriters(writers).length}
        firstShown={4}
        control={
          <WriterPicker writers={sections.voices.data ?? []} writer={writer} onChoose={setWriter} />
        }
        linksReferences
      >
        {(writers, isExpanded) =>
          shownWriters(writers)
            .slice(0, isExpanded ? undefined : 4)
            .map(({ author, passages, books }) => {
              const isBrief = !isExpanded && !writer;
              return (
                <div key={author} data-testid="writer" className={styles.writer}>
                  <h3>
                    <b>{author}</b> {plural(passages, 'passage')}
                  </h3>
                  {books.slice(0, isBrief ? 1 : MOST_BOOKS).map((book) => (
                    <BookHitsCard key={book.bookId} book={book} />
                  ))}
                  {isBrief && books.length > 1 && (
                    <button type="button" className={styles.link} onClick={() => setWriter(author)}>
                      {plural(books.length - 1, 'more book')} by {author}
                    </button>
                  )}
                </div>
              );
            })
        }
      </ResearchSection>

      <ResearchSection
        id="debates"
        state={sections.debates}
        emptyText={nothing('debates')}
        countOf={({ verses, books }) => verses.length + books.length}
        entriesOf={({ verses, books }) => verses.length + books.length}
        firstShown={6}
        linksReferences
      >
        {({ verses, books }, isExpanded) => (
          <>
            {verses.slice(0, isExpanded ? undefined : 6).map(({ verse, topic }) => (
              <DebatedVerse key={verse} verse={verse} topic={topic} />
            ))}
            {books.slice(0, isExpanded ? undefined : 4).map((book) => (
              <BookHitsCard key={book.bookId} book={book} />
            ))}
          </>
        )}
      </ResearchSection>

      {hasPeople && (
        <ResearchSection
          id="people"
          state={sections.people}
          emptyText={nothing('writers with a person card among the passages')}
          countOf={({ length }) => length}
          entriesOf={({ length }) => length}
          firstShown={6}
        >
          {(people, isExpanded) => (
            <div className={styles.people}>
              {people.slice(0, isExpanded ? undefined : 6).map(({ id, name, passages, books }) => (
                <article key={id} data-testid="person">
                  <button
                    type="button"
                    className={styles.link}
                    onClick={() => openResearchTarget('PEOPLE', { openPersonId: id })}
                  >
                    {name}
                  </button>
                  <small>
                    {plural(passages, 'passage')} in {plural(books.length, 'book')}
                  </small>
                  <TermLink term={name}>research {name}</TermLink>
                </article>
              ))}
            </div>
          )}
        </ResearchSection>
      )}

      <ResearchSection
        id="timeline"
        state={sections.timeline}
        emptyText={nothing('dated works or events')}
        countOf={({ length }) => length}
        entriesOf={({ length }) => length}
        firstShown={10}
      >
        {(entries, isExpanded) => (
          <ul className={styles.timeline}>
            {inOrder(entries.slice(0, isExpanded ? undefined : 10).map(drawTimelineEntry))}
          </ul>
        )}
      </ResearchSection>

      <ResearchSection
        id="reference"
        state={sections.reference}
        emptyText={nothing('dictionary or encyclopedia entries')}
        countOf={({ length }) => length}
        entriesOf={({ length }) => length}
        firstShown={3}
        linksReferences
      >
        {(books, isExpanded) =>
          books
            .slice(0, isExpanded ? undefined : 3)
            .map((book) => <BookHitsCard key={book.bookId} book={book} />)
        }
      </ResearchSection>
    </>
  );
}

function Verse({ verse: { ref, why, tsk, text } }: { verse: VerseHit }) {
  const place = parseVerseRef(ref);
  const reasons = why.slice(0, 3);
  if (tsk) reasons.push(plural(tsk, 'cross reference'));
  return (
    <div data-testid="verse" className={styles.verse}>
      <TermLink term={ref} /> <small>{reasons.join(' · ')}</small>
      {text && place && (
        <OpeningText title="Open in the Bible" onOpen={() => openAtVerse('bible', place)}>
          {text}
        </OpeningText>
      )}
    </div>
  );
}

function TopicChips({ topic: { name, verses, related = [] } }: { topic: TopicHit }) {
  const { research } = useResearchActions();
  return (
    <>
      <ResearchChip
        testId="topic-chip"
        label={verses > 0 ? `${name} (${verses})` : name}
        onClick={() => research(name)}
      />
      {verses === 0 &&
        related.map((other) => (
          <ResearchChip key={other} label={`see ${other}`} onClick={() => research(other)} />
        ))}
    </>
  );
}

interface PickerProps {
  writers: WriterHits[];
  writer: string;
  onChoose(writer: string): void;
}

function WriterPicker({ writers, writer, onChoose }: PickerProps) {
  if (writers.length < 2) return null;
  return (
    <select
      data-testid="writer-picker"
      aria-label="Writer"
      className={styles.picker}
      value={writer}
      onChange={({ target }) => onChoose(target.value)}
    >
      <option value="">Every writer ({writers.length})</option>
      {writers.map(({ author, passages }) => (
        <option key={author} value={author}>
          {author} ({passages})
        </option>
      ))}
    </select>
  );
}

function DebatedVerse({ verse, topic }: { verse: string; topic: string }) {
  const place = parseVerseRef(verse);
  const openView = () => {
    if (!place) return;
    const { book, chapter, verse: verseNumber } = place;
    openResearchTarget('DIALECTICAL VIEW', { verse: { book, chapter, verseNumber } });
  };
  return (
    <p className={styles.debate} data-no-autolink="">
      <TermLink term={verse} /> {topic}{' '}
      {place && canOpenScreen('DIALECTICAL VIEW') && (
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

const drawTimelineEntry = (entry: TimelineHit) => <TimelineEntry entry={entry} />;

function TimelineEntry({ entry }: { entry: TimelineHit }) {
  const { query } = useResearchActions();
  const title = decodeXmlEntities(entry.title);
  if (entry.kind === 'event') {
    return (
      <li>
        <b>{entry.label}</b> <span>{title}</span>
      </li>
    );
  }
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
