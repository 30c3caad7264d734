/*
 * Shows what a finished search found: totals, a table by book that doubles as a filter, and the
 * matching verses in pages. The result, the chosen book and the page all come from the caller, and
 * clicks go back to it through `onBook` and `onPage`. `AdvancedResults` narrows the hits to the
 * chosen book once and hands the same list to the CSV export and to `VersePage`, so both follow
 * the filter, while the totals and the table still describe the whole result.
 */
import type { MorphHit, MorphResult } from '@contract/morphologySearch';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import Button from '@mui/material/Button';
import { useMemo, useRef, useState } from 'react';
import { copyToClipboard } from '@/utils/clipboard';
import { usePaneStackApi } from '../../panes/paneContext';
import { chapterWordLoader } from '../../verseWords';
import type { StudiedWord } from '../../word/WordView';
import { countOf } from '../results/GuidedResults';
import { MorphHitRow } from '../results/MorphHitRow';
import { corpusCitation, corpusEdition } from '../results/morphCsv';
import { englishVerse } from '../results/openHit';
import { useCsvExport } from '../results/useCsvExport';
import styles from './AdvancedSearchView.module.css';

interface Props {
  corpus: MorphCorpus;
  result: MorphResult;
  /** Of the exported file. */
  title: string;
  includeKetiv: boolean;
  /**
   * An index into `corpus.books`, or null when no book is singled out. Since 0 can be a book, it
   * has to be compared with null and not tested for truth.
   */
  bookFilter: number | null;
  page: number;
  /**
   * Null lifts the filter. Clicking the chosen book again sends null too; the button in a table
   * row has no handler of its own, and its click bubbles up to the row.
   */
  onBook(book: number | null): void;
  onPage(page: number): void;
  onStudyWord(word: StudiedWord): void;
}

const PAGE = 50;

export function AdvancedResults(props: Props) {
  const { corpus, result, title, bookFilter, onBook } = props;
  // One loader serves both the export and the verse rows, and it is rebuilt only when the corpus
  // changes.
  const getWords = useMemo(() => chapterWordLoader(corpus.corpus), [corpus]);
  // Holds the result that was on screen when the citation was copied, not a plain flag. A new
  // search gives another object, so the button goes back to offering the copy without any reset.
  const [cited, setCited] = useState<MorphResult>();
  const hits = useMemo(
    () => result.hits.filter(({ book }) => bookFilter === null || book === bookFilter),
    [result, bookFilter],
  );
  const csv = useCsvExport(corpus, hits, title, getWords);

  return (
    <>
      <div className={styles.summary}>
        <b data-testid="morph-summary">
          {countOf(result.total, 'occurrence')} in {countOf(result.verses, 'verse')}
        </b>
        {result.total > 0 && (
          <Button size="small" data-testid="morph-csv" disabled={csv.isSaving} onClick={csv.save}>
            {csv.isSaving ? 'Saving…' : 'Save as CSV'}
          </Button>
        )}
        {csv.outcome === 'copied' && <span>CSV copied to the clipboard</span>}
        <Button
          size="small"
          data-testid="morph-cite"
          onClick={async () => {
            // The label changes only if the copy succeeded.
            if (await copyToClipboard(corpusCitation(corpus))) setCited(result);
          }}
        >
          {cited === result ? 'Citation copied' : `Copy citation (${corpusEdition(corpus)})`}
        </Button>
      </div>
      {result.total > 0 && (
        <div className={styles.results}>
          <table>
            <thead>
              <tr>
                <th>Book</th>
                <th>Occurrences</th>
                <th>Verses</th>
              </tr>
            </thead>
            <tbody>
              {result.byBook.map(({ book, name, occurrences, verses }) => (
                <tr
                  key={book}
                  aria-selected={book === bookFilter}
                  onClick={() => onBook(book === bookFilter ? null : book)}
                >
                  <td>
                    <button type="button">{name}</button>
                  </td>
                  <td>{occurrences.toLocaleString()}</td>
                  <td>{verses.toLocaleString()}</td>
                </tr>
              ))}
            </tbody>
          </table>
          <VersePage {...props} hits={hits} getWords={getWords} />
        </div>
      )}
    </>
  );
}

interface VersePageProps extends Props {
  hits: MorphHit[];
  getWords: ReturnType<typeof chapterWordLoader>;
}

function VersePage({ corpus, hits, getWords, includeKetiv, ...props }: VersePageProps) {
  const { bookFilter, page, onBook, onPage, onStudyWord } = props;
  const panes = usePaneStackApi();
  const verses = useRef<HTMLDivElement>(null);
  // Pages count from 0. With 120 hits, page 2 runs from 100 to min(150, 120) = 120, reads "101–120
  // of 120", and has Next disabled because the end has reached the number of hits.
  const first = page * PAGE;
  const end = Math.min(first + PAGE, hits.length);

  /** The buttons stand below the verses, whose first one is to be read next. */
  function turnTo(next: number) {
    onPage(next);
    // The scroll goes to the container, which stays mounted while its rows are replaced, so it
    // need not wait for the new page to render.
    verses.current?.scrollIntoView();
  }

  return (
    <div ref={verses} className={styles.verses}>
      {bookFilter !== null && (
        <p>
          {corpus.books[bookFilter]?.name} only ·{' '}
          <button type="button" onClick={() => onBook(null)}>
            show all
          </button>
        </p>
      )}
      <ul>
        {hits.slice(first, end).map((hit) => (
          <MorphHitRow
            key={hit.verse}
            onOpen={() => panes?.open('english', englishVerse(corpus, hit))}
            onWord={(word) =>
              onStudyWord({
                strong: word.s,
                lemma: 'l' in word ? word.l : null,
                lang: corpus.hebrew ? 'hebrew' : 'greek',
              })
            }
            corpus={corpus}
            hit={hit}
            getWords={getWords}
            includeKetiv={includeKetiv}
          />
        ))}
      </ul>
      {hits.length > PAGE && (
        <nav aria-label="Pages of verses">
          <Button size="small" disabled={page === 0} onClick={() => turnTo(page - 1)}>
            Previous
          </Button>
          <span data-testid="morph-page">
            {first + 1}–{end} of {hits.length}
          </span>
          <Button size="small" disabled={end >= hits.length} onClick={() => turnTo(page + 1)}>
            Next
          </Button>
        </nav>
      )}
    </div>
  );
}
