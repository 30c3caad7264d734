/*
 * Shows what the library's writers say of the studied word, in two steps: an index tells how many
 * paragraphs explain or name it, and the file of passages is fetched just when some explain it.
 * The passages are then drawn twice, as a table by decade and as quotations under their writers,
 * and both open a passage through the same function. The links to Threads follow in each outcome
 * once loading is over.
 */
import type { WriterPassage, WritersFile, WritersIndex } from '@contract/wordStudy';
import { inQuotationMarks } from '@core/text/inQuotationMarks';
import CircularProgress from '@mui/material/CircularProgress';
import { Fragment, useState } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { downloadOrCopy } from '@/kit/saveFile';
import styles from './sections.module.css';
import { useStudy } from './studyContext';
import { useStudyFile } from './useStudyFile';
import { WritersByDecade } from './WritersByDecade';
import { citePassage, englishTerms, GROUP_NAMES, writersCsv, writersCsvFileName } from './writers';

/** What the writers of the library say of the word. */
export function WritersSection() {
  const { writersKey } = useStudy();
  const index = useStudyFile<WritersIndex>('/data/wordstudy/writers-index.json');
  // The index holds a pair of counts for a key. A word without a row gets zero for both and is
  // reported as not named.
  const [explaining = 0, naming = 0] = index?.rows[writersKey] ?? [];
  // A null path stands for "nothing to fetch", and the tests below rely on it to tell that from a
  // file that failed to load.
  const path = explaining > 0 ? `/data/wordstudy/writers/${writersKey}.json` : null;
  const file = useStudyFile<WritersFile>(path);
  // Undefined means still loading. The file is waited for just when there is a path, or a word
  // without passages would show the spinner for good.
  if (index === undefined || (path && file === undefined)) return <CircularProgress size={22} />;
  return (
    <>
      {file && <Passages file={file} />}
      {path && !file && <p className={styles.error}>The passages could not be loaded here.</p>}
      {!path && (
        <p data-testid="ws-writers-none">
          {naming > 0
            ? 'The library names it, but no paragraph explains it.'
            : 'No paragraph of the library names it.'}
        </p>
      )}
      <ThreadsLinks />
    </>
  );
}

function Passages({ file }: { file: WritersFile }) {
  const { row } = useStudy();
  const [notice, setNotice] = useState('');
  // Counts the passages quoted in the file, which can be fewer than file.explaining; the text then
  // says that the rest are in the library.
  const count = file.groups
    .flatMap(({ writers }) => writers)
    .reduce((sum, { passages }) => sum + passages.length, 0);

  async function saveAsCsv() {
    // Clears the message of an earlier attempt, so that it is not taken for the result of this
    // one.
    setNotice('');
    const result = await downloadOrCopy(writersCsvFileName(row), writersCsv(row, file), 'text/csv');
    const notices = { copied: 'copied to the clipboard', 'not-copied': 'could not be copied' };
    const failed = result === 'not-saved' ? 'could not be saved' : '';
    // A result with no entry in the table, which the cast hides from the type checker, falls
    // through to the last text. That is empty unless saving failed, so an ordinary save shows no
    // notice.
    setNotice(notices[result as 'copied'] ?? failed);
  }

  return (
    <>
      <p>
        <span data-testid="ws-writers-count" data-n={count}>
          {count === 1 ? '1 paragraph explains' : `${count.toLocaleString()} paragraphs explain`}{' '}
          it, quoted below
          {count < file.explaining && ' (a few from each writer; the rest are in the library)'}.
        </span>{' '}
        <button type="button" data-testid="ws-csv" className={styles.link} onClick={saveAsCsv}>
          Save as CSV
        </button>{' '}
        {notice}
      </p>
      <WritersByDecade groups={file.groups} onCite={openPassage} />
      {file.groups
        .filter(({ writers }) => writers.length > 0)
        .map(({ group, writers }) => (
          <div key={group} data-testid={`ws-group-${group}`}>
            <h4 className={styles.groupName}>{GROUP_NAMES[group] ?? group}</h4>
            {writers.map(({ author, first, count: total, passages }) => (
              <div key={author} data-testid="ws-writer" className={styles.block}>
                <b>{author || 'Unattributed'}</b>
                <span className={styles.muted}>
                  {first ? ` · from ${first}` : ' · undated'}
                  {total > passages.length && ' · more in the library than are quoted here'}
                </span>
                {passages.map((passage) => (
                  <div key={`${passage.bookId} ${passage.pn}`} className={styles.quoted}>
                    <span data-testid="ws-quote">{inQuotationMarks(passage.quote)}</span>{' '}
                    <button
                      type="button"
                      data-testid="ws-cite"
                      className={styles.link}
                      onClick={() => openPassage(passage)}
                    >
                      {citePassage(passage)}
                    </button>
                  </div>
                ))}
              </div>
            ))}
          </div>
        ))}
    </>
  );
}

/**
 * Opens a new tab, so the study stays as it is. The book's id goes under another name, openBookId,
 * while the other fields keep theirs.
 */
function openPassage({ bookId, pn, bv, snippet }: WriterPassage): void {
  openScreen('LIBRARY', { openBookId: bookId, pn, bv, snippet }, 'newTab');
}

function ThreadsLinks() {
  const terms = englishTerms(useStudy().row.gloss);
  // The gloss may yield no English term, and the Threads screen may not be open to this user or
  // build; in both cases the sentence is left out.
  if (terms.length === 0 || !canOpenScreen('THREADS')) return null;
  return (
    <p data-testid="ws-threads" className={styles.muted}>
      Follow the English word through the library, decade by decade, in Threads:{' '}
      {terms.map((term, at) => (
        <Fragment key={term}>
          {at > 0 && ', '}
          <button
            type="button"
            className={styles.link}
            onClick={() => openScreen('THREADS', { term, mode: 'word' }, 'newTab')}
          >
            {term}
          </button>
        </Fragment>
      ))}
    </p>
  );
}
