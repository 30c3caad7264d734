import { Alert } from '@mui/material';
import { useContentStatus } from '@/kit/ContentGate';
import { openScreen } from '@/kit/openScreen';
import { LIBRARY_SEARCH_CONTENT } from '@/shared/library/librarySearch';
import type { LibraryPassage, OfflineResult, OnlineResult } from '@/shared/search/backend/results';
import { ResearchAnswerView } from '../answer/ResearchAnswerView';
import { debatePlace } from '../debatePlace';
import styles from '../LibrarySearchScreen.module.css';
import { PassageCard } from './PassageCard';
import { searchedWords, sourceNavData } from './passageText';
import type { DisplayMode } from './SearchBox';

interface Props {
  result: OnlineResult | OfflineResult;
  mode: DisplayMode;
  /** What stands in the box now. */
  text: string;
  onSearch(query: string): void;
}

export function Results({ result, mode, text, onSearch }: Props) {
  const { passages } = result;
  const missing = useContentStatus()(LIBRARY_SEARCH_CONTENT);
  const books = new Set(passages.map(({ bookId }) => bookId));
  const words = searchedWords(text);
  const answered = mode === 'ai' && !result.offline && result.answer ? result : null;

  function open(passage: LibraryPassage): void {
    const debate = debatePlace(passage.bookId, passage.passage);
    const { bookId, title, sectionIdx, paraIdx, passage: quote } = passage;
    if (debate) openScreen('DEBATES', debate);
    else if (bookId && paraIdx !== undefined) {
      const place = { sectionIdx, paraIdx, quote, _ts: Date.now() };
      openScreen('LIBRARY', { openBookId: bookId, bookTitle: title, ...place });
    } else openScreen('TEXT_VIEWER', sourceNavData(passage));
  }

  return (
    <>
      <p>
        Found <b>{passages.length}</b> passages across <b>{books.size}</b> documents
      </p>
      {answered && <ResearchAnswerView result={answered} onFollowUp={onSearch} onOpen={open} />}
      {passages.length === 0 && (
        <div className={styles.none}>
          <h3>No passages found</h3>
          <p>{missing ?? 'Try different keywords or broaden your filters'}</p>
        </div>
      )}
      {!answered && passages.length > 0 && (
        <>
          {mode === 'ai' && (
            <Alert severity="info">Synthesis unavailable — showing passage results below.</Alert>
          )}
          <h3>Source Passages</h3>
          {passages.map((passage) => (
            <PassageCard key={passage.sourceNumber} passage={passage} words={words} onOpen={open} />
          ))}
        </>
      )}
    </>
  );
}
