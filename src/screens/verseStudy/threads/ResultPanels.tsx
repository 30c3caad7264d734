/*
 * Sets out what lies behind a counted word or topic: the figures, the books of the open layer, the
 * topic's own entry and the passages. ResultPanels lets nothing through but a counted result, so
 * the parts below it need no further check and differ only in whether it is a topic. The counts
 * come with the findings, whereas the passages arrive separately in the state and may still be
 * loading while the figures already stand.
 */
import { plural } from '@core/text/plural';
import { Button, Chip, Link, ToggleButton, ToggleButtonGroup } from '@mui/material';
import { Fragment, useEffect } from 'react';
import { openScreen } from '@/kit/openScreen';
import { DecadeBooks } from './DecadeBooks';
import type { FoundTopic } from './engine/topicQueries';
import { PassageList, passagesOf, Reading } from './Passages';
import { isCounted, isTopicResult, MEASURES, type WordOrTopicResult } from './query';
import styles from './Threads.module.css';
import { threadsEngine } from './threadsEngine';
import { UndatedChip } from './UndatedChip';
import { useThreads, useThreadsState } from './useThreads';

const MOST_RELATED = 12;
const MOST_VERSES = 18;
/**
 * The id of the book in which articles are looked up, and which the library then opens.
 */
const ENCYCLOPEDIA = 496;

/**
 * Keyed by measure, since Counts looks up its text by the measure in the state.
 */
const EXPLANATIONS = {
  perBook:
    'Divided by the number of books published that decade — the series that answers whether this was more current, rather than whether more was written.',
  density:
    'How concentrated the writing is: occurrences weighted against book length, so a short tract wholly on the subject outweighs a long periodical mentioning it once.',
  raw: 'Raw counts. The corpus is uneven across time; read this alongside the per-book series.',
};

/**
 * Keeps only the kinds of result that have a scope field, so outOfScope, undatedBooks and the like
 * can be read without a test.
 */
type Counted = Extract<WordOrTopicResult, { scope: unknown }>;

/** What stands behind the chart of a word or a topic, down to the passages. */
export function ResultPanels() {
  const result = useThreadsState(({ findings }) => findings?.result);
  if (!isCounted(result)) return null;
  return (
    <>
      <Counts result={result} />
      <BooksOfResult result={result} />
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
  // A click on the measure already selected gives null, which the handler drops, so there is
  // always a text to explain the figures.
  const measure = useThreadsState((state) => state.series);
  // Undefined for a word, and this one value then switches off the chips for verses, sources and
  // the matched name, and turns "citations" into "occurrences".
  const topic = isTopicResult(result) ? result : undefined;
  const { total, books, undated, outOfScope } = result;
  return (
    <section className={styles.block}>
      <div className={styles.chips}>
        <Chip
          size="small"
          label={`${total.toLocaleString()} ${topic ? 'citations' : 'occurrences'}`}
        />
        <Chip size="small" label={plural(books, 'book')} />
        {topic && <Chip size="small" label={plural(topic.verses, 'verse')} />}
        {topic?.topic.matchedFrom && (
          <Chip size="small" color="info" label={`showing ${topic.topic.name}`} />
        )}
        {topic && topic.topic.sources?.length > 0 && (
          <Chip size="small" variant="outlined" label={topic.topic.sources.join(' + ')} />
        )}
        <UndatedChip count={undated} />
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

/**
 * Words and topics share the list of books but read a book differently. A word is looked for as
 * text and marked in what is found; a topic is looked up by the verses cited, so there is no word
 * to mark.
 */
function BooksOfResult({ result }: { result: Counted }) {
  const { series, undatedBooks, word: searchTerm } = result;
  const books = { series, undatedBooks, searchTerm };
  if (!isTopicResult(result)) {
    // The engine takes a list of words, because TogetherPanel asks for two at once; here the list
    // has one.
    const read = (bookId: number) => threadsEngine.passagesOfBook([searchTerm], bookId);
    return <DecadeBooks {...books} read={read} marked={searchTerm} />;
  }
  const read = (bookId: number) => threadsEngine.citationsOfBook(result.topic.name, bookId);
  return <DecadeBooks {...books} read={read} />;
}

function TopicBox({ topic }: { topic: FoundTopic }) {
  const { threads, openVerse } = useThreads();
  // Related topics may be missing and then count as none.
  const { name, isbeSection, related = [], verses } = topic;
  // Of thirty megabytes, so look before it is asked for.
  useEffect(() => {
    if (isbeSection) void threadsEngine.findArticle(ENCYCLOPEDIA, isbeSection);
  }, [isbeSection]);

  // A negative index means that no such article was found, and the encyclopedia is opened without
  // a chapter. Index 0 is the first chapter and must be passed on, so the test is for less than
  // zero and not for a falsy value.
  async function readArticle(title: string) {
    const chapterIndex = await threadsEngine.findArticle(ENCYCLOPEDIA, title);
    const book = { openBookId: ENCYCLOPEDIA, bookId: ENCYCLOPEDIA, _ts: Date.now() };
    openScreen('LIBRARY', chapterIndex < 0 ? book : { ...book, chapterIndex });
  }
  // This puts the name into the query field and closes the open decade, but does not itself call
  // for a trace.
  const enter = (term: string) => {
    threads.edit({ term });
    threads.closeBar();
  };
  // Of 25 verses the first 18 become links and the dots stand for the other 7; with exactly 18
  // there are no dots. Each reference is also the React key, so it should occur once.
  return (
    <section className={styles.box}>
      <h2>{name}</h2>
      {isbeSection && (
        <Link component="button" onClick={() => readArticle(isbeSection)}>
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
  // Undefined until passages have arrived. Until then there is no heading or list, only the line
  // that says reading is under way.
  const found = useThreadsState((state) => state.passages);
  const isReading = useThreadsState((state) => state.isReading);
  const active = useThreadsState((state) => state.active);
  const isTopic = isTopicResult(result);
  // Decides whether the hint mentions undated books; it looks at the books of the result, not at
  // the passages gathered so far.
  const hasUndated = result.undatedBooks.length > 0;
  const passages = found?.passages ?? [];
  // Two kinds of emptiness are kept apart for topics. With no passages at all, no book quotes the
  // verses. With 40 passages of which none falls in the open decade, only the filter has emptied
  // the list, and the text says so. The scanned field marks passages that were read from books, so
  // its absence selects the wording for citations.
  return (
    <section className={styles.block}>
      {found && (
        <>
          <h2>The passages</h2>
          <p className={styles.hint}>
            {'scanned' in found
              ? `from ${found.scanned} of ${found.books} books, earliest first${hasUndated ? ', undated last' : ''}`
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
