/*
 * Shows the outcome of a library search: notes on what was found or corrected, the research answer
 * if there is one, and the passages as cards. An answer brings its own source cards, so the
 * passages behind them are left out of the list, unless the answer came late and the list is
 * already on the page. Cards and answer share one open function, which picks the screen that fits
 * the passage. Online and offline results differ in their fields, so result.offline is tested
 * before the fields of an online one are read.
 */
import { Alert, Button } from '@mui/material';
import { useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { openScreen } from '@/kit/openScreen';
import { findMissingPassage } from '@/scripture/missingPassage';
import { LIBRARY_PASSAGES } from '@/shared/library/librarySearch';
import type { LibraryPassage, OfflineResult, OnlineResult } from '@/shared/search/backend/results';
import { ResearchAnswerView } from '../answer/ResearchAnswerView';
import { debatePlace } from '../debatePlace';
import { PassageCard } from './PassageCard';
import { sourceNavData } from './passageText';
import type { DisplayMode } from './SearchBox';

const FIRST_PASSAGES = 8;
const MORE_PASSAGES = 16;

interface Props {
  result: OnlineResult | OfflineResult;
  /** Its answer has come after its passages, which stay where they are. */
  isLate: boolean;
  mode: DisplayMode;
  /** What stands in the box now. */
  text: string;
  onSearch(query: string): void;
}

export function Results({ result, isLate, mode, text, onSearch }: Props) {
  const { passages } = result;
  // Stays undefined until the button is pressed, so that the first number can depend on whether an
  // answer is shown.
  const [count, setCount] = useState<number>();
  const missing = useContentStatus()(LIBRARY_PASSAGES);
  // Counts the entries that stand for a whole book, without a place in it. If there are none, the
  // summary speaks of passages instead of books.
  const titles = passages.filter(({ booksOnly }) => booksOnly).length;
  const { corrections } = result;
  // Puts the corrected spellings into the text, so that the cards mark the words that were really
  // searched. With "jon" corrected to "john", "jon ladder" becomes "john ladder".
  const searched = corrections.reduce((all, it) => all.replace(it.typed, it.meant), text);
  const missingPassage = findMissingPassage(result.query);
  // Testing offline first also narrows the type, so the code below can treat the result as an
  // online one.
  const answered = mode === 'ai' && !result.offline && result.answer ? result : null;

  // An answer has its sources with it.
  const hasSources = answered && !isLate;
  // Skips the passages at the head of the list that served as sources. Quoted sources are kept in
  // a list of their own and so are not counted: with 10 sources, 2 of them quoted, the first 8
  // passages are skipped. This relies on the sources being taken from the head of the list in
  // order.
  const others = hasSources
    ? passages.slice(answered.aiContext.length - answered.quoted.length)
    : passages;
  // Below an answer with its sources no passages are shown at first, otherwise up to 8. The button
  // adds 16 to those in view, so 0 becomes 16 and 8 becomes 24.
  const shown = others.slice(0, count ?? (hasSources ? 0 : FIRST_PASSAGES));

  // Debates go to their own screen, a book with a known paragraph to the reader, and the rest to
  // the text viewer. The paragraph is compared with undefined because 0 is a valid index.
  function open(passage: LibraryPassage): void {
    const debate = debatePlace(passage.bookId, passage.passage);
    const { bookId, title, sectionIdx, paraIdx, passage: quote } = passage;
    if (debate) openScreen('DEBATES', debate);
    else if (bookId && paraIdx !== undefined) {
      // The time makes the data of a new click differ even when the same passage is opened again.
      const place = { sectionIdx, paraIdx, quote, _ts: Date.now() };
      openScreen('LIBRARY', { openBookId: bookId, bookTitle: title, ...place });
    } else openScreen('TEXT_VIEWER', sourceNavData(passage));
  }

  // The advice to try other keywords gives way to the status of the library passages if there is
  // one. The list's heading speaks of books as soon as one entry stands for a whole book.
  return (
    <>
      {missingPassage && <p>The Bible has no {missingPassage}.</p>}
      {missingPhrasesOf(result).map((phrase) => (
        <p key={phrase}>No book has “{phrase}”.</p>
      ))}
      {titles > 0 ? (
        <BooksFound result={result} titles={titles} />
      ) : (
        <PassagesFound result={result} />
      )}
      {corrections.map(({ typed, meant }) => (
        <p key={typed}>
          These have “{meant}”. In quotation marks, “{typed}” is searched as it is typed.
        </p>
      ))}
      {mode === 'ai' && !result.offline && result.whyNoAnswer && (
        <Alert severity="info">
          Synthesis unavailable — showing passage results below. {result.whyNoAnswer}
        </Alert>
      )}
      {answered && <ResearchAnswerView result={answered} onFollowUp={onSearch} onOpen={open} />}
      {passages.length === 0 && (
        <div className="qm-notice">
          <h3>No passages found</h3>
          <p>{missing ?? 'Try different keywords or broaden your filters'}</p>
        </div>
      )}
      {shown.length > 0 && <h3>{titles > 0 ? 'Books and Passages' : 'Source Passages'}</h3>}
      {shown.map((passage) => (
        <PassageCard
          key={passage.sourceNumber}
          passage={passage}
          question={searched}
          onOpen={open}
        />
      ))}
      {others.length > shown.length && (
        <Button variant="outlined" onClick={() => setCount(shown.length + MORE_PASSAGES)}>
          More passages
        </Button>
      )}
    </>
  );
}

type FoundProps = Pick<Props, 'result'>;

/**
 * An offline result has no such list, so nothing is reported as missing.
 */
const missingPhrasesOf = (result: Props['result']) => (result.offline ? [] : result.missingPhrases);

/** Without the service, the page knows which books have the words, and not where. */
function BooksFound({ result, titles }: FoundProps & { titles: number }) {
  const { passages } = result;
  const total = result.offline ? result.stats.booksFound : 0;
  // With 40 books found, 25 titles and 28 entries in the list, it says that 40 were found, that
  // the best 25 are here, and that there are 3 passages of the debates. The words "some of" appear
  // unless the first entry has a relevance of 1.
  return (
    <p>
      Found <Count of={total} noun="book" /> with {passages[0]?.relevance === 1 ? '' : 'some of '}
      these words
      {total > titles && (
        <>
          ; here are the best <b>{titles}</b>
        </>
      )}
      {passages.length > titles && (
        <>
          , and <Count of={passages.length - titles} noun="passage" /> of the debates
        </>
      )}
    </p>
  );
}

function PassagesFound({ result }: FoundProps) {
  const { passages, stats } = result;
  // When a quoted phrase is in no book, the passages are called related, as they cannot contain
  // it.
  const isRelated = missingPhrasesOf(result).length > 0;
  // Several passages of one book count as one document.
  const books = new Set(passages.map(({ bookId }) => bookId));
  // With 120 found and 30 in the list, both numbers are given. Otherwise the list is counted by
  // itself, and "the best" is said only of more than one passage.
  return (
    <p>
      {/* Only the total counts those that have all the words. */}
      {stats.passagesFound > passages.length ? (
        <>
          Found <Count of={stats.passagesFound} noun="passage" />; here are the best{' '}
          <b>{passages.length}</b>,
        </>
      ) : (
        <>
          {passages.length > 1 && !isRelated ? 'Here are the best' : 'Found'}{' '}
          <Count of={passages.length} noun={isRelated ? 'related passage' : 'passage'} />
        </>
      )}{' '}
      across <Count of={books.size} noun="document" />
    </p>
  );
}

/**
 * The plural just adds an s, so pass a noun that forms it that way. Zero takes the plural too: "0
 * books".
 */
function Count({ of: count, noun }: { of: number; noun: string }) {
  return (
    <>
      <b>{count.toLocaleString()}</b> {count === 1 ? noun : `${noun}s`}
    </>
  );
}
