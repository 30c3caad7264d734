import { Button, Chip, Link, ToggleButton, ToggleButtonGroup } from '@mui/material';
import { Fragment } from 'react';
import { openScreen } from '@/kit/openScreen';
import type { FoundTopic } from './engine/topicQueries';
import { PassageList, passagesOf, Reading } from './Passages';
import { isCounted, isTopicResult, MEASURES, type WordOrTopicResult } from './query';
import styles from './Threads.module.css';
import { useThreads, useThreadsState } from './useThreads';

const MOST_RELATED = 12;
const MOST_VERSES = 18;
const ENCYCLOPEDIA = 496;

const EXPLANATIONS = {
  perBook:
    'Divided by the number of books published that decade — the series that answers whether this was more current, rather than whether more was written.',
  density:
    'How concentrated the writing is: occurrences weighted against book length, so a short tract wholly on the subject outweighs a long periodical mentioning it once.',
  raw: 'Raw counts. The corpus is uneven across time; read this alongside the per-book series.',
};

type Counted = Extract<WordOrTopicResult, { scope: unknown }>;

/** What stands behind the chart of a word or a topic, down to the passages. */
export function ResultPanels() {
  const result = useThreadsState(({ findings }) => findings?.result);
  if (!isCounted(result)) return null;
  return (
    <>
      <Counts result={result} />
      <DecadeBox result={result} />
      {isTopicResult(result) && <TopicBox topic={result.topic} />}
      <FoundPassages result={result} />
      <p className={styles.credits}>
        Topics: The International Standard Bible Encyclopaedia (1915) and Nave’s Topical Bible
        (1896), both in the public domain. Greek and Hebrew: the SBL Greek New Testament and the
        Open Scriptures Hebrew Bible, CC BY 4.0, with the glosses of Dodson’s lexicon, CC0, and of
        the Translators Brief Lexicon of Extended Strongs, CC BY 4.0.
      </p>
    </>
  );
}

function Counts({ result }: { result: Counted }) {
  const { threads } = useThreads();
  const measure = useThreadsState((state) => state.series);
  const topic = isTopicResult(result) ? result : undefined;
  const { total, books, undated, outOfScope } = result;
  return (
    <section className={styles.block}>
      <div className={styles.chips}>
        <Chip
          size="small"
          label={`${total.toLocaleString()} ${topic ? 'citations' : 'occurrences'}`}
        />
        <Chip size="small" label={`${books} books`} />
        {topic && <Chip size="small" label={`${topic.verses} verses`} />}
        {topic?.topic.matchedFrom && (
          <Chip size="small" color="info" label={`showing ${topic.topic.name}`} />
        )}
        {topic && topic.topic.sources?.length > 0 && (
          <Chip size="small" variant="outlined" label={topic.topic.sources.join(' + ')} />
        )}
        {undated > 0 && <Chip size="small" color="warning" label={`${undated} in undated books`} />}
        {outOfScope > 0 && (
          <Chip size="small" variant="outlined" label={`${outOfScope} outside scope`} />
        )}
        <ToggleButtonGroup
          size="small"
          exclusive
          value={measure}
          onChange={(_event, chosen) => chosen && threads.setMeasure(chosen)}
          aria-label="Measure"
          className={styles.measures}
        >
          {MEASURES.map(({ id, label }) => (
            <ToggleButton key={id} value={id}>
              {label}
            </ToggleButton>
          ))}
        </ToggleButtonGroup>
      </div>
      <p className={styles.hint}>{EXPLANATIONS[measure]}</p>
    </section>
  );
}

/** The books behind the bar that was clicked. */
function DecadeBox({ result }: { result: Counted }) {
  const active = useThreadsState((state) => state.active);
  if (active === null) return null;
  const books = result.series.find(({ decade }) => decade === active)?.books ?? [];
  return (
    <section className={styles.box} data-testid="threads-decade">
      <h2>
        {active}s — {books.length} book(s)
      </h2>
      <ul>
        {books.map(({ bookId, title, author, year, count }) => (
          <li key={bookId}>
            <button
              type="button"
              onClick={() =>
                openScreen('LIBRARY', {
                  openBookId: bookId,
                  bookId,
                  searchTerm: result.word,
                  _ts: Date.now(),
                })
              }
            >
              <b>{title}</b>
              <span>
                {author} · {year}
              </span>
              <span className={styles.count}>{count.toLocaleString()}</span>
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
}

function TopicBox({ topic }: { topic: FoundTopic }) {
  const { threads, openVerse } = useThreads();
  const { name, isbeSection, related = [], verses } = topic;
  const readArticle = () =>
    openScreen('LIBRARY', { openBookId: ENCYCLOPEDIA, bookId: ENCYCLOPEDIA });
  const enter = (term: string) => {
    threads.edit({ term });
    threads.closeBar();
  };
  return (
    <section className={styles.box}>
      <h2>{name}</h2>
      {isbeSection && (
        <Link component="button" onClick={readArticle}>
          Read the ISBE article →
        </Link>
      )}
      {related.length > 0 && (
        <div className={styles.chips}>
          {related.slice(0, MOST_RELATED).map((term) => (
            <Button key={term} size="small" onClick={() => enter(term)}>
              {term}
            </Button>
          ))}
        </div>
      )}
      <p>
        {verses.slice(0, MOST_VERSES).map((ref, at) => (
          <Fragment key={ref}>
            {at > 0 && ' · '}
            <Link component="button" onClick={() => openVerse(ref)}>
              {ref}
            </Link>
          </Fragment>
        ))}
        {verses.length > MOST_VERSES && ' …'}
      </p>
    </section>
  );
}

function FoundPassages({ result }: { result: Counted }) {
  const found = useThreadsState((state) => state.passages);
  const isReading = useThreadsState((state) => state.isReading);
  const active = useThreadsState((state) => state.active);
  const isTopic = isTopicResult(result);
  const passages = found?.passages ?? [];
  return (
    <section className={styles.block}>
      {found && (
        <>
          <h2>The passages</h2>
          <p className={styles.hint}>
            {'scanned' in found
              ? `from ${found.scanned} of ${found.books} books, earliest first`
              : 'quoting this topic’s verses, earliest first'}
          </p>
          <PassageList
            passages={passagesOf(passages, active)}
            marked={isTopic ? undefined : result.word}
          />
          {isTopic && passages.length === 0 && <p>No book in scope quotes these verses.</p>}
          {isTopic && passages.length > 0 && passagesOf(passages, active).length === 0 && (
            <p>
              Only some citations of each verse are gathered here, and none is of this decade. Its
              books are listed above.
            </p>
          )}
        </>
      )}
      {isReading && (
        <Reading>{isTopic ? 'Gathering the citations…' : 'Reading the passages…'}</Reading>
      )}
    </section>
  );
}
